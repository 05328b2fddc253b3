#include "engine/ui/CellList.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/RectMask.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void CellList::Describe(Fields<CellList>& fields)
{
    fields.Add<&CellList::_cell>("cell");
    fields.Add<&CellList::_cellSize>("cellSize");
    fields.Add<&CellList::_spacing>("spacing");
    fields.Add<&CellList::_columns>("columns", AtLeast(0));
}

void CellList::SetCount(int count)
{
    _count = count;
    MarkLayoutDirty();
    GetRectTransform().UpdateLayout(); // to know what is in view
    Refresh();
}

GameObject* CellList::FindCell(int number) const
{
    const auto found =
        std::find_if(_cells.begin(), _cells.end(), [&](const Cell& cell) { return cell.number == number; });
    return found == _cells.end() ? nullptr : found->object;
}

Vector2 CellList::GetCellSize() const
{
    const auto columns = static_cast<float>(CountColumns());
    return {_cellSize.x > 0 ? _cellSize.x : (GetSize().x + _spacing.x) / columns - _spacing.x, _cellSize.y};
}

Rect CellList::GetCellBox(int number) const
{
    const Rect rect = GetRectTransform().GetRect();
    const Vector2 cell = GetCellSize(), step = cell + _spacing;
    const Vector2 corner(rect.min.x + step.x * static_cast<float>(number % CountColumns()),
                         rect.max.y - step.y * static_cast<float>(number / CountColumns()) - cell.y);
    return Rect::FromSize(corner, cell);
}

// --- layout

int CellList::CountAlong(Axis axis) const
{
    return axis == AxisX ? CountColumns() : (_count + CountColumns() - 1) / CountColumns();
}

Extent CellList::Measure(Axis axis)
{
    const auto cells = static_cast<float>(CountAlong(axis));
    const float length = std::max(cells * (GetCellSize()[axis] + _spacing[axis]) - _spacing[axis], 0.0f);
    return {length, length, 0};
}

void CellList::Arrange(Axis axis)
{
    for (const Cell& cell : _cells)
        cell.object->Get<RectTransform>().SetAlong(axis, GetCellBox(cell.number).min[axis], GetCellSize()[axis]);
}

// --- what is in view

CellList::Range CellList::FindView(Axis axis, const Rect& view) const
{
    const Rect rect = GetRectTransform().GetRect();
    const float step = GetCellSize()[axis] + _spacing[axis];
    const float from = axis == AxisX ? view.min.x - rect.min.x : rect.max.y - view.max.y;
    const int count = CountAlong(axis);
    return {std::clamp(static_cast<int>(std::floor(from / step)), 0, count),
            std::clamp(static_cast<int>(std::ceil((from + view.GetSize()[axis]) / step)), 0, count)};
}

void CellList::UpdateCells(bool tellsAll)
{
    const GameObject& object = GetObject();
    const RectMask* const mask = object.FindInParents<RectMask>();
    const Rect seen = (mask ? mask->GetRectTransform() : GetRectTransform()).GetWorldBox();
    const Rect box{object.ToLocal(seen.min), object.ToLocal(seen.max)};
    const std::array view{FindView(AxisX, box), FindView(AxisY, box)};
    if (!tellsAll && view == _view)
        return;
    _view = view;

    const auto isInView = [&](const Cell& cell) {
        return cell.number < _count && view[AxisX].Has(cell.number % CountColumns()) &&
               view[AxisY].Has(cell.number / CountColumns());
    };
    const auto firstLeaving = std::stable_partition(_cells.begin(), _cells.end(), isInView);
    std::vector<Cell> leaving(firstLeaving, _cells.end());
    _cells.erase(firstLeaving, _cells.end());

    std::vector<Cell> told;
    if (tellsAll)
        told = _cells;
    for (int row = view[AxisY].begin; row < view[AxisY].end; ++row)
        for (int column = view[AxisX].begin; column < view[AxisX].end; ++column)
            if (const int number = row * CountColumns() + column; number < _count && !FindCell(number))
                told.push_back(_cells.emplace_back(Cell{&TakeCell(leaving), number}));
    for (const Cell& cell : leaving)
    {
        cell.object->SetActive(false);
        _spare.push_back(cell.object);
    }
    MarkLayoutDirty();
    for (const Cell& cell : told)
        cellShown.Notify(*cell.object, cell.number);
}

GameObject& CellList::TakeCell(std::vector<Cell>& leaving)
{
    GameObject* taken = nullptr;
    if (!leaving.empty())
    {
        taken = leaving.back().object;
        leaving.pop_back();
    }
    else if (!_spare.empty())
    {
        taken = _spare.back();
        _spare.pop_back();
        taken->SetActive(true);
    }
    return taken ? *taken : _templates->Create(_cell, &GetObject());
}
