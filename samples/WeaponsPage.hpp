// A shooting range: the hero of the game with any weapon he can have, and beasts that stand still for it.
#pragma once

#include "engine/scene/GameObject.hpp"

class EquipmentService;
class Config;
class ItemsService;
class NonPlayerEntity;
class NonPlayerEntityFactory;
class Scope;
class Templates;
enum class ItemId : std::int32_t;

// All that a hero needs of the game beside what he owns.
void AddSampleHero(Scope& scope);

class WeaponsPage : public Component
{
public:
    static void Describe(Fields<WeaponsPage>& fields);

protected:
    void Start() override;
    void Update() override;

private:
    struct Target
    {
        Vector2 place;
        Ref<NonPlayerEntity> beast;
    };
    void AddWeapons();
    void Wield(ItemId weapon);
    void Stand(Target& target);

    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<EquipmentService> _equipment;
    Needed<NonPlayerEntityFactory> _creatures;
    Needed<Templates> _templates;
    Ref<GameObject> _weapons, _beasts;
    std::vector<Target> _targets;
};
