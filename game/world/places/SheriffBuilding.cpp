#include "game/world/places/SheriffBuilding.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Random.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"

void SheriffBuilding::Awake()
{
    GetObject().Get<ManualInteractable>().used.AddListener<&SheriffBuilding::Speak>(this);
}

void SheriffBuilding::Speak()
{
    if (_lines.empty())
    {
        _lines = _config->worldSettings.sheriffInteractionIdentifiers;
        _random->Shuffle(_lines);
        if (!_lines.empty() && _lines.back() == _said) // never twice in a row
            std::swap(_lines.front(), _lines.back());
    }
    if (_lines.empty())
        return;
    _said = std::move(_lines.back());
    _lines.pop_back();
    _events->Ask(TrailhandInfoToastRequestEvent{.text = std::string(_texts->Get(_said))});
}
