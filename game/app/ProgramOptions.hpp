// What the game's programs are told on their command lines.
#pragma once

#include "engine/app/Engine.hpp"
#include "engine/base/DateTime.hpp"
#include "game/app/GameScopes.hpp"

#include <optional>

struct ProgramOptions
{
    EngineSettings engine;
    GameOptions game;
    std::optional<DateTime> utc;
    bool wantsHelp = false;
    bool wantsVersion = false;

    // For --help; `play` reads it here before there is a program.
    static constexpr const char* Text =
        "  --data DIR      keeps saves, preferences and all else there\n"
        "  --server URL    http://KEY@HOST:PORT of a game server; without, one is started\n"
        "  --scene NAME    begins in that scene\n"
        "  --seed N        the same chance each time\n"
        "  --size WxH      of the window: 1600x720 is a long phone, 1024x768 a tablet\n"
        "  --safe-area L,B,R,T  pixels that a cut-out, round corners and bars take at the left, bottom, right, top;\n"
        "                  pictures show them\n"
        "  --phone Q=A     answers question Q in place of a phone: Notifications=Ask, Review=Never, Campaign=Yes:2.5;\n"
        "                  content/settings/phone.json has more of them\n"
        "  --content DIR   the game's content\n"
        "  --version       says which one this is\n"
        "  --help          says this\n";

    // Throws std::invalid_argument, with words for the player, if something is not understood: an option that it does
    // not know, too. Words that are no options it leaves in `others`.
    static ProgramOptions Read(int count, char** arguments, std::vector<std::string>& others);
};
