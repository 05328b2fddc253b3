#include "game/screens/DeadScreenPopup.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Problems.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupPayload.hpp"
#include "game/core/popups/PopupService.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/progression/SkillsService.hpp"
#include "game/progression/VendorStoreService.hpp"

void DeadScreenTip::Describe(Fields<DeadScreenTip>& fields)
{
    fields.Add<&DeadScreenTip::_button>("button");
    fields.Add<&DeadScreenTip::_popup>("popup");
    fields.Add<&DeadScreenTip::_payload>("payload");
    fields.Add<&DeadScreenTip::_location>("location");
    fields.Add<&DeadScreenTip::_open>("open");
    fields.Add<&DeadScreenTip::_shut>("shut");
}

void DeadScreenTip::Awake()
{
    _button->tapped.Listen(*this, [this] { chosen.Notify(*this); });
}

bool DeadScreenTip::IsUseful() const
{
    const ProgressionData& progression = *_record;
    const auto& open = progression.acquiredUnlockableIds;
    const bool isThere = _popup == PopupId::VendorStore ? _stores->IsFeatureUnlocked()
                         : _popup == PopupId::Shop      ? progression.isShopAvailable
                         : _popup == PopupId::Skills
                             ? _features->IsUnlocked(Feature::Skills) && _skills->IsAnyLeftToLearn()
                             : true;
    return isThere && _templates->Has(GetPopupTemplate(_popup)) &&
           (_open == UnlockableId::None || Contains(open, _open)) && !Contains(open, _shut);
}

RequestPopupEvent DeadScreenTip::MakeRequest() const
{
    Problems problems(GetObject().GetPath());
    const RequestPopupEvent request(_popup, ReadPopupPayload(*_templates, _popup, _payload, problems));
    problems.Log();
    return request;
}

void DeadScreenPopup::Describe(Fields<DeadScreenPopup>& fields)
{
    fields.Add<&DeadScreenPopup::_cards>("cards");
}

void DeadScreenPopup::OnShow()
{
    for (const Ref<GameObject>& card : _cards)
    {
        bool isUseful = false;
        for (DeadScreenTip* const tip : card->FindAllInChildren<DeadScreenTip>(Search::All))
        {
            tip->GetObject().SetActive(tip->IsUseful());
            tip->chosen.AddListener<&DeadScreenPopup::Choose>(this);
            isUseful = isUseful || tip->IsUseful();
        }
        card->SetActive(isUseful);
    }
}

// The way home comes first: its screen opens once he is there.
void DeadScreenPopup::Choose(const DeadScreenTip& tip)
{
    if (IsHiding())
        return;
    if (tip.GetLocation() != TrailhandSpawnLocationId::None)
        _adventure->SetRespawnTrailhandLocation(tip.GetLocation(), true);
    GetRequest()
        .hidden.Then(*_adventure, [events = _events, next = tip.MakeRequest()] { events->Ask(next); })
        .IgnoreErrors();
    Hide();
}
