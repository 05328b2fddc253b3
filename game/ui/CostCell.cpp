#include "game/ui/CostCell.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/format/CurrencyFormatter.hpp"

namespace
{
std::string OwnedOfNeeded(std::int64_t owned, std::int64_t needed)
{
    return std::to_string(owned) + "/" + std::to_string(needed);
}
} // namespace

void CostCell::Describe(Fields<CostCell>& fields)
{
    fields.Add<&CostCell::_icon>("icon");
    fields.Add<&CostCell::_amount>("amount");
    fields.Add<&CostCell::_states>("states");
}

void CostCell::Show(const CurrencyAmount& needed, std::int64_t owned)
{
    Show(NameOf(needed.currency), WritePrice(needed.amount), owned >= needed.amount);
}

void CostCell::Show(const ItemAmount& needed, std::int64_t owned)
{
    Show(NameOf(needed.itemId), OwnedOfNeeded(owned, needed.amount), owned >= needed.amount);
}

void CostCell::Show(const AbstractRewardAmount& needed, std::int64_t owned)
{
    Show(NameOf(needed.abstractRewardId), OwnedOfNeeded(owned, needed.amount), owned >= needed.amount);
}

void CostCell::Show(std::string_view sprite, std::string_view text, bool isEnough)
{
    _icon->SetSprite(sprite);
    _amount->SetText(text);
    _isEnough = isEnough;
    _states->SetState(isEnough ? CostState::Enough : CostState::Missing);
}
