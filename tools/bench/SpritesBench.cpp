// Sprites that fly about the window and bounce off its edges, each an object with a component that moves it.
#include "engine/render/Camera.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/World.hpp"
#include "tools/bench/Bench.hpp"

#include <chrono>
#include <cstdlib>
#include <fstream>

namespace
{
constexpr Vector2 Window{1280, 720};
constexpr float PixelsPerUnit = 64;

float Chance()
{
    static std::int64_t state = 1;
    state = state * 48271 % 2147483647;
    return static_cast<float>(state) / 2147483647.0f;
}

struct Flyer : Component
{
    Vector2 speed{0}; // for each frame

    void Update() override
    {
        const Vector2 edge = Window / PixelsPerUnit / 2.0f;
        const Vector2 place = GetObject().GetLocalPosition() + speed;
        if (std::abs(place.x) > edge.x)
            speed.x = -speed.x;
        if (std::abs(place.y) > edge.y)
            speed.y = -speed.y;
        GetObject().SetLocalPosition(place);
    }
};

class Sky
{
public:
    explicit Sky(int count)
    {
        AddRenderTypes(_types);
        _types.List<Flyer>();
        _scope.BindExisting(_display);
        _scope.BindExisting(_pages);
        _scope.BindExisting(_sprites);
        _scope.Bind<WorldView>();
        _scope.Compose();
        _world.AddScene("Sky", _scope);
        _world.Create("Camera").Add<Camera>();
        for (int i = 0; i < count; ++i)
        {
            GameObject& bird = _world.Create("Bird");
            bird.SetLocalPosition((Vector2(Chance(), Chance()) - 0.5f) * Window / PixelsPerUnit);
            bird.SetLocalScale(Vector2(0.5f));
            bird.Add<SpriteRenderer>().SetSprite("icon-coins");
            bird.Add<Flyer>().speed = (Vector2(Chance(), Chance()) * 4.0f - 2.0f) / PixelsPerUnit;
        }
    }
    ~Sky() { _world.Clear(); }

    void Step()
    {
        _world.StartNew();
        _world.Update();
        _world.LateUpdate();
        auto& view = _scope.Get<WorldView>();
        view.Update();
        _list.Clear();
        view.Draw(_list);
        _renderer.Begin(Colour::FromHex(0xE6C876));
        _renderer.Draw(_list, view.GetShown());
        _display.Present();
    }

private:
    Display _display{{"bench", 1280, 720, false, false}};
    AtlasPages _pages;
    Renderer _renderer{_display, _pages, std::filesystem::temp_directory_path() / "dustmere-bench-shaders"};
    Sprites _sprites{_pages, "content/art"};
    DrawList _list;
    ComponentTypes _types;
    Scope _scope;
    World _world{_types};
};
} // namespace

Samples MeasureSprites(int count)
{
    Sky sky(count);
    return MeasureFrames([&](int) { sky.Step(); });
}

// Needs T0_MS, the Unix time in milliseconds at which the process was started. The second sample is the resident
// memory in MB.
Samples MeasureStart(int count)
{
    Sky sky(count);
    sky.Step();
    const auto now = std::chrono::duration<double, std::milli>(std::chrono::system_clock::now().time_since_epoch());
    const char* const start = std::getenv("T0_MS");
    Samples samples{now.count() - (start ? std::atof(start) : now.count())};
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmRSS:" && status >> word)
            samples.push_back(std::stod(word) / 1024);
    return samples;
}
