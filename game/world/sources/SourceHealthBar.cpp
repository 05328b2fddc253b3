#include "game/world/sources/SourceHealthBar.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"

namespace
{
constexpr float BarStay = 0.5f, BarFade = 0.25f; // seconds
} // namespace

void SourceHealthBar::Describe(Fields<SourceHealthBar>& fields)
{
    fields.Add<&SourceHealthBar::_bar>("bar");
}

void SourceHealthBar::Show(int hitsLeft, int hits)
{
    _fade.Stop();
    _bar->SetPart(static_cast<float>(hitsLeft) / static_cast<float>(hits));
    GetObject().Get<CanvasGroup>().SetAlpha(1);
    if (hitsLeft == 0)
        Leave();
}

void SourceHealthBar::Leave()
{
    _fade.Stop();
    _fade = _tweens->Play(*this, Sequence().Pause(BarStay).Append(FadeTo(GetObject(), 0), BarFade));
}
