// Templates, scenes and settings: read as the game does, every one of them.
#include "tools/check-content/LevelSceneValidator.hpp"
#include "tools/check-content/Topics.hpp"

#include "engine/app/EngineTypes.hpp"
#include "engine/assets/SettingsAssets.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/behaviour/Behaviours.hpp"
#include "engine/input/InputActions.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/Links.hpp"
#include "engine/scene/Layers.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/video/Videos.hpp"
#include "game/app/GameTypes.hpp"
#include "game/config/RowName.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupParts.hpp"
#include "game/debug/DebugTypes.hpp"
#include "game/levels/LevelLoadingService.hpp"
#include "game/levels/LevelWorldMapTrailhandPosition.hpp"
#include "game/levels/WorldMapPoints.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/meta/guidance/TargetLocationMarker.hpp"
#include "game/screens/WelcomeBackPopup.hpp"
#include "game/screens/places/WorldMapPopup.hpp"
#include "game/services/analytics/AnalyticsModuleSettings.hpp"
#include "game/world/buildings/UpgradeableBuilding.hpp"
#include "game/world/zones/PopupPlace.hpp"
#include "game/world/zones/TrailhandZones.hpp"

namespace
{
// A settings file that is no asset.
template <class Read>
auto ReadFile(Content& content, const std::string& name, Read read)
{
    const std::filesystem::path path = content.GetFolder() / name;
    const FileRead file = Files::Read(path);
    Problems problems(path.string());
    if (!file.IsFound())
        problems.Fail("cannot be read");
    auto value = read(std::string_view(file.content), problems);
    content.Take(std::move(problems));
    return value;
}

// What buttons and places tell the popups that they open is known once the popups are.
template <class Opener>
void CheckPayload(Content& content, Templates& templates, const Prototype::Part& part, const std::string& place)
{
    const auto* const opener = part.componentClass->As<Opener>(*part.values);
    if (!opener)
        return;
    Problems problems(place);
    opener->ReadPayload(templates, problems);
    content.Take(std::move(problems));
}
void CheckPayloads(Content& content, Templates& templates, const Prototype& prototype, const std::string& file)
{
    for (const Prototype::Node& node : prototype.GetNodes())
        for (const Prototype::Part& part : node.parts)
        {
            CheckPayload<OpenPopupButton>(content, templates, part, file + ", " + node.name);
            CheckPayload<PopupPlace>(content, templates, part, file + ", " + node.name);
        }
}

// What the balance counts on: it has to stand in some level.
struct InLevels
{
    std::set<std::string> markers; // to which missions lead
    std::set<GameActionTriggerId> areas;
    std::set<BuildingId> buildings;
    std::set<NonPlayerEntityId> creatures; // beside those that herds are made of

