#include "engine/app/Engine.hpp"

#include "engine/app/EngineTypes.hpp"
#include "engine/app/WindowMemory.hpp"
#include "engine/assets/AddressablesService.hpp"
#include "engine/assets/SettingsAssets.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Hash.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Memory.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Worker.hpp"
#include "engine/behaviour/Behaviours.hpp"
#include "engine/input/InputActions.hpp"
#include "engine/input/SystemEvents.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/platform/DataFolder.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Links.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/Window.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/Backstage.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/polygon/PolygonMeshes.hpp"
#include "engine/ui/widgets/KeyTap.hpp"
#include "engine/video/Videos.hpp"

namespace
{
// What is seen beyond the painted land.
constexpr Colour Horizon = Colour::FromHex(0xE6C876);

void ReadSettings(const EngineSettings& settings, const char* name,
                  FunctionRef<void(const std::string& text, Problems& problems)> take)
{
    const std::filesystem::path path = settings.content / "settings" / name;
    Problems problems(path.string());
    const FileRead file = Files::Read(path);
    if (file.IsFound())
        take(file.content, problems);
    else
        problems.Fail("cannot be read");
    problems.Log();
}
} // namespace

// What a frame touches. The scope owns all but the types, which outlive every object.
struct Engine::Parts
{
    SystemTime systemTime;
    ComponentTypes types;
    ClassRegistry classes;
    FieldContext context{classes};

    Clocks* clocks = nullptr;
    DelayedCalls* calls = nullptr;
    Tweens* tweens = nullptr;
    MainThreadDispatcher* dispatcher = nullptr;
    World* world = nullptr;
    AnimationSets* animations = nullptr;
    Scenes* scenes = nullptr;
    Physics* physics = nullptr;
    Input* input = nullptr;
    InputActions* actions = nullptr;
    Display* display = nullptr;
    Sprites* sprites = nullptr;
    Renderer* renderer = nullptr;
    WorldView* view = nullptr;
    UiScreen* screen = nullptr;
    Pointer* pointer = nullptr;
    KeyTaps* keyTaps = nullptr;
    AtlasPages* pages = nullptr;
    Templates* templates = nullptr;
    DrawList worldList;
    DrawList* inWorld = nullptr; // the screens that stand in the world, unless that is held
    DrawList* onScreen = nullptr;
    std::optional<std::uint64_t> shown; // the seal of the latest picture
    Rect safeArea;                      // as the display told last

    void MakeBase(const EngineSettings& settings, Scope& scope);
    void MakeDisplay(const EngineSettings& settings, Scope& scope);
    void MakeInput(const EngineSettings& settings, Scope& scope);
    void MakeSound(const EngineSettings& settings, Scope& scope);
    void MakeWorld(const EngineSettings& settings, Scope& scope);

    void FitScreen()
    {
        if (const Rect safe = GetSafeArea(*display); safe != std::exchange(safeArea, safe))
            screen->SetSafeArea(safe);
        screen->SetSize(display->GetSize());
    }
    void FillLists();
    void FillWhole();
    std::optional<std::uint64_t> MakeSeal() const;
    void DrawLists();
};

// What knows no picture: time, chance, the device and what is kept on it.
void Engine::Parts::MakeBase(const EngineSettings& settings, Scope& scope)
{
    const DataFolder& data = scope.Make<DataFolder>(settings.data);
    scope.Keep<IDevice>(settings.device ? settings.device : std::make_shared<DesktopDevice>(settings.product));
    scope.Make<EventManager>();
    scope.Keep<Random, IRandom>(settings.seed ? std::make_shared<Random>(settings.seed) : std::make_shared<Random>());
    clocks = &scope.Make<Clocks>(settings.time ? *settings.time : systemTime);
    calls = &scope.Make<DelayedCalls>(*clocks);
    tweens = &scope.Make<Tweens>(*clocks);
    dispatcher = &scope.Make<MainThreadDispatcher>();
    scope.Make<Worker>(*dispatcher);
    scope.Make<Preferences>(data / "preferences.json");
    scope.Make<Secrets>(data / "secrets.json");
    scope.Bind<Http, IHttp>();
}

void Engine::Parts::MakeDisplay(const EngineSettings& settings, Scope& scope)
{
    const std::filesystem::path art = settings.content / "art";
    display = &scope.Make<Display>(WindowMemory::Recall(settings.display, scope.Get<Preferences>()));
    if (!settings.display.isHidden)
        Window::SetIcon(art / "hero-head-happy.svg");
    if (!settings.display.isHidden && settings.display.width == 0)
        scope.Bind<WindowMemory>();
    const std::filesystem::path cache = DataFolder::CachePath(settings.data, settings.product.name);
    std::error_code error; // without it, all is made anew each time
    std::filesystem::create_directories(cache, error);
    for (const char* const former : {"pictures", "shaders"}) // they were among the saves once
        std::filesystem::remove_all(scope.Get<DataFolder>() / former, error);
    pages = &scope.Make<AtlasPages>();
    sprites = &scope.Make<Sprites>(*pages, art.string(), cache / "pictures");
    renderer = &scope.Make<Renderer>(*display, *pages, cache / "shaders");
    scope.Bind<Fonts>();
    scope.Make<FigureShapes>(art / "figures.json");
    animations = &scope.Make<AnimationSets>(settings.content / "animations", context);
    scope.Bind<PolygonMeshes>();
    view = &scope.Bind<WorldView>();
    screen = &scope.Bind<UiScreen>();
    scope.Bind<Backstage>();
}

