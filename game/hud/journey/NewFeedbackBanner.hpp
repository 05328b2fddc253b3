// Something new: it springs up in the middle with its name, and flies to its place on the display. Without a picture it
// shows the name alone.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/NewFeedback.hpp"

class AddressableImage;
class Feedbacks;
class LocalizedText;
struct CheatState;

class NewFeedbackBanner : public Component
{
public:
    static void Describe(Fields<NewFeedbackBanner>& fields);

protected:
    void Awake() override;
    void OnDisable() override { Finish(); }

private:
    void Show(const ShowNewFeedbackRequest& request);
    Vector2 FindPlace(HUDGroupId group) const;
    void Finish();

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    Needed<const CheatState> _cheats;
    Ref<GameObject> _visuals; // all that is seen of it
    Ref<GameObject> _flying;  // what goes to its place; the rest fades
    Ref<GameObject> _rest;
    Ref<AddressableImage> _picture;
    Ref<LocalizedText> _name;

    Vector2 _home{0};
    Tween _motion;
    Promise<> _gone;
};
