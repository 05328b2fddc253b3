// rows TABLE [ID]     the rows of a balance table, or one of them, with all its fields
// rows --progress     what a player has after each hour of play, by the rows themselves
// rows --missions     when each mission is done, how many minutes it takes, and what takes the longest
// Options: --content DIR
#include "tools/check-content/Content.hpp"
#include "tools/rows/Playthrough.hpp"

#include "engine/base/Json.hpp"

#include <cstdio>
#include <iostream>

namespace
{
int PrintRows(const Config& config, const std::string& key, const std::string& wanted)
{
    const TableType* const table = FindTableType(key);
    if (!table)
    {
        std::cerr << "There is no table \"" << key << "\". There are:";
        for (const TableType& type : GetTableTypes())
            std::cerr << " " << type.key;
        std::cerr << "\n";
        return 1;
    }
    bool isFound = false;
    table->visit(config.GetTables(), [&](const std::string& id, const void* row) {
        if (!wanted.empty() && id != wanted)
            return;
        std::cout << ToJson(*table->row, row, Dialect::Balance, Layout::Indented, {}) << "\n";
        isFound = true;
    });
    if (!isFound)
        std::cerr << "There is no row \"" << wanted << "\" in " << key << ".\n";
    return isFound ? 0 : 1;
}

int PrintEnd(const Playthrough& play)
{
    if (play.GetReason().empty())
        return 0;
    std::cout << "Stuck at " << (play.GetStuckAt() ? play.GetStuckAt()->id : "the start") << ": " << play.GetReason()
              << "\n";
    return 1;
}

int PrintProgress(const Config& config)
{
    const Playthrough play(config);
    std::printf("%4s  %-26s %5s %9s %9s %6s %5s %5s %6s %6s %5s  %s\n", "hour", "missions reach", "level", "coins/min",
                "ranch/day", "roping", "pulls", "rope", "damage", "health", "gear", "hardest foe");
    int number = 0;
    for (const Playthrough::Hour& hour : play.GetHours())
    {
        std::printf("%4d  %-26s %5d %9.0f %9.0f %4.0f %% %5.1f %5.0f %6.0f %6.0f %5d  %s (%.0f %% of the health)\n",
                    ++number, hour.mission.c_str(), hour.level, hour.coinsByHand, hour.coinsByRanch,
                    hour.ropingShare * 100, hour.drag, hour.rope, hour.damage, hour.health, hour.gearScore,
                    hour.foe.c_str(), hour.foeDamage * 100);
        std::printf("      has %s\n", hour.belongings.c_str());
        for (const std::string& news : hour.news)
            std::printf("%s%s%s", &news == &hour.news.front() ? "      " : ", ", news.c_str(),
                        &news == &hour.news.back() ? "\n" : "");
    }
    return PrintEnd(play);
}

int PrintMissions(const Config& config)
{
    const Playthrough play(config);
    double before = 0;
    for (const Playthrough::Mission& mission : play.GetMissions())
    {
        std::printf("%7.1f min  %6.1f  level %-3d %-26s", mission.finished / 60, (mission.finished - before) / 60,
                    mission.level, mission.row->id.c_str());
        for (const auto& [what, seconds] :
             std::span(mission.spent).first(std::min<std::size_t>(3, mission.spent.size())))
            std::printf("  %s %.1f", what.data(), seconds / 60);
        std::printf("\n");
        before = mission.finished;
    }
    return PrintEnd(play);
}
} // namespace

int main(int count, char** arguments)
{
    std::vector<std::string> words(arguments + 1, arguments + count);
    std::string folder = "content";
    if (const auto option = std::ranges::find(words, "--content"); words.end() - option > 1)
    {
        folder = option[1];
        words.erase(option, option + 2);
    }
    if (words.empty())
    {
        std::cerr << "rows TABLE [ID] | --progress | --missions   [--content DIR]\n";
        return 1;
    }
    const Content content(folder);
    if (words[0] == "--progress")
        return PrintProgress(content.GetConfig());
    if (words[0] == "--missions")
        return PrintMissions(content.GetConfig());
    return PrintRows(content.GetConfig(), words[0], words.size() > 1 ? words[1] : "");
}
