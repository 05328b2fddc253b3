// The sheriff has a word for whoever asks. He says all he has to say before he repeats himself.
#pragma once

#include "engine/scene/GameObject.hpp"

class Config;
class EventManager;
class IRandom;
class Localization;

class SheriffBuilding : public Component
{
protected:
    void Awake() override;

private:
    void Speak();

    Needed<const Config> _config;
    Needed<const Localization> _texts;
    Needed<IRandom> _random;
    Needed<EventManager> _events;
    std::vector<std::string> _lines; // not said yet
    std::string _said;
};
