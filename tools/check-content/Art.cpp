// Pictures and templates that the game finds by the names of ids.
#include "game/config/rows/ItemRows.hpp"
#include "tools/check-content/Topics.hpp"

#include "engine/platform/Files.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/creatures/CattleEntity.hpp"

namespace
{
// In the game a stand-in is shown for these.
void CheckDrawings(Content& content)
{
    for (const auto& file : std::filesystem::directory_iterator(content.GetFolder() / "art"))
    {
        if (file.path().extension() != ".svg")
            continue;
        Problems problems(file.path().string());
        const std::string svg = Files::Read(file.path()).content;
        if (svg.find("viewBox=") == std::string::npos)
            problems.Fail("states no view box");
        if (svg.find("</svg>") == std::string::npos)
            problems.Fail("ends too early");
        content.Take(std::move(problems));
    }
}

// An address is a file's name, or says which file it stands for.
void CheckAddresses(Content& content)
{
    const std::filesystem::path path = content.GetFolder() / "art/addresses.json";
    Problems problems(path.string());
    if (const auto addresses = JsonDocument::Parse(Files::Read(path).content, problems))
        for (const auto& [address, member] : addresses->GetRoot().GetMembers())
        {
            const JsonValue file = member.Is(JsonKind::Text) ? member : member.Find("file");
            if (!std::filesystem::exists(content.GetFolder() / "art" / file.GetText()))
                problems.Add(true, addresses->Locate(member).line, std::string(address), "this drawing is gone");
        }
    content.Take(std::move(problems));
}

// Pictures that the game finds by the names of ids.
void CheckPictures(Content& content)
{
    const Config& config = content.GetConfig();
    Problems missing("art/addresses.json");
    const auto need = [&](std::string address) {
        if (!content.GetSprites().Has(address))
            missing.Fail("there is no sprite \"" + address + "\"");
    };
    const auto icons = [&](const auto& members) {
        for (const auto& [id, name] : members)
            if (name != "None")
                need(std::string(name));
    };
    icons(MembersOf<ItemId>());
    icons(MembersOf<AbstractRewardId>());
    icons(MembersOf<Currency>());

    for (const ItemRow& item : config.items)
    {
        const std::string name(NameOf(item.itemId));
        if (item.itemSpecificType == ItemSpecificType::Hat)
            need(name + "_UI");
        if (item.itemSpecificType == ItemSpecificType::Jacket)
            need(name + "_Body_UI"), need(name + "_Arm_UI");
        if (item.itemSpecificType == ItemSpecificType::Boots)
            need(name + "_LegA_UI"), need(name + "_LegB_UI");
    }
    for (const CreatureRow& creature : config.creatures)
        if (creature.entityType == EntityType::Cattle)
            need(CattleEntity::GetCattleUIPrefabName(creature.nonPlayerEntityId));
    for (const HorseRow& horse : config.horses)
        need(std::string(NameOf(horse.horseId)) + "_UI");
    for (const PlayerTaskRow& task : config.playerTasks)
        if (task.itemIds.empty()) // else it shows the thing
            need("Task_" + std::string(NameOf(task.playerTaskAction)));
    content.Take(std::move(missing));
}

void CheckTemplates(Content& content)
{
    for (const auto& [id, name] : MembersOf<PopupId>())
        if (const std::string file = GetPopupTemplate(id); id != PopupId::None && !content.HasFile("templates", file))
        {
            Problems problems("templates/popups/" + file + ".json");
            problems.Fail("is missing: PopupId has a " + std::string(name));
            content.Take(std::move(problems));
        }
    for (const CreatureRow& creature : content.GetConfig().creatures)
    {
        const std::string name(NameOf(creature.nonPlayerEntityId));
        if (!content.HasFile("templates", name))
            content.Fail("nonPlayerEntitySettings", creature.id, "", "there is no template \"" + name + "\"");
    }
}
} // namespace

void CheckArt(Content& content)
{
    CheckDrawings(content);
    CheckAddresses(content);
    CheckPictures(content);
    CheckTemplates(content);
}
