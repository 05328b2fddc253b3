// Saves a player's record through the game's own code, buys for it, and is killed at it, again and again, every other
// time with a disk that is full now and then. Each start after that must find the last save that had finished, or a
// newer one, and the player must have all that he paid for, once.
//
//     save-stress 1000      so many kills; says how it went, and fails at the first loss
#include "engine/base/Log.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Text.hpp"
#include "engine/platform/ChildProgram.hpp"
#include "tests/support/StoreRun.hpp"
#include "tests/support/TemporaryFolder.hpp"

#include <csignal>
#include <cstdio>
#include <sys/resource.h>

namespace
{
// Files can grow no further than a part of the record, as on a full disk, or as far as they like.
void FillDisk(IRandom& random)
{
    rlimit limit{};
    ::getrlimit(RLIMIT_FSIZE, &limit);
    limit.rlim_cur = random.Chance(0.5f) ? static_cast<rlim_t>(random.Integer(0, 12000)) : limit.rlim_max;
    ::setrlimit(RLIMIT_FSIZE, &limit);
}

// Says the number of each save that has finished, until it is killed.
void Save(const std::filesystem::path& folder, bool hasFullDisk)
{
    std::signal(SIGXFSZ, SIG_IGN);
    Random random;
    StoreRun run(folder);
    if (!run.Start())
        return;
    run.Resume();
    SavedGame& game = run.game;
    for (;;)
    {
        if (hasFullDisk)
            FillDisk(random);
        if (random.Chance(0.2f))
            run.Buy();
        const std::int64_t number = ++game.Coins();
        if (random.Chance(0.5f))
            game.Record().SaveLocal();
        else if (game.Record().SaveLocalNow())
        {
            const std::string line = std::to_string(number) + "\n";
            if (::write(STDOUT_FILENO, line.data(), line.size()) < 0)
                return;
        }
        game.main.dispatcher.Run();
        game.main.calls.Run();
    }
}

// What was paid in the run that was killed is there after the next start, and the store knows it.
bool HasAllThatWasPaid(StoreRun& run)
{
    run.Resume();
    const std::int64_t paid = run.CountPaid(), given = run.GetGems() / StoreRun::GemsInAPack;
    if (paid == given && run.CountOpen() == 0)
        return true;
    std::printf("%lld packs were paid, %lld given, and %lld are still open.\n", static_cast<long long>(paid),
                static_cast<long long>(given), static_cast<long long>(run.CountOpen()));
    return false;
}

bool Kill(int times)
{
    const auto self = std::filesystem::read_symlink("/proc/self/exe");
    const TemporaryFolder folder;
    Random random;
    std::int64_t finished = 0, paid = 0, given = 0;
    for (int kill = 0; kill < times; ++kill)
    {
        ChildProgram saving(self, {"--save", folder.GetPath().string(), kill % 2 ? "full" : "free"});
        std::int64_t last = finished;
        const auto listen = [&] {
            const std::string line = saving.ReadLine();
            last = line.empty() ? last : std::stoll(line);
            return !line.empty();
        };
        for (auto lines = random.Integer(0, 8); lines > 0 && listen(); --lines)
            continue;
        std::this_thread::sleep_for(std::chrono::microseconds(random.Integer(0, 3000)));
        ::kill(saving.GetProcess(), SIGKILL);
        while (listen())
            continue;

        StoreRun run(folder.GetPath());
        SavedGame& game = run.game;
        if (!run.Start() || game.Coins() < last)
        {
            std::printf("Kill %d: save %lld had finished, and %lld was found.\n", kill, static_cast<long long>(last),
                        static_cast<long long>(game.scope ? game.Coins() : -1));
            return false;
        }
        if (!HasAllThatWasPaid(run))
            return false;
        finished = game.Coins();
        paid = run.CountPaid();
        given = run.GetGems() / StoreRun::GemsInAPack;
    }
    std::printf("%d kills, %lld saves, none lost. %lld packs paid, %lld given.\n", times,
                static_cast<long long>(finished), static_cast<long long>(paid), static_cast<long long>(given));
    return true;
}
} // namespace

int main(int count, char** arguments)
{
    const std::vector<std::string> words(arguments + 1, arguments + count);
    Log::SetLeastLevel(LogLevel::Error);
    if (words.size() == 3 && words[0] == "--save")
    {
        Log::SetSink([](LogLevel, std::string_view) {});
        Save(words[1], words[2] == "full");
        return 1;
    }
    const auto times = words.empty() ? 1000 : Text::ToInteger(words[0]);
    if (words.size() > 1 || !times || *times < 1)
    {
        std::printf(
            "save-stress [N]   kills the game at saving, N times or 1000, and looks whether anything is lost\n");
        return !words.empty() && (words[0] == "--help" || words[0] == "-h") ? 0 : 1;
    }
    return Kill(static_cast<int>(*times)) ? 0 : 1;
}
