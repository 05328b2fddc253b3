// gameserver --port N --data DIR --key KEY [--balance DIR]
#include "server/GameServer.hpp"

#include "engine/base/Text.hpp"

#include <csignal>
#include <cstdio>
#include <iostream>

namespace
{
constexpr const char* Usage =
    "gameserver --port N --data DIR --key KEY [--balance DIR]\n"
    "Listens on this machine only; port 0 is any free one. Its first line says its address.\n"
    "DIR keeps the accounts. KEY is what clients show to log in; with - it is read from the input,\n"
    "since everybody on this machine can see the arguments of a program.\n";

// False if something needed is missing or nobody knows it.
bool ReadArguments(int count, char** arguments, GameServerSettings& settings)
{
    std::map<std::string, std::string> given{{"--port", "7350"}, {"--balance", "content/config"}};
    for (int i = 1; i + 1 < count; i += 2)
        given[arguments[i]] = arguments[i + 1];
    settings.port = static_cast<int>(Text::ToInteger(given["--port"]).value_or(-1));
    settings.data = given["--data"];
    settings.balance = given["--balance"];
    settings.key = given["--key"];
    if (settings.key == "-")
        std::getline(std::cin, settings.key);
    return count % 2 == 1 && given.size() == 4 && settings.port >= 0 && settings.port <= 65535 &&
           !settings.data.empty() && !settings.key.empty();
}
} // namespace

int main(int count, char** arguments)
{
    GameServerSettings settings;
    if (!ReadArguments(count, arguments, settings))
    {
        std::fputs(Usage, stderr);
        return 2;
    }
    // Held back before any thread starts, so that all of them leave the signals to sigwait.
    sigset_t end;
    sigemptyset(&end);
    sigaddset(&end, SIGINT);
    sigaddset(&end, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &end, nullptr);
    std::signal(SIGPIPE, SIG_IGN);
    try
    {
        const GameServer server(std::move(settings));
        std::printf("http://127.0.0.1:%d\n", server.GetPort());
        std::fflush(stdout);
        int signal = 0;
        sigwait(&end, &signal);
        return 0;
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
