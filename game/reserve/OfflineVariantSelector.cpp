#include "game/reserve/OfflineVariantSelector.hpp"

#include "engine/base/Json.hpp"

namespace
{
constexpr const char* ChosenKey = "TModules.GameConfiguration.ConfigData_Variant";

struct VariantList
{
    std::vector<BalanceVariant> variants;

    static void Describe(Fields<VariantList>& fields) { fields.Add<&VariantList::variants>("Variants"); }
};
} // namespace

void BalanceVariant::Describe(Fields<BalanceVariant>& fields)
{
    fields.Add<&BalanceVariant::name>("variant", NotEmpty());
    fields.Add<&BalanceVariant::weight>("weight", AtLeast(0));
}

std::vector<BalanceVariant> OfflineVariantSelector::Read(const std::filesystem::path& file, Problems& problems)
{
    VariantList list;
    const FileRead read = Files::Read(file);
    if (read.IsFound())
        FromJson(read.content, list, problems);
    else
        problems.Fail("there is no list of variants in " + file.string());
    return std::move(list.variants);
}

std::string OfflineVariantSelector::Select()
{
    if (_preferences->Has(ChosenKey))
        return _preferences->GetText(ChosenKey);
    float total = 0;
    for (const BalanceVariant& variant : _variants)
        total += variant.weight;
    const float drawn = _random->Number(0, total);
    float sum = 0;
    for (const BalanceVariant& variant : _variants)
    {
        sum += variant.weight;
        if (sum <= drawn)
            continue;
        _preferences->SetText(ChosenKey, variant.name);
        (void)_preferences->Flush();
        return variant.name;
    }
    return {};
}

std::vector<std::string> OfflineVariantSelector::GetAllVariants() const
{
    std::vector<std::string> names;
    for (const BalanceVariant& variant : _variants)
        names.push_back(variant.name);
    return names;
}
