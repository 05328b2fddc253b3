// Puts the bouncing arrows of the world up and takes them away again.
#pragma once

#include "engine/base/Owner.hpp"
#include "game/contracts/Guidance.hpp"

class Templates;

class ArrowHintService : public IArrowHintService, public Owner
{
public:
    Hold ShowArrow(GameObject& target, const ArrowHintSettings& settings) override;

private:
    Needed<Templates> _templates;
};
