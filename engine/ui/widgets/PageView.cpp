#include "engine/ui/widgets/PageView.hpp"

namespace
{
constexpr float Flick = 300; // units a second that turn a page, however short the way
}

PageView::PageView()
{
    _isHorizontal = true;
    _isVertical = false;
}

std::vector<const RectTransform*> PageView::FindPages() const
{
    std::vector<const RectTransform*> pages;
    if (const GameObject* const content = GetContent())
        content->Get<RectTransform>().ForEachArranged([&](const RectTransform& page) { pages.push_back(&page); });
    return pages;
}

// The content's place with the page in the middle.
Vector2 PageView::FindRest(Vector2 place) const
{
    const auto pages = FindPages();
    if (pages.empty())
        return place;
    const RectTransform& page =
        *pages[static_cast<std::size_t>(std::clamp(_page, 0, static_cast<int>(pages.size()) - 1))];
    const Vector2 middle = page.GetObject().GetLocalPosition() + page.GetRect().GetCentre();
    const Vector2 wanted = GetRectTransform().GetRect().GetCentre() - middle;
    return {Scrolls(AxisX) ? wanted.x : place.x, Scrolls(AxisY) ? wanted.y : place.y};
}

int PageView::FindNearest() const
{
    const Vector2 middle = GetRectTransform().GetRect().GetCentre() - GetPlace();
    int nearest = 0;
    float least = std::numeric_limits<float>::max();
    const auto pages = FindPages();
    for (std::size_t i = 0; i < pages.size(); ++i)
    {
        const float distance =
            glm::distance(pages[i]->GetObject().GetLocalPosition() + pages[i]->GetRect().GetCentre(), middle);
        if (distance < least)
            nearest = static_cast<int>(i);
        least = std::min(least, distance);
    }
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