    void Add(const Prototype& scene)
    {
        for (const auto& marker : FindAll<TargetLocationMarker>(scene))
            for (const std::string& place : marker.component->GetPlaces())
                markers.insert(place);
        for (const auto& area : FindAll<GameActionTrigger>(scene))
            areas.insert(area.component->GetId());
        for (const auto& building : FindAll<UpgradeableBuilding>(scene))
            buildings.insert(building.component->GetBuildingId());
        for (const auto& group : FindAll<GroupSpawner>(scene))
            for (const GroupSpawnerItem& item : group.component->GetItems())
                creatures.insert(item.nonPlayerEntityId);
    }
};
void CheckLevels(Content& content, InLevels there)
{
    for (const BuildingRow& building : content.GetConfig().buildings)
        if (!there.buildings.contains(building.buildingId))
            content.Fail("buildingSettings", building.id, "", "stands in no scene");
    for (const PopulationRow& herd : content.GetConfig().GetTables().populations)
        there.creatures.insert(herd.nonPlayerEntityId);
    for (const CreatureRow& creature : content.GetConfig().creatures)
        if (!there.creatures.contains(creature.nonPlayerEntityId))
            content.Fail("nonPlayerEntitySettings", creature.id, "", "nobody meets it: entityPopulationData has none");
    for (const PlayerTaskRow& task : content.GetConfig().playerTasks)
        if (!task.targetLocationMarkerId.empty() && !there.markers.contains(task.targetLocationMarkerId))
            content.Fail("playerTasks", task.id, "targetLocationMarkerId", "no scene has a marker of that name");
    for (const GameActionRow& action : content.GetConfig().gameActions)
        if (const auto id = FromName<GameActionTriggerId>(action.gameActionTriggerId); id && !there.areas.contains(*id))
            content.Fail("gameActionsSettings", action.id, "gameActionTriggerId", "no scene has such an area");
}

// What is wrong with them one by one was told already.
void ValidateScenes(Content& content, Templates& templates, bool arePopupsWhole)
{
    InLevels there;
    for (const auto& entry : std::filesystem::directory_iterator(content.GetFolder() / "scenes"))
    {
        Problems told;
        const auto scene = templates.Read(entry.path(), told);
        const std::string file = entry.path().lexically_relative(content.GetFolder()).string();
        content.Take(ValidateLevelScene(*scene, file));
        if (arePopupsWhole)
            CheckPayloads(content, templates, *scene, file);
        there.Add(*scene);
    }
    CheckLevels(content, std::move(there));
}

void CheckPopups(Content& content, Templates& templates)
{
    for (const auto& [id, name] : MembersOf<PopupId>())
        if (const std::string file = GetPopupTemplate(id); templates.Has(file))
        {
            const auto& parts = templates.Get(file).GetNodes().front().parts;
            Problems problems("templates/popups/" + file + ".json");
            if (std::ranges::none_of(parts, [](const Prototype::Part& part) {
                    return part.componentClass->As<BasePopup>(*part.values) != nullptr;
                }))
                problems.Fail("lacks a PlainPopup, or a popup of its own class");
            content.Take(std::move(problems));
        }
}

// Points of the levels that the map of the world does not know would hide the hero on it.
void CheckMapPoints(Content& content, Templates& templates)
{
    std::vector<std::string> known;
    for (const Prototype::Node& node : templates.Get(GetPopupTemplate(PopupId::WorldMap)).GetNodes())
        for (const Prototype::Part& part : node.parts)
            if (part.componentClass->As<WorldMapTrailhandPosition>(*part.values))
                known.push_back(node.name);
    for (const auto& entry : std::filesystem::directory_iterator(content.GetFolder() / "scenes"))
    {
        Problems problems(entry.path().lexically_relative(content.GetFolder()).string());
        Problems told;
        const auto scene = templates.Read(entry.path(), told);
        for (const Prototype::Node& node : scene->GetNodes())
            for (const Prototype::Part& part : node.parts)
                if (part.componentClass->As<LevelWorldMapTrailhandPosition>(*part.values) &&
                    std::ranges::none_of(known,
                                         [&](const std::string& name) { return IsSameMapPoint(name, node.name); }))
                    problems.Fail("the map of the world does not know the point \"" + node.name + "\"");
        content.Take(std::move(problems));
    }
}

// What the levels have to put somewhere.
void CheckPlaces(Content& content, const NamedRows& named)
{
    for (const std::string_view table : {"entitySpawnersSettings", "chests", "itemSources", "shortcutGateSettings",
                                         "predatorCaveSettings", "mountainsBonfireSettings", "snakeOilSellerSettings"})
        FindTableType(table)->visit(content.GetConfig().GetTables(), [&](const std::string& id, const void*) {
            if (!named.rows.contains({table, id}))
                content.Fail(table, id, "", "no scene has a place for it");
        });
}

void CheckMultiplierColours(Content& content, SettingsAssets& settings)
{
    const auto& values = content.GetConfig().welcomeBackSettings.multiplierMinigameSegmentValues;
    const std::size_t colours = settings.Get<WelcomeBackMultiplierBarSettings>().segments.size();
    if (std::set(values.begin(), values.end()).size() > colours)
        content.Fail("settings", "main", "multiplierMinigameSegmentValues",
                     "has more numbers than settings/welcome-back.json has colours");
}

void CheckLevelScenes(Content& content, SettingsAssets& settings)
{
    Problems problems("settings/levels.json");
    for (const auto& [biome, levels] : settings.Get<LevelSceneSettings>().levels)
        for (const auto& [type, scene] : levels)
            if (!content.HasFile("scenes", scene))
                problems.Fail("there is no scene \"" + scene + "\"");
    content.Take(std::move(problems));
}

// Only who publishes the game has these.
void RemindOfKeys(Content& content, SettingsAssets& settings)
{
    for (const std::string& fault : settings.Get<AnalyticsModuleSettings>().GetMissing())
        content.Remind("settings/analytics.json: " + fault);
}

void AddAllTypes(ComponentTypes& types, ClassRegistry& classes)
{
    AddEngineTypes(types, classes);
    AddGameTypes(types, classes);
    AddDebugTypes(types, classes);
}

void CheckKeys(Content& content)
{
    ReadFile(content, "settings/input-actions.json", [](std::string_view text, Problems& problems) {
        const Input input;
        InputActions actions(input);
        actions.Read(text, problems);
        return problems.HasErrors();
    });
}

void CheckSettings(Content& content, SettingsAssets& settings)
{
    content.Take(settings.Check());
    CheckMultiplierColours(content, settings);
    CheckLevelScenes(content, settings);
    RemindOfKeys(content, settings);
}

void CheckScenes(Content& content, World& world, Templates& templates, const Clocks& clocks)
{
    Problems faults = templates.Check();
    const bool areTemplatesWhole = !faults.HasErrors();
    content.Take(std::move(faults));

    DelayedCalls calls(clocks);
    Scope scope;
    content.Take(Scenes(content.GetFolder() / "scenes", world, templates, calls, scope).Check());
    ValidateScenes(content, templates, areTemplatesWhole);
    if (!areTemplatesWhole)
        return;
    CheckPopups(content, templates);
    CheckMapPoints(content, templates);
}
} // namespace

