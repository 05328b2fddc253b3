// Picks one of several built-in balances by chance, once for each player: a test between variants that needs no server.
// No composition binds it.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/platform/Preferences.hpp"

class Problems;

struct BalanceVariant
{
    std::string name;
    float weight = 0;

    static void Describe(Fields<BalanceVariant>& fields);
};

class OfflineVariantSelector
{
public:
    // { "Variants": [ { "variant": "Generous", "weight": 1 } ] }
    static std::vector<BalanceVariant> Read(const std::filesystem::path& file, Problems& problems);

    explicit OfflineVariantSelector(std::vector<BalanceVariant> variants) : _variants(std::move(variants)) {}

    // The same one for ever once it is chosen. Empty, and nothing is kept, if there is none to choose.
    std::string Select();
    std::vector<std::string> GetAllVariants() const;

private:
    const std::vector<BalanceVariant> _variants;
    Needed<Preferences> _preferences;
    Needed<IRandom> _random;
};
