#include "engine/ui/Backstage.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/base/Worker.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/ui/UiScreen.hpp"

namespace
{
constexpr std::size_t CornersInMicrosecond = 2;
} // namespace

Promise<> Backstage::Prepare(Ref<GameObject> object)
{
    const Promise<> laidOut = _calls->NextFrame();
    co_await laidOut;
    if (!object)
        co_return;
    std::vector<Sprite*> unpainted;
    SlicedWork filling([&] {
        for (const Ref<Graphic>& graphic : _screen->FindGraphics(*object))
            if (graphic)
                Breathe(Fill(*graphic, unpainted));
    });
    while (!filling.GoOn())
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    }
    if (unpainted.empty())
        co_return;

    std::vector<std::function<void()>> paintings;
    for (const Sprite* sprite : unpainted)
        paintings.push_back(_sprites->GetPainting(*sprite));
    const Promise<> painted = _worker->Run(*this, [paintings] {
        for (const auto& painting : paintings)
            try
            {
                painting();
            }
            catch (const std::exception&) // said when it is collected
            {}
    });
    co_await painted;
    int pixels = 0;
    for (Sprite* sprite : unpainted)
    {
        pixels += _sprites->Collect(*sprite);
        if (pixels < Sprites::PixelsAtOnce)
            continue;
        pixels = 0;
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    }
}

// Nobody else may find it half filled. Gives the microseconds that it took, but for what its pictures and letters have
// counted themselves.
int Backstage::Fill(Graphic& graphic, std::vector<Sprite*>& unpainted)
{
    const HeldBreath held;
    return static_cast<int>(_screen->Prepare(graphic, unpainted) / CornersInMicrosecond);
}
