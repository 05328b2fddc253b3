#include "game/screens/LevelUpPopup.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/format/CurrencyFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/screens/LevelUpPopupSettings.hpp"
#include "game/screens/TapToContinue.hpp"
#include "game/screens/UnlockCard.hpp"
#include "game/ui/RewardList.hpp"

namespace
{
constexpr float CardsDelay = 0.3f; // once he has read the level
}

void LevelUpPopup::Describe(Fields<LevelUpPopup>& fields)
{
    fields.Add<&LevelUpPopup::_newLevelText>("newLevelText");
    fields.Add<&LevelUpPopup::_tapToContinue>("tapToContinue");
    fields.Add<&LevelUpPopup::_rewards>("rewards");
    fields.Add<&LevelUpPopup::_trailhandVisuals>("trailhandVisuals");
}

void LevelUpPopup::OnShow()
{
    _settings = &_assets->Get<LevelUpPopupSettings>();
    const LevelUpData& levelUp = GetPayload().levelUpData;
    _newLevelText->SetText(_texts->Format("LEVEL_UP_POPUP_NEW_LEVEL", {std::to_string(levelUp.level)}));
    _trailhandVisuals->SetActive(levelUp.levelLockType == LevelLockType::Trailhand);
    AddCards();
    LandOneByOne(*this, *_tweens, *_feedbacks, _rewards->GetChildren(), CardsDelay);
    ShowTapToContinue(*_tweens, *this, *_tapToContinue, _canClose);
}

void LevelUpPopup::AddCards()
{
    const LevelUpData& levelUp = GetPayload().levelUpData;
    for (const UnlockableId id : levelUp.unlockableRewards)
        AddCard(_settings->unlockables.Find(id), "");
    for (const ExtraLevelUpReward id : levelUp.extraLevelUpRewards)
        AddCard(_settings->extraRewards.Find(id), "");
    for (const auto& [currency, amount] : levelUp.currencyRewards)
        AddCard(_settings->currencies.Find(currency), WriteMoney(amount));
}

// What has no card is left out.
void LevelUpPopup::AddCard(const LevelUpCard* card, const std::string& amount)
{
    if (card)
        _templates->Create<UnlockCard>("unlock-card", _rewards.Get()).Show(card->picture.name, card->name.key, amount);
}
