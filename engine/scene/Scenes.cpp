#include "engine/scene/Scenes.hpp"

#include "engine/base/Log.hpp"

namespace
{
bool IsWithin(const Scope* scope, const Scope* ancestor)
{
    while (scope && scope != ancestor)
        scope = scope->GetParent();
    return scope != nullptr;
}
} // namespace

Scenes::Scenes(std::filesystem::path folder, World& world, Templates& templates, DelayedCalls& calls,
               Scope& application)
    : _folder(std::move(folder)), _world(&world), _templates(&templates), _calls(&calls), _application(&application)
{}

Scenes::~Scenes()
{
    UnloadAll();
}

void Scenes::SetComposition(const std::string& name, std::string standsIn, std::function<void(Scope&)> compose)
{
    _compositions[name] = {std::move(standsIn), std::move(compose)};
}

bool Scenes::Has(const std::string& name) const
{
    return std::filesystem::exists(GetFile(name));
}

bool Scenes::StandsIn(std::string name, std::string_view other) const
{
    while (name != other)
    {
        const auto composition = _compositions.find(name);
        if (composition == _compositions.end())
            return false;
        name = composition->second.standsIn;
    }
    return true;
}

Promise<Scene*> Scenes::Load(std::string name)
{
    const auto scene = std::make_shared<Scene*>();
    const Promise<> loaded = InSlices([this, name, scene] {
        const Hold still = HoldWorld();
        *scene = &LoadNow(name);
    });
    co_await loaded;
    co_return *scene;
}

Promise<> Scenes::Unload(std::string name)
{
    const Promise<> unloaded = InSlices([this, name] {
        const Hold still = HoldWorld();
        UnloadNow(name);
    });
    co_await unloaded;
}

Promise<> Scenes::ReadAhead(std::string name)
{
    if (IsLoaded(name) || !Has(name))
        co_return;
    const Promise<> read = InSlices([this, name] {
        _read = Read(name);
        _readName = name;
    });
    co_await read;
}

// One after another, each from the next frame on.
Promise<> Scenes::InSlices(std::function<void()> work)
{
    do
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    } while (_isWorking);
    _isWorking = true;
    const Hold turn([this] { _isWorking = false; });
    SlicedWork sliced(std::move(work));
    while (!sliced.GoOn())
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    }
}

Hold Scenes::HoldWorld()
{
    ++_holds;
    return Hold([this] {
        if (--_holds == 0 && !_starting)
            _starting = std::make_unique<SlicedWork>([this] { _world->StartNew(); });
    });
}

void Scenes::StartNew()
{
    if (_holds > 0)
        return;
    if (!_starting)
        return _world->StartNew();
    if (_starting->GoOn())
        _starting = nullptr;
}

Scene& Scenes::LoadNow(const std::string& name)
{
    if (Scene* const loaded = _world->FindScene(name))
        return *loaded;
    const std::unique_ptr<Prototype> prototype = TakeRead(name);
    const auto composition = _compositions.find(name);
    const bool isComposed = composition != _compositions.end();
    Scope* above = _application;
    if (isComposed && !composition->second.standsIn.empty())
        above = &LoadNow(composition->second.standsIn).GetScope();

    auto scope = std::make_unique<Scope>(above);
    Scene& scene = _world->AddScene(name, *scope);
    _loaded.push_back({&scene, std::move(scope)});
    try
    {
        if (isComposed)
        {
            composition->second.compose(scene.GetScope());
            scene.GetScope().Compose();
        }
        prototype->Fill(*_world, scene, scene.GetScope());
    }
    catch (...)
    {
        UnloadNow(name);
        throw;
    }
    return scene;
}

std::unique_ptr<Prototype> Scenes::TakeRead(const std::string& name)
{
    return _read && _readName == name ? std::move(_read) : Read(name);
}

std::unique_ptr<Prototype> Scenes::Read(const std::string& name)
{
    if (!Has(name))
        throw std::runtime_error("There is no scene \"" + name + "\": " + GetFile(name).string() + " is missing.");
    Problems problems;
    auto prototype = _templates->Read(GetFile(name), problems);
    problems.Log();
    if (problems.HasErrors() && prototype->GetNodes().size() <= 1)
        throw std::runtime_error("Nothing of the scene \"" + name + "\" could be read.");
    return prototype;
}

void Scenes::UnloadNow(std::string_view name)
{
    const auto found = std::find_if(_loaded.begin(), _loaded.end(),
                                    [&](const Loaded& loaded) { return loaded.scene->GetName() == name; });
    if (found == _loaded.end())
        return;
    const Scope* const ending = found->scope.get();
    for (std::size_t i = _loaded.size(); i-- > 0;)
        if (IsWithin(_loaded[i].scope.get(), ending))
            Close(i);
}

// Its services stay until the last object has gone, also if this is given up halfway: then the program ends, and
// closes the rest.
void Scenes::Close(std::size_t place)
{
    _world->RemoveScene(*_loaded[place].scene);
    const Loaded closed = std::move(_loaded[place]);
    _loaded.erase(_loaded.begin() + static_cast<std::ptrdiff_t>(place));
}

void Scenes::UnloadAll()
{
    Renew(); // gives up what is half done
    _starting = nullptr;
    while (!_loaded.empty())
        Close(_loaded.size() - 1);
}

void Scenes::Tick()
{
    if (IsWorldHeld())
        return;
    for (std::size_t i = 0; i < _loaded.size(); ++i)
        _loaded[i].scope->Tick();
}

void Scenes::OnApplication(ApplicationNotice notice)
{
    for (std::size_t i = 0; i < _loaded.size(); ++i)
        _loaded[i].scope->Tell(notice);
}

Problems Scenes::Check()
{
    Problems problems;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(_folder, error))
        if (entry.path().extension() == ".json")
            _templates->Read(entry.path(), problems);
    return problems;
}
