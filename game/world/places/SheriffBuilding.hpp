// The sheriff has a word for whoever asks. He says all he has to say before he repeats himself.
#pragma once

#include "engine/scene/GameObject.hpp"

class EventManager;
class IConfigService;
class IRandom;
class Localization;

class SheriffBuilding : public Component
{
public:
    static void Describe(Fields<SheriffBuilding>&) {}
    static void Enter(ComponentTypes& types);
    void Construct(IConfigService& config, const Localization& texts, IRandom& random, EventManager& events);

protected:
    void Awake() override;

private:
    void Speak();

    IConfigService* _config = nullptr;
    const Localization* _texts = nullptr;
    IRandom* _random = nullptr;
    EventManager* _events = nullptr;
    std::vector<std::string> _lines; // not said yet
};
