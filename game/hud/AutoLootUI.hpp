// Switches on and off that the hero gathers by himself, and shows whether he does.
#pragma once

#include "engine/scene/GameObject.hpp"

class Button;
class TrailhandService;

class AutoLootUI : public Component
{
public:
    static void Describe(Fields<AutoLootUI>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(TrailhandService& trailhand) { _trailhand = &trailhand; }

protected:
    void Awake() override;

private:
    TrailhandService* _trailhand = nullptr;
    Ref<Button> _button;
    Ref<GameObject> _glow; // while he does
};
