// Plays feedbacks for what the Animator beside it calls from its clips: a hoof comes down, a wolf lifts his head.
//
//     "FeedbackCalls": { "calls": { "OnHoof": "hoof" }, "instead": { "HellBike-ridden": "motor" } }
//
// `instead` says what the Figure beside it plays at each of them if it is of that kind: a motor bike has no hooves.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/scene/Component.hpp"

#include <map>

class Feedbacks;
class Figure;
class WorldView;

class FeedbackCalls : public Component
{
public:
    static void Describe(Fields<FeedbackCalls>& fields);

protected:
    void Awake() override;

private:
    void Play(const NameIn<Feedbacks>& feedback);

    Needed<Feedbacks> _feedbacks;
    Needed<const WorldView> _view;
    const Figure* _figure = nullptr;
    std::map<std::string, NameIn<Feedbacks>> _calls, _instead;
};
