// Tells of a new level and what it brought. All of that is the player's already. It stays for a second at least, so
// that nobody taps it away unread.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/progression/LevelProgressionService.hpp"

class Feedbacks;
class Localization;
class SettingsAssets;
class Templates;
class UiText;
struct LevelUpCard;
struct LevelUpPopupSettings;

class LevelUpPopup : public Popup<LevelUpPopupPayload>
{
public:
    static void Describe(Fields<LevelUpPopup>& fields);

    bool CanClose() const override { return _canClose; }

protected:
    void OnShow() override;

private:
    void AddCards();
    void AddCard(const LevelUpCard* card, const std::string& amount);

    const LevelUpPopupSettings* _settings = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<Templates> _templates;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    Needed<const Localization> _texts;
    Ref<UiText> _newLevelText;
    Ref<GameObject> _tapToContinue;
    Ref<GameObject> _rewards;
    Ref<GameObject> _trailhandVisuals; // for the hero's own levels
    bool _canClose = false;
};
