// Switches on and off that the hero gathers by himself, and shows whether he does.
#pragma once

#include "engine/scene/GameObject.hpp"

class Button;
class TrailhandService;

class AutoLootUI : public Component
{
public:
    static void Describe(Fields<AutoLootUI>& fields);

protected:
    void Awake() override;

private:
    Needed<TrailhandService> _trailhand;
    Ref<Button> _button;
    Ref<GameObject> _glow; // while he does
};
