#include "engine/ui/UiPart.hpp"

#include "engine/ui/UiScreen.hpp"

void UiPart::OnEnable()
{
    _screen->MarkOrderDirty();
    MarkLayoutDirty();
}

void UiPart::OnDisable()
{
    _screen->MarkOrderDirty();
    if (!GetObject().IsDying())
        MarkLayoutDirty();
}