void Engine::Parts::MakeInput(const EngineSettings& settings, Scope& scope)
{
    pointer = &scope.Bind<Pointer>();
    keyTaps = &scope.Bind<KeyTaps>();
    input = &scope.Bind<Input>();
    actions = &scope.Make<InputActions>(*input);
    ReadSettings(settings, "input-actions.json",
                 [&](const std::string& text, Problems& problems) { actions->Read(text, problems); });
}

void Engine::Parts::MakeSound(const EngineSettings& settings, Scope& scope)
{
    Audio::DeviceOpener open = settings.isSilent ? nullptr : &SoundDevice::Open;
    if (settings.soundDevice)
        open = [device = settings.soundDevice] {
            return device;
        };
    Audio& audio = scope.Make<Audio, ISoundPlayer, IAudioTracks>(settings.content, std::move(open));
    scope.Make<Music>(audio, *clocks);
    scope.Make<Videos>(settings.content);
    scope.Make<Links>(settings.content / "pages");
    scope.Bind<DesktopHaptics, IHaptics>();
}

void Engine::Parts::MakeWorld(const EngineSettings& settings, Scope& scope)
{
    const std::filesystem::path& content = settings.content;
    scope.Bind<ObjectPools>();
    scope.Make<Feedbacks>(content / "feedback", context);
    SettingsAssets& assets = scope.Make<SettingsAssets>(content / "settings", context);
    world = &scope.Make<World>(types);
    templates = &scope.Make<Templates>(content / "templates", *world, types, context);
    scenes = &scope.Make<Scenes>(content / "scenes", *world, *templates, *calls, scope);
    scope.Make<Behaviours>(content / "behaviours", context);
    scope.Bind<AddressablesService, IAddressablesService>();
    context.Set<const Layers>(scope.Get<Layers>());
    context.Set<const Sprites>(*sprites);
    context.Set(assets);
}

Engine::Engine(const EngineSettings& settings) : _parts(std::make_unique<Parts>())
{
    KeepFreedMemory();
    Parts& p = *_parts;
    AddEngineTypes(p.types, p.classes);

    // What later ones are made from comes first: the scope ends in reverse.
    p.MakeBase(settings, _scope);
    Layers& layers = _scope.Make<Layers>();
    ReadSettings(settings, "layers.json",
                 [&](const std::string& text, Problems& problems) { layers = Layers::Read(text, problems); });
    p.MakeDisplay(settings, _scope);
    p.MakeInput(settings, _scope);
    p.physics = &_scope.Bind<Physics>();
    _scope.Bind<PathFinder>();
    p.MakeSound(settings, _scope);
    p.MakeWorld(settings, _scope);
}

Engine::~Engine()
{
    // Objects go before the services they use.
    _parts->scenes->UnloadAll();
    _parts->world->Clear();
    _scope.End();
}

ComponentTypes& Engine::GetTypes()
{
    return _parts->types;
}

ClassRegistry& Engine::GetClasses()
{
    return _parts->classes;
}

FieldContext& Engine::GetFieldContext()
{
    return _parts->context;
}

void Engine::Start()
{
    _scope.Compose();
    _parts->FitScreen();
}

bool Engine::RunFrame()
{
    Parts& p = *_parts;
    // What happened outside since the last frame
    TakeSystemEvents(*p.input, *p.display, [this](ApplicationNotice notice) {
        if (notice != ApplicationNotice::FocusGained || !_isCovered)
            Tell(notice);
    });
    if (_isQuitting)
        return false;
    TellOfCovers();
    p.FitScreen();
    p.input->NextFrame();
    p.clocks->NextFrame();
    p.dispatcher->Run();
    p.calls->Run();
    p.pointer->Step(p.input->GetTouches());
    if (p.input->GetWheel() != 0)
        p.pointer->Turn(p.input->GetWheel(), p.input->GetWheelPlace());
    for (const Touch& touch : p.input->GetTouches())
        if (_isCovered || p.pointer->Holds(touch.id))
            p.input->Take(touch.id);
    p.keyTaps->Step();
    p.actions->Update();

    // The world moves on
    const bool isHeld = p.scenes->IsWorldHeld();
    isHeld ? p.physics->TakeInNew() : p.physics->Step(p.clocks->GetDelta());
    p.scenes->StartNew();
    if (!isHeld)
        p.world->Update();
    _scope.Tick();
    if (!isHeld)
        Animator::UpdateAll(*p.animations, *p.clocks);
    p.tweens->Update();
    if (!isHeld)
        p.world->LateUpdate();
    p.world->DestroyDying();

    // What came new in this frame is ready before it is drawn
    if (!isHeld)
        p.scenes->StartNew();
    p.view->Update();
    p.screen->UpdateLayout();
    return !_isQuitting;
}

