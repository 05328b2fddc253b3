// An arrow that bounces beside what the player should touch next. Whoever teaches him shows it and takes it away
// again; turned, it points another way. In a list, what it points at comes into view.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class UiArrowHint : public Component
{
public:
    static void Describe(Fields<UiArrowHint>& fields);

    // In place of SetActive on its object: it fades in and out.
    void SetShown(bool isShown);

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    void FadeArrowTo(float alpha);

    Needed<Tweens> _tweens;
    Ref<GameObject> _arrow;
    Tween _bounce, _fade;
    bool _isLeaving = false;
    bool _isNew = false;
};
