// A picture for everything eaten or drunk that still works.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class ItemsService;
class SettingsAssets;
class Templates;
class UiImage;

class ItemEffectsDisplay : public Component
{
protected:
    void Awake() override;

private:
    void OnApplied(const ItemEffectsAppliedEvent& event);

    Needed<EventManager> _events;
    Needed<Templates> _templates;
};

class ItemEffect : public Component
{
public:
    static void Describe(Fields<ItemEffect>& fields);

    void Setup(ItemId itemId, CountdownTimer& timer);

private:
    void OnOver() { GetObject().Destroy(); }

    Needed<ItemsService> _items;
    Needed<SettingsAssets> _settings;
    Ref<UiImage> _stat; // what it raises
};
