// A shooting range: the hero of the game with any weapon he can have, and beasts that stand still for it.
#pragma once

#include "engine/scene/GameObject.hpp"

class EquipmentService;
class IConfigService;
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
    static void Enter(ComponentTypes& types);
    void Construct(IConfigService& config, ItemsService& items, EquipmentService& equipment,
                   NonPlayerEntityFactory& creatures, Templates& templates);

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

    IConfigService* _config = nullptr;
    ItemsService* _items = nullptr;
    EquipmentService* _equipment = nullptr;
    NonPlayerEntityFactory* _creatures = nullptr;
    Templates* _templates = nullptr;
    Ref<GameObject> _weapons, _beasts;
    std::vector<Target> _targets;
};
