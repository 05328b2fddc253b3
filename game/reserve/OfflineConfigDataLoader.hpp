// Gets the built-in balance of the variant that was picked for this player.
#pragma once

#include "game/reserve/OfflineVariantSelector.hpp"
#include "game/services/server/NakamaDataLoader.hpp"

class OfflineConfigDataLoader
{
public:
    // Below the folder is one for each variant, with its tables.
    explicit OfflineConfigDataLoader(std::filesystem::path folder) : _folder(std::move(folder)) {}

    Failure Load(const NakamaDataLoader::Accept& accept);
    Failure LoadVariant(const std::string& name, const NakamaDataLoader::Accept& accept);

private:
    const std::filesystem::path _folder;
    Needed<OfflineVariantSelector> _selector;
    Needed<GameConfigurationTracker> _tracker;
};
