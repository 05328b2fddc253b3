// Settings for the networks behind the adverts. Only a phone's build, which has their adapters, reads them.
#pragma once

#include "engine/base/Fields.hpp"

struct AdapterSettings
{
    bool isAdapterPresent = false;

    virtual ~AdapterSettings() = default;
    virtual std::vector<std::string> Validate() const { return {}; }
    static void Describe(Fields<AdapterSettings>& fields);
};

struct AdMobSettings : AdapterSettings
{
    std::string iosAppId;
    std::string androidAppId;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<AdMobSettings>& fields);
};

struct VungleSettings : AdapterSettings
{
    bool removeStatusBar = true;

    static void Describe(Fields<VungleSettings>& fields);
};

struct MintegralSettings : AdapterSettings
{
    bool useNonChinaTraffic = true;
    bool useChinaTraffic = false;

    static void Describe(Fields<MintegralSettings>& fields);
};
