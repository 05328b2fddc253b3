#pragma once

#include "game/levels/LevelLoadingService.hpp"

// Throws, with the reason, if it cannot begin: another level is being loaded.
inline void LoadLevelNow(LevelLoadingService& levels, LevelRequest request)
{
    const Promise<> loaded = levels.LoadLevel(std::move(request));
    loaded.IgnoreErrors();
    if (loaded.IsRejected())
        throw std::runtime_error(ErrorText(loaded.GetError()));
}
