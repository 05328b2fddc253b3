// The game server's place for the record, in memory: it can be away, and its answers can be held back.
#pragma once

#include "game/playerdata/save/IRemoteStorage.hpp"

#include <map>

class TestStorage : public IRemoteStorage
{
public:
    Promise<std::optional<std::string>> Read(std::string path) override
    {
        ++reads;
        if (isAway)
            return Promise<std::optional<std::string>>::Rejected("the server is away");
        const auto found = texts.find(path);
        return Promise<std::optional<std::string>>::Resolved(found == texts.end() ? std::nullopt
                                                                                  : std::optional(found->second));
    }
    Promise<> Write(std::string path, std::string text) override
    {
        ++writes;
        if (isAway)
            return Promise<>::Rejected("the server is away");
        texts[std::move(path)] = std::move(text);
        return isSlow ? pending.emplace_back() : Promise<>::Resolved();
    }

    std::map<std::string, std::string> texts;
    bool isAway = false;
    bool isSlow = false; // writes are answered by whoever holds `pending`
    std::vector<Promise<>> pending;
    int reads = 0;
    int writes = 0;
};
