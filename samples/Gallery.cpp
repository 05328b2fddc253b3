#include "samples/Gallery.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/Joystick.hpp"
#include "engine/ui/widgets/PageView.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "engine/ui/widgets/TextInput.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "game/core/popups/BasePopup.hpp"

namespace
{
constexpr std::string_view Prefix = "page-";
// Pages with this tag need the whole screen: the list of pages makes room.
constexpr std::string_view WholeScreen = "Whole";
} // namespace

void Gallery::Describe(Fields<Gallery>& fields)
{
    fields.Add<&Gallery::_links>("links");
    fields.Add<&Gallery::_list>("list");
    fields.Add<&Gallery::_stage>("stage");
}

void Gallery::Awake()
{
    for (const std::string& name : _templates->GetNames())
        if (name.starts_with(Prefix))
            _pages.push_back(name.substr(Prefix.size()));
    _links->cellShown.AddListener<&Gallery::ShowLink>(this);
    _links->SetCount(static_cast<int>(_pages.size()));
}

void Gallery::ShowLink(GameObject& cell, int number)
{
    const std::string& page = _pages[static_cast<std::size_t>(number)];
    cell.SetName(page);
    cell.FindInChildren<UiText>()->SetText(page);
}

bool Gallery::ShowPage(const std::string& name)
{
    if (!_templates->Has(std::string(Prefix) + name))
        return false;
    if (_page)
        _page->Destroy();
    GameObject& page = _templates->Create(TemplateName(std::string(Prefix) + name), _stage.Get());
    _page = &page;
    _list->SetActive(page.GetTag() != WholeScreen);
    if (auto* const motion = page.FindInChildren<IPopupMotion>())
        motion->PlayShow();
    return true;
}

void PageLink::OnPointerClick(const PointerEvent&)
{
    GetObject().FindInParents<Gallery>()->ShowPage(GetObject().GetName());
}

// --- what widgets tell

std::string SaidLines::Add(const std::string& line)
{
    _lines.push_back(line);
    if (_lines.size() > _most)
        _lines.erase(_lines.begin());
    std::string text;
    for (const std::string& said : _lines)
        text += said + "\n";
    return text;
}

void Reporter::Say(const GameObject& who, const std::string& what)
{
    GetObject().Get<UiText>().SetText(who.GetName() + " " + what);
}

void Reporter::Start()
{
    const GameObject& page = GetObject().FindInParents<Canvas>()->GetObject();
    const auto listen = [&]<class Widget>(std::type_identity<Widget>, auto signal, auto say) {
        for (Widget* widget : page.FindAllInChildren<Widget>(Search::All))
            (widget->*signal).Listen(*this, [this, widget, say](auto&&... values) {
                Say(widget->GetObject(), say(*widget, values...));
            });
    };
    listen(std::type_identity<Button>(), &Button::tapped, [](const Button&) { return std::string("was tapped"); });
    listen(std::type_identity<Button>(), &Button::refused,
           [](const Button&) { return std::string("was tapped, but cannot be used"); });
    listen(std::type_identity<Toggle>(), &Toggle::changed,
           [](const Toggle&, bool isOn) { return std::string(isOn ? "is on" : "is off"); });
    listen(std::type_identity<ToggleGroup>(), &ToggleGroup::chosen,
           [](const ToggleGroup&, int place) { return "chose " + std::to_string(place); });
    listen(std::type_identity<Slider>(), &Slider::changed,
           [](const Slider&, float value) { return "is at " + std::to_string(std::lround(value)); });
    listen(std::type_identity<DropDown>(), &DropDown::chosen, [](const DropDown& widget, int place) {
        return "shows " + widget.GetOptions()[static_cast<std::size_t>(place)];
    });
    listen(std::type_identity<TextInput>(), &TextInput::finished,
           [](const TextInput&, const std::string& text) { return "says \"" + text + "\""; });
    listen(std::type_identity<PageView>(), &PageView::changeEnded,
           [](const PageView&, int page) { return "rests on page " + std::to_string(page); });
    listen(std::type_identity<Joystick>(), &Joystick::started, [](const Joystick&) { return std::string("is held"); });
    listen(std::type_identity<Joystick>(), &Joystick::ended, [](const Joystick&) { return std::string("is free"); });
    listen(std::type_identity<DropSlot>(), &DropSlot::filled,
           [](const DropSlot&, Draggable& dropped) { return "took " + dropped.GetObject().GetName(); });
}
