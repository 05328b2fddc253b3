// A picture on its way to where it counts: experience to its bar, coins to the purse, wood into a trunk. It pops up
// where it was earned, rises, and then flies there. Its template says how.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Camera.hpp"

class EventManager;
class ObjectPools;
class SpriteRenderer;
class UiImage;
class UiText;
class WorldView;

struct FlyUIElementData
{
    std::string sprite;
    std::int64_t amount = 0; // written beside it, if its template has a place for that
    Ref<GameObject> source = nullptr;
    Vector2 sourceOffset{0}; // without a source, the place itself
    Ref<GameObject> target = nullptr;
    Vector2 targetOffset{0};
    Vector2 rise{0, 1}; // which way it rises
    float delay = 0;    // before it is seen
    std::function<void()> arrived{};
    std::function<void()> ended{}; // also if it never arrived
};

class FlyUIElement : public Component
{
public:
    static void Describe(Fields<FlyUIElement>& fields);

    // Once, after it was taken from its pool.
    void Fly(FlyUIElementData data);
    // To the purse or the bar of experience, where the player looks.
    bool IsFlyingToDisplay() const { return _isFlying && _isTargetOnScreen; }

protected:
    void Awake() override;
    void OnDisable() override;

private:
    void PopUp();
    void FlyToTarget();
    void Arrive();
    void Leave();
    Vector2 GetTargetPosition() const;
    void OnCameraTarget(const SetCameraTargetEvent& event);

    Needed<Tweens> _tweens;
    Needed<ObjectPools> _pools;
    Needed<WorldView> _view;
    Needed<EventManager> _events;

    Ref<UiImage> _image;
    Ref<SpriteRenderer> _spriteRenderer;
    Ref<UiText> _amountText;
    bool _isInUI = false; // flies on while time stands
    float _riseDistance = 2, _riseDuration = 1;
    float _interval = 0.5f; // between rise and flight
    float _textFadeDuration = 0.5f;
    float _speed = 2;
    float _flightDuration = 0; // however far it is; 0: by its speed
    float _leaveDuration = 0;  // shrinking where it arrived
    Ease _flightEase = Ease::InQuad;

    Vector2 _scale{1};
    FlyUIElementData _data;
    bool _isTargetOnScreen = false;
    bool _isFlying = false;
    Tween _movement, _textFade;
};