void CheckObjects(Content& content)
{
    const Layers layers = ReadFile(content, "settings/layers.json", Layers::Read);
    CheckKeys(content);
    ComponentTypes types;
    ClassRegistry classes;
    AddAllTypes(types, classes);
    FieldContext context(classes);
    context.Set(layers);
    context.Set(content.GetTexts());
    context.Set(content.GetSprites());
    context.Set(content.GetConfig());
    NamedRows named;
    context.Set(named);
    const Links links(content.GetFolder() / "pages");
    context.Set(links);
    SettingsAssets settings(content.GetFolder() / "settings", context);
    context.Set(settings);
    CheckSettings(content, settings);

    const Behaviours behaviours(content.GetFolder() / "behaviours", context);
    context.Set(behaviours);
    Problems figureFaults("art/figures.json");
    const FigureShapes figures(content.GetFolder() / "art/figures.json", figureFaults, context);
    context.Set(figures);
    content.Take(std::move(figureFaults));
    AnimationSets animations(content.GetFolder() / "animations", context);
    context.Set<const AnimationSets>(animations);
    content.Take(animations.Check());
    context.Set(content.GetAnimations());
    Audio audio(content.GetFolder(), nullptr);
    context.Set<const Audio>(audio);
    const SystemTime time;
    const Clocks clocks(time);
    const Music music(audio, clocks);
    context.Set<const Music>(music);
    const Videos videos(content.GetFolder());
    context.Set(videos);
    FieldContext withTemplates = context;
    Feedbacks feedbacks(content.GetFolder() / "feedback", withTemplates);
    context.Set<const Feedbacks>(feedbacks);

    World world(types);
    Templates templates(content.GetFolder() / "templates", world, types, context);
    withTemplates.Set<const Templates>(templates);
    content.Take(feedbacks.Check());
    content.Take(behaviours.Check());
    CheckScenes(content, world, templates, clocks);
    CheckPlaces(content, named);
}
