// Templates, scenes and settings: read as the game does, every one of them.
#include "tools/check-content/Topics.hpp"

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/physics/PhysicsTypes.hpp"
#include "engine/platform/Files.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/scene/Layers.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/ui/UiTypes.hpp"
#include "game/app/GameTypes.hpp"

void CheckObjects(Content& content)
{
    ComponentTypes types;
    ClassRegistry classes;
    AddPhysicsTypes(types);
    AddRenderTypes(types);
    AddUiTypes(types);
    AddGameTypes(types, classes);

    FieldContext context(classes);
    Problems problems("settings/layers.json");
    const Layers layers = Layers::Read(Files::Read(content.GetFolder() / "settings/layers.json").content, problems);
    content.Take(std::move(problems));
    context.Set(layers);
    context.Set(content.GetTexts());
    SettingsAssets settings(content.GetFolder() / "settings", context);
    context.Set(settings);
    content.Take(settings.Check());

    World world(types);
    Templates templates(content.GetFolder() / "templates", world, types, context);
    content.Take(templates.Check());

    const SystemTime time;
    Clocks clocks(time);
    DelayedCalls calls(clocks);
    Scope scope;
    content.Take(Scenes(content.GetFolder() / "scenes", world, templates, calls, scope).Check());
}
