// Gets the balance at the start, after telling the server what it chooses the variant by.
#pragma once

#include "game/config/IConfigService.hpp"
#include "game/services/server/NakamaDataLoader.hpp"
#include "game/services/server/NakamaUserPropertiesService.hpp"

// What this needs of the player's record.
class IStartVersion
{
public:
    virtual ~IStartVersion() = default;
    // The version code that the player began with.
    virtual int GetStartVersionCode() const = 0;
};

class NakamaConfigService : public IConfigService, public Owner
{
public:
    const Config& GetConfig() const override;
    // Who asks again while it is on its way waits for the same.
    Promise<> Initialize() override;

private:
    Promise<> Load();
    Promise<bool> Tell(Promise<> told);
    Failure Use(const std::string& document, const std::string& variant);

    Needed<NakamaDataLoader> _loader;
    Needed<NakamaUserPropertiesService> _properties;
    Needed<const IStartVersion> _record;
    std::optional<Promise<>> _loading;
    std::unique_ptr<const Config> _config;
};
