// The loop of the hero's lasso and the rope to his hand: it rises and circles over his head, flies to the cow, and
// comes back or stays on her.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/base/StateMachine.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/Line.hpp"
#include "engine/scene/GameObject.hpp"

class CattleEntity;
class TrailhandStateController;

class Lasso : public Component
{
public:
    static constexpr float ThrowDuration = 0.3f;
    static constexpr float ReturnDuration = 0.125f;

    static void Describe(Fields<Lasso>& fields);

    // The rope of the lasso at his saddle.
    void SetupVisuals(const std::string& pattern);

    void Spin();
    void CancelSpin();
    // `throwFinished` is called when it lands.
    void Throw(CattleEntity& target, std::function<void()> throwFinished);
    void Return(bool instantly, std::function<void()> returnFinished);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    enum class State
    {
        Idle,
        Spinning,
        Throwing,
        Returning,
        Canceling
    };

    Vector2 GetHand() const;
    void StartSpinning();
    void UpdateThrowing();
    void UpdateReturning();
    void Draw();

    Needed<TrailhandStateController> _trailhand;
    Needed<Tweens> _tweens;
    Needed<const Clocks> _clocks;
    Ref<Line> _loop, _rope;
    Curve _catchPosition, _catchScale; // over the time of the throw
    float _rotationSpeed = 3;

    StateMachine<State> _states;
    Tween _motion, _hover;
    float _height = 0; // of the loop above the hand
    float _size = 0;
    float _spinProgress = 0; // where on the loop the rope is knotted
    float _timer = 0;
    Vector2 _loopAt{0}, _startedAt{0};
    Ref<CattleEntity> _target;
    std::function<void()> _finished;
};
