// The ring around the cow that the lasso is meant for: it closes until the throw. It is whole and gold if she cannot
// escape, and broken if she may.
#pragma once

#include "engine/render/Line.hpp"
#include "game/actors/TargetReticle.hpp"

class LassoTargetReticle : public TargetReticle
{
public:
    static void Describe(Fields<LassoTargetReticle>& fields);

    void SetTargetAndShow(GameObject& target, bool isGuaranteedCatch);
    void SetProgress(float progress);

protected:
    void Awake() override;
    void Draw(const GameObject* target, float size) override;

private:
    Ref<Line> _ring;
    Colour _guaranteedCatchColour = Colour::FromHex(0xFCC740);
    SpriteName _doubtfulPattern; // of the ring round one that may escape
    float _progress = 0;
};
