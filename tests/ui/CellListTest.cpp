/*
 * Checks that a CellList has active cells just for what its window shows and uses them again as it
 * scrolls. Open builds a window of 100 by 100 with a list in it. Show, called when a cell is
 * shown, writes the number into the cell's name and counts the calls. After a count or a position
 * has changed, Frame has to run before GetCells reads the names back.
 */
#include "tests/ui/UiTest.hpp"

#include "engine/ui/CellList.hpp"

namespace
{
class CellListTest : public UiTest, public Owner
{
protected:
    void Open(std::string_view layout)
    {
        std::ofstream(folder / "cell.json") << R"({ "components": { "Image": {} } })";
        templates = std::make_unique<Templates>(folder, world, types, context);
        scope.BindExisting(*templates);
        window = &MakeOnCanvas(R"({ "components": { "RectTransform": { "size": [100, 100] }, "RectMask": {} },
            "children": [ { "name": "List", "components": {
                "RectTransform": { "anchors": "top left", "pivot": [0, 1], "fitsWidth": true, "fitsHeight": true },
                "CellList": { "cell": "cell", "cellSize": [20, 30], "spacing": [0, 10], )" +
                               std::string(layout) + " } } } ] }");
        list = &window->FindChild("List")->Get<CellList>();
        list->cellShown.AddListener<&CellListTest::Show>(this);
    }
    void Show(GameObject& cell, int number)
    {
        cell.SetName(std::to_string(number));
        ++shown;
    }
    void Frame()
    {
        world.StartNew();
        world.LateUpdate();
        screen.UpdateLayout();
    }
    // Each active cell bears its number and stands in its place.
    std::vector<int> GetCells()
    {
        std::vector<int> numbers;
        for (const GameObject* cell : list->GetObject().GetChildren())
            if (cell->IsActive())
            {
                numbers.push_back(std::stoi(cell->GetName()));
                const Rect box = list->GetCellBox(numbers.back());
                EXPECT_EQ(BoxOf(*cell).min, list->GetObject().ToWorld(box.min)) << numbers.back();
                EXPECT_EQ(list->FindCell(numbers.back()), cell);
            }
        std::sort(numbers.begin(), numbers.end());
        return numbers;
    }

    std::unique_ptr<Templates> templates;
    GameObject* window = nullptr;
    CellList* list = nullptr;
    int shown = 0;
};

TEST_F(CellListTest, OnlyCellsInViewExist)
{
    Open(R"("columns": 2)");
    list->SetCount(301);
    Frame();
    // A row takes 30 + 10, so the rows at 0, 40 and 80 reach into the window's 100, which makes
    // six cells.
    EXPECT_EQ(GetCells(), (std::vector{0, 1, 2, 3, 4, 5}));
    EXPECT_EQ(shown, 6);
    // 301 cells in two columns make 151 rows, and the last has no spacing after it.
    EXPECT_EQ(list->GetSize(), Vector2(40, 151 * 40 - 10));

    const Vector2 start = list->GetObject().GetLocalPosition();
    list->GetObject().SetLocalPosition(start + Vector2(0, 60)); // one row leaves, one comes
    Frame();
    // The window now covers 60 to 160. Row 0 ended at 30, and row 4 starts at 160, just outside.
    // Two cells are shown anew, which brings the calls from 6 to 8.
    EXPECT_EQ(GetCells(), (std::vector{2, 3, 4, 5, 6, 7}));
    EXPECT_EQ(shown, 8);
    Frame();
    EXPECT_EQ(shown, 8);

    list->GetObject().SetLocalPosition(start + Vector2(0, 151 * 40 - 40));
    Frame();
    // The last row starts at 6000, level with the window's upper edge, and holds cell 300 alone.
    EXPECT_EQ(GetCells(), (std::vector{300}));
    list->GetObject().SetLocalPosition(start);
    list->SetCount(3);
    Frame();
    EXPECT_EQ(GetCells(), (std::vector{0, 1, 2}));
    // Cells out of use are switched off and kept, so six are there for a count of three.
    EXPECT_EQ(list->GetObject().GetChildren().size(), 6u);
    list->SetCount(0);
    Frame();
    EXPECT_EQ(GetCells(), std::vector<int>());
}

TEST_F(CellListTest, ARowRunsToTheRight)
{
    Open(R"("columns": 0)");
    list->SetCount(50);
    list->GetObject().SetLocalPosition(list->GetObject().GetLocalPosition() - Vector2(50, 0));
    Frame();
    // Cells are 20 wide with nothing between them. The window covers 50 to 150, from within cell 2
    // to within cell 7.
    EXPECT_EQ(GetCells(), (std::vector{2, 3, 4, 5, 6, 7}));
}
} // namespace
