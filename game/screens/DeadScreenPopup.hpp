// The hero has fallen. One way leads home; the tips lead there as well, and then to where he gets stronger.
#pragma once

#include "game/contracts/ids/HeroIds.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/core/popups/BasePopup.hpp"

class AdventureService;
class Button;
class IFeatures;
class SkillsService;
class Templates;
class VendorStoreService;
struct ProgressionData;

// A button of a tip. It is there as soon as the screen that it leads to is, and for as long as its locks allow
// and there is something left to do there.
class DeadScreenTip : public Component
{
public:
    static void Describe(Fields<DeadScreenTip>& fields);

    bool IsUseful() const;
    Signal<const DeadScreenTip&> chosen;

    // Where he comes to himself for it; None: where he would anyway.
    TrailhandSpawnLocationId GetLocation() const { return _location; }
    RequestPopupEvent MakeRequest() const;

protected:
    void Awake() override;

private:
    Needed<const ProgressionData> _record;
    Needed<const IFeatures> _features;
    Needed<const SkillsService> _skills;
    Needed<const VendorStoreService> _stores;
    Needed<Templates> _templates;
    Ref<Button> _button;
    PopupId _popup = PopupId::None;
    std::string _payload; // what the screen is told, as JSON
    TrailhandSpawnLocationId _location = TrailhandSpawnLocationId::None;
    // Has to be open, and has to be shut.
    UnlockableId _open = UnlockableId::None, _shut = UnlockableId::None;
};

class DeadScreenPopup : public BasePopup
{
public:
    static void Describe(Fields<DeadScreenPopup>& fields);

protected:
    void OnShow() override;

private:
    void Choose(const DeadScreenTip& tip);

    Needed<AdventureService> _adventure;
    Needed<EventManager> _events;
    std::vector<Ref<GameObject>> _cards; // each with one tip or more
};
