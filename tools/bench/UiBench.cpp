// A popup with a long list opens: from its template to the list of triangles for its first frame.
#include "engine/render/Sprites.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/UiTypes.hpp"
#include "tools/bench/Bench.hpp"

#include <chrono>
#include <fstream>

namespace
{
constexpr std::string_view Popup = R"({
    "components": { "Canvas": {}, "CanvasGroup": {}, "ItemPopup": { "list": "Panel/Window/List" } },
    "children": [
        { "name": "Shade", "components": { "RectTransform": { "anchors": "fill", "size": [0, 0] },
                                           "Image": { "colour": "#3D23339E" } } },
        { "name": "Panel", "components": { "RectTransform": { "size": [1000, 600] }, "Image": { "colour": "#F5DEB0" } },
          "children": [
            { "name": "Title", "components": { "RectTransform": { "anchors": "wide top", "size": [0, 60] },
                                               "Text": { "text": "Items", "size": 40, "align": "Centre" } } },
            { "name": "Window", "components": { "RectTransform": { "anchors": "fill", "margins": [30, 30, 30, 60] },
                                                "RectMask": {} },
              "children": [ { "name": "List", "components": {
                "RectTransform": { "anchors": "wide top", "pivot": [0.5, 1], "size": [0, 0], "fitsHeight": true },
                "CellList": { "cell": "cell", "cellSize": [940, 80], "spacing": [0, 10] } } } ] } ] } ] })";

constexpr std::string_view Cell = R"({
    "components": { "Image": { "colour": "#FFF5DC" }, "Stack": { "vertical": false, "spacing": 10 } },
    "children": [
        { "name": "Picture", "components": { "RectTransform": { "size": [80, 80] }, "Image": { "sprite": "item" } } },
        { "name": "Texts", "components": { "LayoutElement": { "widthShare": 1 }, "Stack": {} },
          "children": [ { "name": "Title", "components": { "Text": { "size": 22, "colour": "#3D2333" } } },
                        { "name": "Info", "components": { "Text": { "size": 18, "colour": "#6E4656" } } } ] },
        { "name": "Buy", "components": { "RectTransform": { "size": [120, 60] }, "Image": { "colour": "#8FAF48" } },
          "children": [ { "name": "Label", "components": { "RectTransform": { "anchors": "fill", "size": [0, 0] },
                                                           "Text": { "text": "Buy", "align": "Centre" } } } ] } ] })";

constexpr std::string_view Item =
    R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-64 -64 128 128"><circle r="54" fill="#BF7B45"/></svg>)";

struct ItemPopup : Component
{
    Ref<CellList> list;

    static void Describe(Fields<ItemPopup>& fields) { fields.Add<&ItemPopup::list>("list"); }
    void Open(int count)
    {
        list->cellShown.AddListener<&ItemPopup::ShowItem>(this);
        list->SetCount(count);
    }
    void ShowItem(GameObject& cell, int number)
    {
        cell.FindChild("Texts/Title")->Get<UiText>().SetText("Item number " + std::to_string(number));
        cell.FindChild("Texts/Info")->Get<UiText>().SetText("Costs " + std::to_string(number * 7) + " coins");
    }
};

// The files it needs, for as long as it measures.
class Folder
{
public:
    Folder()
    {
        std::filesystem::create_directories(_path);
        std::ofstream(_path / "popup.json") << Popup;
        std::ofstream(_path / "cell.json") << Cell;
        std::ofstream(_path / "item.svg") << Item;
    }
    ~Folder() { std::filesystem::remove_all(_path); }
    const std::filesystem::path& GetPath() const { return _path; }

private:
    std::filesystem::path _path =
        std::filesystem::temp_directory_path() /
        ("dustmere-bench-" + std::to_string(std::chrono::system_clock::now().time_since_epoch().count()));
};
} // namespace

Samples MeasurePopup(int count)
{
    const Folder folder;
    ComponentTypes types;
    AddUiTypes(types);
    types.List<ItemPopup>();
    World world(types);
    const FieldContext context;
    Templates templates(folder.GetPath(), world, types, context);
    AtlasPages pages;
    Sprites sprites(pages, folder.GetPath());

    Scope scope;
    scope.BindExisting(templates);
    scope.BindExisting(pages);
    scope.BindExisting(sprites);
    scope.Bind<Fonts>();
    auto& screen = scope.Bind<UiScreen>();
    scope.Compose();
    world.AddScene("Screen", scope);

    using Clock = std::chrono::steady_clock;
    Samples samples;
    std::vector<std::uint32_t> indices;
    for (int run = 0; run < 60; ++run)
    {
        const auto start = Clock::now();
        auto& popup = templates.Create<ItemPopup>("popup");
        popup.Open(count);
        world.StartNew();
        world.LateUpdate();
        screen.UpdateLayout();
        DrawList& list = screen.FillList();
        indices.resize(list.CountIndices());
        list.WriteIndices(indices.data(), 0);
        if (run >= 10) // by then fonts and pictures are at hand, as in the running game
            samples.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
        popup.GetObject().DestroyNow();
    }
    world.Clear();
    return samples;
}
