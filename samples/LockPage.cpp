#include "samples/LockPage.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/ui/LockBadge.hpp"

void LockPage::Describe(Fields<LockPage>& fields)
{
    fields.Add<&LockPage::_cards>("cards");
    fields.Add<&LockPage::_button>("button");
}

template <class Badge>
Badge& LockPage::Add(const TemplateName& templateName)
{
    GameObject& card = _templates->Create("lock-card", _cards.Get());
    Badge& badge = _templates->Create<Badge>(templateName, &card);
    _badges.emplace_back(&badge);
    return badge;
}

void LockPage::Start()
{
    for (const int level : {2, 7, 30})
        Add<LevelLockDisplay>("lock-level").Setup({LevelLockType::Trailhand, level});
    for (const BuildingId building : {BuildingId::RanchHouse, BuildingId::WorkStationSaw, BuildingId::WorkStationForge})
        Add<BuildingUpgradeLockDisplay>("lock-building").Setup({building, 3});
    _button->Get<Button>().tapped.AddListener<&LockPage::Switch>(this);
}

void LockPage::Switch()
{
    _areLocked = !_areLocked;
    for (const Ref<LockBadge>& badge : _badges)
        badge->SetLockedState(_areLocked, true);
}
