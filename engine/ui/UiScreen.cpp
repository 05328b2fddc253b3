#include "engine/ui/UiScreen.hpp"

#include "engine/render/Sprites.hpp"
#include "engine/ui/Canvas.hpp"

void UiScreen::SetSize(Vector2 pixels)
{
    if (_size == pixels)
        return;
    _size = pixels;
    for (Canvas* canvas : _canvases)
        if (!canvas->IsInWorld())
            canvas->Fit(_size);
}

void UiScreen::AddCanvas(Canvas& canvas)
{
    _canvases.push_back(&canvas);
    if (!canvas.IsInWorld())
        canvas.Fit(_size);
}

void UiScreen::RemoveCanvas(Canvas& canvas)
{
    std::erase(_canvases, &canvas);
}

void UiScreen::UpdateLayout()
{
    // A layout may switch canvases on and off.
    for (std::size_t i = 0; i < _canvases.size(); ++i)
        _canvases[i]->GetRectTransform().UpdateLayout();
}

void UiScreen::Collect()
{
    if (std::exchange(_isOrderDirty, false))
    {
        const auto firstInWorld = std::stable_partition(_canvases.begin(), _canvases.end(),
                                                        [](const Canvas* canvas) { return !canvas->IsInWorld(); });
        const auto firstOnGround = std::stable_partition(
            firstInWorld, _canvases.end(), [](const Canvas* canvas) { return canvas->GetOrder().value_or(0) >= 0; });
        _onScreen.Collect({_canvases.begin(), firstInWorld});
        _inWorld.Collect({firstInWorld, firstOnGround});
        _onGround.Collect({firstOnGround, _canvases.end()});
    }
    const bool isOld = _sprites->GetRevision() != std::exchange(_pictureRevision, _sprites->GetRevision());
    const bool hasNews = _sprites->GetNews() != std::exchange(_pictureNews, _sprites->GetNews());
    for (CanvasDrawing* drawing : {&_onScreen, &_inWorld, &_onGround})
        if (isOld || hasNews)
            drawing->Forget(!isOld);
}

DrawList& UiScreen::FillList()
{
    Collect();
    return _onScreen.Update(GetBox(), 1, _pages->GetWhite());
}

DrawList& UiScreen::FillWorldList(const Rect& shown)
{
    Collect();
    _shown = shown;
    return _inWorld.Update(shown, _size.x / shown.GetWidth(), _pages->GetWhite());
}

void UiScreen::AddGround(const Rect& shown, DrawList& world)
{
    Collect();
    _onGround.Update(shown, _size.x / shown.GetWidth(), _pages->GetWhite());
    _onGround.AddTo(world);
}

std::vector<Ref<Graphic>> UiScreen::FindGraphics(const GameObject& object)
{
    Collect();
    return _onScreen.FindWithin(object);
}

std::size_t UiScreen::Prepare(Graphic& graphic, std::vector<Sprite*>& unpainted)
{
    return _onScreen.Prepare(graphic, _pages->GetWhite(), unpainted);
}

std::vector<GameObject*> UiScreen::FindAt(Vector2 pixel)
{
    Collect();
    std::vector<GameObject*> found;
    _onScreen.FindAt(pixel, found);
    _inWorld.FindAt(ToWorld(pixel), found);
    return found;
}
