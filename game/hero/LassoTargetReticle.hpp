// The ring around the cow that the lasso is meant for: it closes until the throw, and is gold if she cannot escape.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/render/Line.hpp"

class LassoTargetReticle : public Component
{
public:
    static void Describe(Fields<LassoTargetReticle>& fields);
    void Construct(Tweens& tweens) { _tweens = &tweens; }

    void SetTargetAndShow(GameObject& target, bool isGuaranteedCatch);
    void SetProgress(float progress);
    void Hide(float delay);

protected:
    void Awake() override;
    void LateUpdate() override;

private:
    void Fade(float opacity, float delay);

    Tweens* _tweens = nullptr;
    Ref<Line> _ring;
    Ref<GameObject> _target;
    Colour _guaranteedCatchColour = Colour::FromHex(0xFCC740), _catchColour = Colour::FromHex(0xFFF5DC);
    Tween _fade;
    float _progress = 0;
    float _opacity = 0;
};
