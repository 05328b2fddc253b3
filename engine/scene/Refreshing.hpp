// A component that shows what others change. However much changes in a frame, it looks once, before the frame is drawn;
// for the first time when it appears. While it is switched off it does nothing, and catches up afterwards.
//
//     class SkillsUIButton : public Refreshing<> // or of another base: Refreshing<Popup<ShopPayload>>
//     {
//         void Awake() override { ListenTo<LevelUpEvent>(*_events, *this, &SkillsUIButton::NoteChange); }
//         void Refresh() override { _dot->SetActive(_skills->CanLearnAny()); }
//     };
#pragma once

#include "engine/scene/Component.hpp"

#include <utility>

template <class Shown = Component>
class Refreshing : public Shown
{
public:
    void NoteChange() { _hasChanged = true; }

protected:
    virtual void Refresh() = 0;
    void LateUpdate() final
    {
        if (std::exchange(_hasChanged, false))
            Refresh();
    }

private:
    bool _hasChanged = true;
};
