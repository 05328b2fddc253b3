// An arrow that bounces beside what the player should touch next. Its parent is switched on and off by whoever teaches
// him; turned, it points another way. In a list, what it points at comes into view.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"

class UiArrowHint : public Component
{
public:
    static void Describe(Fields<UiArrowHint>& fields);

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    Needed<Tweens> _tweens;
    Ref<GameObject> _arrow;
    Tween _bounce, _fade;
    bool _isNew = false;
};
