#include "engine/ui/Grid.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

namespace
{
int DivideUp(int a, int b)
{
    return (a + b - 1) / b;
}
} // namespace

void Grid::Describe(Fields<Grid>& fields)
{
    fields.Add<&Grid::_cell>("cell");
    fields.Add<&Grid::_spacing>("spacing");
    fields.Add<&Grid::_padding>("padding");
    fields.Add<&Grid::_align>("align");
    fields.Add<&Grid::_isColumnFirst>("columnFirst");
    fields.Add<&Grid::_columns>("columns", AtLeast(0));
    fields.Add<&Grid::_rows>("rows", AtLeast(0));
}

int Grid::CountChildren() const
{
    int count = 0;
    GetRectTransform().ForEachArranged([&](RectTransform&) { ++count; });
    return count;
}

int Grid::CountColumns(int children) const
{
    if (_columns > 0)
        return _columns;
    if (_rows > 0)
        return std::max(DivideUp(children, _rows), 1);
    const float room = GetSize().x - _padding.Sum(AxisX) + _spacing.x;
    return std::max(static_cast<int>((room + 0.01f) / (_cell.x + _spacing.x)), 1);
}

int Grid::CountRows(int children) const
{
    return _rows > 0 ? _rows : DivideUp(children, CountColumns(children));
}

float Grid::GetLength(Axis axis, int cells) const
{
    return static_cast<float>(cells) * (_cell[axis] + _spacing[axis]) - (cells > 0 ? _spacing[axis] : 0);
}

Extent Grid::Measure(Axis axis)
{
    const int children = CountChildren();
    const bool isFree = axis == AxisX && _columns == 0 && _rows == 0;
    const int cells = isFree ? children : axis == AxisX ? CountColumns(children) : CountRows(children);
    const float preferred = GetLength(axis, cells) + _padding.Sum(axis);
    return {isFree ? _cell.x + _padding.Sum(axis) : preferred, preferred, 0};
}

void Grid::Arrange(Axis axis)
{
    const int children = CountChildren(), columns = CountColumns(children), rows = CountRows(children);
    const Rect rect = GetRectTransform().GetRect();
    const float unused = rect.GetSize()[axis] - _padding.Sum(axis) - GetLength(axis, axis == AxisX ? columns : rows);
    const float step = _cell[axis] + _spacing[axis];
    int index = 0;
    GetRectTransform().ForEachArranged([&](RectTransform& child) {
        const int column = _isColumnFirst ? index / rows : index % columns;
        const int row = _isColumnFirst ? index % rows : index / columns;
        const float from =
            axis == AxisX
                ? rect.min.x + _padding.left + unused * _align.x + step * static_cast<float>(column)
                : rect.max.y - _padding.top - unused * (1 - _align.y) - step * static_cast<float>(row) - _cell.y;
        child.SetAlong(axis, from, _cell[axis]);
        ++index;
    });
}
