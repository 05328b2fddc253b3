#include "game/hero/body/TrailhandEquipmentVisuals.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"

namespace
{
// What the clips call the thing that they take out.
std::string GetThing(const WeaponRow& weapon)
{
    if (weapon.weaponType == WeaponType::Melee)
        return "melee";
    switch (weapon.rangeWeaponType)
    {
    case RangeWeaponType::Bow:
        return "bow";
    case RangeWeaponType::Shotgun:
        return "shotgun";
    case RangeWeaponType::Rifle:
        return "rifle";
    default:
        return "gun";
    }
}
} // namespace

void TrailhandEquipmentVisuals::Describe(Fields<TrailhandEquipmentVisuals>& fields)
{
    fields.Add<&TrailhandEquipmentVisuals::_figure>("figure");
    fields.Add<&TrailhandEquipmentVisuals::_isRiding>("isRiding");
}

void TrailhandEquipmentVisuals::Awake()
{
    for (const auto& [slot, name] : MembersOf<ItemSpecificType>())
        Dress(slot);
    _events->AddListener<&TrailhandEquipmentVisuals::OnEquipmentChanged>(this);
}

void TrailhandEquipmentVisuals::OnEquipmentChanged(const EquipmentChangedEvent& event)
{
    Dress(event.slot);
}

void TrailhandEquipmentVisuals::Dress(ItemSpecificType slot)
{
    const ItemInfo info = _equipment->GetInfo(slot);
    const std::string item(info ? NameOf(info.item->itemId) : "");
    // What is not the rider's belongs to the horse.
    const std::string his = _isRiding ? "rider-" : "";
    // Without an item he is as he was drawn, but bareheaded.
    const auto wear = [&](const std::string& part, const std::string& piece, const std::string& back = {}) {
        item.empty() ? _figure->TakeOff(his + part)
                     : _figure->Wear(his + part, item + piece, back.empty() ? back : item + back);
    };
    switch (slot)
    {
    case ItemSpecificType::Hat:
        return _figure->Wear(his + "hat", item.empty() ? item : item + "_InGame");
    case ItemSpecificType::Jacket:
        wear("body", _isRiding ? "_Body_Horse_InGame" : "_Body_Solo_InGame", "_Body_Back_InGame");
        return wear("arm", "_Arm_InGame");
    case ItemSpecificType::Boots:
        if (_isRiding)
            return wear("leg", "_Horse_InGame");
        wear("leg-near", "_LegA_Solo_InGame");
        return wear("leg-far", "_LegB_Solo_InGame");
    case ItemSpecificType::Axe:
        return _figure->Carry("axe", item + "_InGame");
    case ItemSpecificType::Pick:
        return _figure->Carry("pick", item + "_InGame");
    case ItemSpecificType::Weapon:
        if (info.weapon)
            _figure->Carry(GetThing(*info.weapon), item + "_InGame");
        return;
    default:
        return;
    }
}
