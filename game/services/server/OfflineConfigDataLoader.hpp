// Gets the built-in balance of the variant that was picked for this player. No composition binds it.
#pragma once

#include "game/services/server/NakamaDataLoader.hpp"
#include "game/services/server/OfflineVariantSelector.hpp"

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