void Engine::Draw()
{
    Parts& p = *_parts;
    const bool isFirst = !std::exchange(_isBegun, true);
    isFirst ? p.FillWhole() : p.FillLists(); // all painters work for the first picture
    const auto seal = p.MakeSeal();
    if (std::exchange(p.shown, seal) == seal && seal && !p.display->IsStale())
        return p.display->Rest();
    p.DrawLists();
    p.display->Present();
    if (isFirst) // nothing that comes later delays it
    {
        constexpr std::size_t MemoryOfAnHour = 30 << 20;
        auto& worker = _scope.Get<Worker>();
        worker.Run(worker, WarmMemory(MemoryOfAnHour)).IgnoreErrors();
        p.sprites->ReadAhead();
        p.templates->ReadFilesAhead();
    }
}

void Engine::Parts::FillLists()
{
    sprites->SetUsualFineness(view->GetPixelsPerUnit());
    sprites->Collect();
    inWorld = nullptr;
    if (!scenes->IsWorldHeld()) // half of it has not started
    {
        worldList.Clear();
        view->Draw(worldList);
        worldList.SetOrder(WorldView::GetOrderOfWriting());
        screen->AddGround(view->GetShown(), worldList);
        inWorld = &screen->FillWorldList(view->GetShown());
    }
    onScreen = &screen->FillList();
}

// With every picture ready, however long that takes.
void Engine::Parts::FillWhole()
{
    {
        const Hold gaps = sprites->LeaveGaps();
        FillLists(); // it asks for pictures; the second time they are there
    }
    sprites->Collect(true);
    FillLists();
}

// While time stands still, as behind a popup, most pictures are like the one before: the graphics card, which takes
// most of a phone's battery, need not draw them again. The same number then; none if it has to.
std::optional<std::uint64_t> Engine::Parts::MakeSeal() const
{
    if (clocks->GetDelta(Clock::Game) != 0 || pages->HasArrivals())
        return std::nullopt;
    const Rect& land = view->GetShown();
    const auto& [sun, edges] = view->GetLight();
    const Vector2 size = screen->GetSize();
    const float frame[] = {land.min.x, land.min.y, land.max.x, land.max.y, sun.r,  sun.g, sun.b,
                           edges.r,    edges.g,    edges.b,    edges.a,    size.x, size.y};
    std::uint64_t seal = HashOf(std::as_bytes(std::span(frame)));
    const DrawList* const lists[] = {inWorld ? &worldList : nullptr, inWorld, onScreen};
    for (const DrawList* const list : lists)
    {
        const auto its = list ? list->MakeSeal() : 0;
        if (!its)
            return std::nullopt;
        seal = seal * 31 + *its;
    }
    return seal;
}

void Engine::Parts::DrawLists()
{
    renderer->Begin(Horizon);
    if (inWorld)
    {
        const Daylight& light = view->GetLight();
        renderer->SetHidden(screen->FindSolidBox());
        renderer->Draw(worldList, view->GetShown(), light);
        renderer->Draw(*inWorld, view->GetShown(), {.edgeTint = light.edgeTint}); // texts stay bright in the evening
        renderer->SetHidden({});
    }
    renderer->Draw(*onScreen, screen->GetBox());
}

Bitmap Engine::TakePicture()
{
    _parts->FillWhole();
    _parts->DrawLists();
    return _parts->display->ReadPixels();
}

// For the game it is all the same whether the phone shows something over it, or this window does.
void Engine::TellOfCovers()
{
    const bool isCovered = _parts->pointer->FindCover() != nullptr;
    if (std::exchange(_isCovered, isCovered) == isCovered)
        return;
    _parts->input->SetCovered(isCovered);
    Tell(isCovered ? ApplicationNotice::FocusLost : ApplicationNotice::FocusGained);
}

void Engine::Tell(ApplicationNotice notice)
{
    // Some systems say the same in several ways, and a window grows back from full size as it does from the dock.
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Resume)
    {
        const bool isAway = notice == ApplicationNotice::Pause;
        if (std::exchange(_isAway, isAway) == isAway)
            return;
    }
    if (notice == ApplicationNotice::Quit)
        _isQuitting = true;
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::FocusLost)
        _parts->input->LetGo();
    // Objects may still change what services then write.
    _parts->world->Tell(notice);
    _scope.Tell(notice);
}
