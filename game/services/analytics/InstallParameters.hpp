// Which campaign brought the player here, and which was the latest to bring him back. It goes out with every event.
#pragma once

#include "engine/platform/phone/EventData.hpp"
#include "engine/platform/phone/IAttributionProvider.hpp"

template <class Record>
class Fields;

struct InstallParameters
{
    static constexpr const char* Key = "Analytics_InstallParameters";

    struct FromAdjust
    {
        std::string adid, network, adgroup, campaign, creative, clickLabel, trackerName, trackerToken;
        std::string costType, costCurrency;
        double costAmount = 0;
        std::string suffix;
        bool haveCost = false;

        FromAdjust() = default;
        explicit FromAdjust(const char* whichOne) : suffix(whichOne) {}
        void Take(const Attribution& attribution);
        void Populate(EventData& properties) const;
        static void Describe(Fields<FromAdjust>& fields);
    };

    // What an earlier version's campaign service had told.
    struct ConversionData
    {
        static constexpr const char* Key = "Analytics_Conversion_Data";
        std::vector<std::string> keys, values;
        bool exists = false;

        static void Describe(Fields<ConversionData>& fields);
    };

    std::string playerPrefsKey = Key;
    FromAdjust first{"init"};
    FromAdjust latest{"act"};
    ConversionData conversion;
    bool haveBeenReceived = false;

    bool IsValid() const { return true; }
    void Update(const Attribution& attribution);
    void Populate(EventData& properties) const;
    static void Describe(Fields<InstallParameters>& fields);
};
