// A long list of equal cells, of which only those in view exist. It stands below a RectMask and is moved there, by a
// scroll view or anything else; cells that leave the view are used again for those that come.
//
//     list.cellShown.AddListener<&ShopPopup::ShowOffer>(this);      // void ShowOffer(GameObject& cell, int number)
//     list.SetCount(300);
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiPart.hpp"

class CellList : public UiPart, public ILayout
{
public:
    static void Describe(Fields<CellList>& fields);

    // A cell is to show what has this number, from 0.
    Signal<GameObject&, int> cellShown;

    int GetCount() const { return _count; }
    void SetCount(int count);
    // What the cells show has changed.
    void Refresh() { UpdateCells(true); }

    // Null if it is out of view.
    GameObject* FindCell(int number) const;
    // Where it is or would be, in this object's space: to bring it into view.
    Rect GetCellBox(int number) const;

    Extent Measure(Axis axis) override;
    void Arrange(Axis axis) override;

protected:
    void LateUpdate() override { UpdateCells(false); }

private:
    struct Cell
    {
        GameObject* object;
        int number;
    };
    // Of columns and of rows.
    struct Range
    {
        int begin = 0, end = 0;
        bool Has(int place) const { return place >= begin && place < end; }
        bool operator==(const Range&) const = default;
    };

    Vector2 GetCellSize() const;
    int CountColumns() const { return _columns > 0 ? _columns : std::max(_count, 1); }
    int CountAlong(Axis axis) const;
    Range FindView(Axis axis, const Rect& view) const;
    void UpdateCells(bool tellsAll);
    GameObject& TakeCell(std::vector<Cell>& leaving);

    Needed<Templates> _templates;
    TemplateName _cell;
    Vector2 _cellSize{100}; // without a width, the columns share that of the list
    Vector2 _spacing{0};
    int _columns = 1; // 0: one long row

    int _count = 0;
    std::vector<Cell> _cells; // in view
    std::vector<GameObject*> _spare;
    std::array<Range, 2> _view; // what they fill
};
