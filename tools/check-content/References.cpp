// Every name in the tables has to be the name of something.
#include "tools/check-content/Topics.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"

#include <functional>
#include <unordered_map>

namespace
{
// Says whether there is something of that name.
struct Lookup
{
    std::function<bool(Content& content, const std::string& name)> exists;
    std::string_view home = {}; // the table or the folder that has it
};

Lookup Row(std::string_view table)
{
    const auto exists = [type = FindTableType(table)](Content& content, const std::string& name) {
        bool isFound = false;
        type->visit(content.GetConfig().GetTables(),
                    [&](const std::string& id, const void*) { isFound |= id == name; });
        return isFound;
    };
    return {exists, table};
}
template <class Enum>
bool Id(Content&, const std::string& name)
{
    const auto id = FromName<Enum>(name);
    return id && NameOf(*id) == name;
}
bool Text(Content& content, const std::string& key)
{
    return content.GetTexts().keys.contains(key);
}
bool Sprite(Content& content, const std::string& address)
{
    return content.GetSprites().Has(address);
}
bool Template(Content& content, const std::string& name)
{
    return content.HasFile("templates", name);
}
bool Scene(Content& content, const std::string& name)
{
    return content.HasFile("scenes", name);
}
bool ShotFeedback(Content& content, const std::string& name)
{
    return content.HasFile("feedback", "shot-" + name);
}
bool ColourCode(Content&, const std::string& text)
{
    return (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
           text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
}

// By the name of the field, which says the same in all tables.
const std::unordered_map<std::string_view, Lookup>& Lookups()
{
    static const std::unordered_map<std::string_view, Lookup> lookups = {
        {"playerTaskId", Row("playerTasks")},
        {"journeyMissionId", Row("journeyMissions")},
        {"dialogId", Row("dialogs")},
        {"dialogLinesIds", Row("dialogLines")},
        {"characterId", Row("characters")},
        {"upgrades", Row("upgradeableItemSettings")},
        {"lootSettings", Row("lootSettings")},
        {"WeightedLootPool", Row("weightedLootPools")},
        {"weightedLootPools", Row("weightedLootPools")},
        {"weightedCurrencyAmountPool", Row("weightedCurrencyAmountPools")},
        {"weightedAbstractRewardPools", Row("weightedAbstractRewardPools")},
        {"populationDataList", Row("entityPopulationData")},
        {"adOrCurrencyPopupSettingsId", Row("adOrCurrencyPopupSettings")},
        {"rewardChestId", Row("luckySpinnersSettings")},
        {"caveId", Row("predatorCaveSettings")},
        {"costId", Row("costs")},
        {"shopOfferId", Row("shopOffers")},
        {"connectedShopOfferId", Row("shopOffers")},

        {"gameAction", Row("gameActionsSettings")},
        {"gameActionId", Row("gameActionsSettings")},
        {"triggerGameActionId", Row("gameActionsSettings")},
        {"conditionGameActionId", Row("gameActionsSettings")},
        {"gameActionTriggers", Row("gameActionsSettings")},
        {"activateGameActionTriggers", Row("gameActionsSettings")},
        {"deactivateGameActionTriggers", Row("gameActionsSettings")},
        {"forceGameActionTriggers", Row("gameActionsSettings")},
        {"showDestroyItemsTrigger", Row("gameActionsSettings")},
        {"openTownGateTrigger", Row("gameActionsSettings")},

        // Filters of game actions
        {"itemIds", {Id<ItemId>}},
        {"nonPlayerEntityIds", {Id<NonPlayerEntityId>}},
        {"entityTypeId", {Id<EntityType>}},
        {"gameActionTriggerId", {Id<GameActionTriggerId>}},
        {"buildingIds", {Id<BuildingId>}},
        {"abstractRewardId", {Id<AbstractRewardId>}},
        {"purchaseId", {Id<PurchaseId>}},
        {"skillId", {Id<SkillId>}},
        {"skillPopupTabId", {Id<SkillsPopupTab>}},
        {"chestTypeId", {Id<ChestType>}},
        {"currencyId", {Id<Currency>}},
        {"itemType", {Id<ItemType>}},

        {"dailyTaskNotificationTitle", {Text, "texts"}},
        {"dailyTaskNotificationBody", {Text, "texts"}},

        {"prefab", {Template, "templates"}},
        {"prefabName", {Template, "templates"}},
        {"visualsPrefab", {Template, "templates"}},
        {"levelName", {Scene, "scenes"}},
        {"scenePool", {Scene, "scenes"}},

        {"customVfxName", {ShotFeedback, "feedback"}},

        {"levelSprite", {Sprite, "art"}},
        {"vendorSprite", {Sprite, "art"}},
        {"upgradeSprite", {Sprite, "art"}},
        {"keyArt", {Sprite, "art"}},
        {"keyart", {Sprite, "art"}},
        {"shortcutKeyArt", {Sprite, "art"}},

        {"titleColor", {ColourCode}},
        {"titleShadowColor", {ColourCode}},
        {"subtitleColor", {ColourCode}},
        {"timerBackgroundColor", {ColourCode}},
        {"timerTextColor", {ColourCode}},
        {"shortcutColor", {ColourCode}},
    };
    return lookups;
}

const Lookup* FindLookup(std::string_view field)
{
    static const Lookup text{Text, "texts"};
    if (field.ends_with("Identifier") || field.ends_with("Identifiers"))
        return &text;
    if (field.starts_with("unlock") && field.ends_with("Trigger"))
        field = "gameAction";
    const auto found = Lookups().find(field);
    return found == Lookups().end() ? nullptr : &found->second;
}

// These are only ever reached by their names.
constexpr std::string_view Named[] = {"playerTasks",
                                      "dialogLines",
                                      "characters",
                                      "upgradeableItemSettings",
                                      "lootSettings",
                                      "weightedLootPools",
                                      "costs",
                                      "weightedCurrencyAmountPools",
                                      "gameActionsSettings",
                                      "weightedAbstractRewardPools",
                                      "entityPopulationData",
                                      "adOrCurrencyPopupSettings"};

class Walk
{
public:
    explicit Walk(Content& content) : _content(content) {}

    void Run()
    {
        for (const TableType& type : GetTableTypes())
            type.visit(_content.GetConfig().GetTables(), [&](const std::string& id, const void* row) {
                Visit({type.key, id}, {}, *type.row, const_cast<void*>(row));
            });
        for (const std::string_view table : Named)
            FindTableType(table)->visit(_content.GetConfig().GetTables(), [&](const std::string& id, const void*) {
                if (!_named.contains({table, id}))
                    _content.Fail(table, id, {}, "nothing names it");
            });
    }

private:
    struct Place
    {
        std::string_view table;
        const std::string& row;
        std::string_view field = {}; // of the row, whatever lies deeper
    };

    void Visit(const Place& place, std::string_view key, const ValueType& type, void* value)
    {
        if (type.kind == ValueKind::Text)
            CheckName(place, key, *static_cast<const std::string*>(value));
        else if (type.kind == ValueKind::Enum)
            CheckId(place, key, type.As<EnumType>(), value);
        else
            VisitParts(type, value, {}, [&](std::string_view part, const ValueType& partType, void* partValue) {
                Visit({place.table, place.row, place.field.empty() ? part : place.field},
                      type.kind == ValueKind::List ? key : part, partType, partValue);
            });
    }
    void CheckName(const Place& place, std::string_view key, const std::string& name)
    {
        const Lookup* const lookup = name.empty() ? nullptr : FindLookup(key);
        if (!lookup)
            return;
        if (!lookup->exists(_content, name))
            _content.Fail(
                place.table, place.row, place.field,
                Log::Format("there is no \"{}\"{}{}", name, lookup->home.empty() ? "" : " in ", lookup->home));
        _named.emplace(lookup->home, name);
    }
    void CheckId(const Place& place, std::string_view key, const EnumType& ids, const void* value)
    {
        const std::int64_t number = LoadInteger(value, ids.size, ids.isSigned);
        if (number != 0 && ids.names().NameOf(number).empty())
            _content.Fail(place.table, place.row, place.field,
                          Log::Format("{}: {} is the number of nothing", key, number));
    }

    Content& _content;
    std::set<std::pair<std::string_view, std::string>> _named;
};
} // namespace

void CheckReferences(Content& content)
{
    Walk(content).Run();
}
