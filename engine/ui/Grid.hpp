// Lays the children of its object out in cells of one size, from the top left. It fills row after row, or column after
// column.
#pragma once

#include "engine/ui/UiPart.hpp"

class Grid : public UiPart, public ILayout
{
public:
    static void Describe(Fields<Grid>& fields);

    Vector2 GetCellSize() const { return _cell; }

    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;

private:
    int CountChildren() const;
    int CountColumns(int children) const;
    int CountRows(int children) const;
    float GetLength(Axis axis, int cells) const;

    Vector2 _cell{100};
    Vector2 _spacing{0};
    Margins _padding;
    Vector2 _align{0, 1}; // where the cells stand in room that is left, from (0, 0) at the bottom left to (1, 1)
    bool _isColumnFirst = false;
    int _columns = 0, _rows = 0; // 0: as many as are needed; without either, as many columns as there is room for
};
