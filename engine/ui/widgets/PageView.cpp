#include "engine/ui/widgets/PageView.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/widgets/ScrollView.hpp"

namespace
{
constexpr float Flick = 300; // units a second that turn a page, however short the way
}

PageView::PageView()
{
    _isHorizontal = true;
    _isVertical = false;
}

template <class Visit>
void PageView::ForEachPage(Visit visit) const
{
    int number = 0;
    if (const GameObject* const content = GetContent())
        content->Get<RectTransform>().ForEachArranged([&](const RectTransform& page) {
            visit(number++, page.GetObject().GetLocalPosition() + page.GetRect().GetCentre());
        });
}

int PageView::CountPages() const
{
    int count = 0;
    ForEachPage([&](int, Vector2) { ++count; });
    return count;
}

// The content's place with the page in the middle.
Vector2 PageView::FindRest(Vector2 place) const
{
    const Vector2 centre = GetRectTransform().GetRect().GetCentre();
    Vector2 rest = place;
    ForEachPage([&](int number, Vector2 middle) { rest = number <= _page ? centre - middle : rest; });
    return {Scrolls(AxisX) ? rest.x : place.x, Scrolls(AxisY) ? rest.y : place.y};
}

int PageView::FindNearest() const
{
    const Vector2 centre = GetRectTransform().GetRect().GetCentre() - GetPlace();
    int nearest = 0;
    float least = std::numeric_limits<float>::max();
    ForEachPage([&](int number, Vector2 middle) {
        const float distance = glm::distance(middle, centre);
        if (distance < least)
            nearest = number;
        least = std::min(least, distance);
    });
    return nearest;
}

void PageView::SetPage(int page, Travel travel)
{
    GetRectTransform().UpdateLayout();
    page = std::clamp(page, 0, std::max(CountPages() - 1, 0));
    if (travel == Travel::AtOnce)
        _page = page;
    else if (page != _page)
    {
        Begin();
        Change(page);
    }
    GlideTo(FindRest(GetPlace()), travel);
}

void PageView::Begin()
{
    if (!std::exchange(_isChanging, true))
        changeStarted.Notify();
}

void PageView::Change(int page)
{
    if (std::exchange(_page, page) != page)
        pageChanged.Notify(page);
}

void PageView::OnBeginDrag(const PointerEvent& event)
{
    ScrollView::OnBeginDrag(event);
    if (!IsHeld()) // another one has it
        return;
    _startPage = _page;
    Begin();
}

void PageView::OnDrag(const PointerEvent& event)
{
    ScrollView::OnDrag(event);
    Change(FindNearest());
}

void PageView::OnLetGo(Vector2 speed)
{
    const float along = Scrolls(AxisX) ? -speed.x : speed.y; // towards later pages
    if (_page == _startPage && std::abs(along) > Flick)
        Change(std::clamp(_page + (along > 0 ? 1 : -1), 0, CountPages() - 1));
    GlideTo(FindRest(GetPlace()), Travel::Gliding);
}

void PageView::OnRested()
{
    if (std::exchange(_isChanging, false))
        changeEnded.Notify(_page);
}
