// The engine as tests start it: with the game's content, but neither a window nor sound, and on a clock moved by hand.
#pragma once

#include "engine/app/Engine.hpp"
#include "tests/support/TemporaryFolder.hpp"

inline EngineSettings MakeTestEngine(const TemporaryFolder& data, const TimeSource& time)
{
    EngineSettings settings;
    settings.product = {"Test", "1.0.0"};
    settings.content = SOURCE_FOLDER "/content";
    settings.data = data.GetPath();
    settings.display.isHidden = true;
    settings.display.waitsForScreen = false;
    settings.time = &time;
    settings.seed = 7;
    settings.isSilent = true;
    return settings;
}
