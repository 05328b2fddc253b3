// Gets a part of the screen ready while nobody sees it, so that its first frame is no longer than any other: its texts
// and shapes are written a few in each frame, its pictures painted by others.
//
//     const Promise<> ready = _backstage->Prepare(&popup);     // all of it, but transparent
//     co_await ready;
//     look.SetAlpha(1);
#pragma once

#include "engine/base/Promise.hpp"
#include "engine/scene/Ref.hpp"

class DelayedCalls;
class GameObject;
class Graphic;
class Sprite;
class Sprites;
class UiScreen;
class Worker;

class Backstage : public Owner
{
public:
    // From the next frame on, when its layout is done.
    Promise<> Prepare(Ref<GameObject> object);

private:
    int Fill(Graphic& graphic, std::vector<Sprite*>& unpainted);

    Needed<UiScreen> _screen;
    Needed<Sprites> _sprites;
    Needed<DelayedCalls> _calls;
    Needed<Worker> _worker;
};
