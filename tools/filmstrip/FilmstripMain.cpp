// Draws animations as strips of pictures, to see how they move without playing.
//
// Usage: filmstrip OUT.png TEMPLATE[:STATE[:DIRECTION]] …
//
// One row for each, the pictures spread evenly over its length. STATE may also be clips in the place of others, so that
// what only shows while something moves can be seen too: "figure-hero:Idle=people/Run,Free=people/LassoSpin:down".
// WIDTH and COLUMNS are read from the environment.
#include "engine/base/Clocks.hpp"
#include "engine/base/Text.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/motion/MotionTypes.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/UiTypes.hpp"

#include <cstdio>
#include <cstdlib>

namespace
{
int Setting(const char* name, int otherwise)
{
    const char* const text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

Vector2 ToDirection(std::string_view name)
{
    return name == "up"     ? Vector2(0, 1)
           : name == "down" ? Vector2(0, -1)
           : name == "left" ? Vector2(-1, 0)
                            : Vector2(1, 0);
}

class Filmstrip
{
public:
    explicit Filmstrip(std::vector<std::string> rows) : _rows(std::move(rows))
    {
        AddRenderTypes(_types);
        AddUiTypes(_types);
        AddMotionTypes(_types);
        _scope.BindExisting(_clocks);
        _scope.BindExisting(_pages);
        _scope.BindExisting(_sprites);
        _scope.BindExisting(_display);
        _scope.BindExisting(_shapes);
        _scope.BindExisting(_sets);
        _scope.Bind<WorldView>();
        _scope.Compose();
        _world.AddScene("Filmstrip", _scope);
        _problems.Log();
    }
    ~Filmstrip() { _world.Clear(); }

    Bitmap Draw()
    {
        for (std::size_t row = 0; row < _rows.size(); ++row)
            Place(row);
        Bitmap strip(_width * _columns, _height * static_cast<int>(_rows.size()));
        Step(1.0 / 60);
        for (int column = 0; column < _columns; ++column)
        {
            const Bitmap drawn = DrawColumn();
            for (int y = 0; y < strip.height; ++y)
                for (int x = 0; x < _width; ++x)
                    strip.At(column * _width + x, y) = drawn.At(x, y);
            Step(Seconds / _columns);
        }
        return strip;
    }

private:
    void Place(std::size_t row)
    {
        auto parts = Text::Split(_rows[row], ':');
        parts.resize(3);
        const float y = static_cast<float>(_rows.size() - row - 1) * _height / PixelsPerUnit + 0.35f;
        GameObject& object = _templates.Create(std::string(parts[0]), nullptr, Vector2(0, y));
        if (auto* const figure = object.FindInChildren<Figure>())
            figure->SetHeading(ToDirection(parts[2]));
        if (auto* const animator = object.FindInChildren<Animator>(); animator && !parts[1].empty())
            animator->speed = Start(*animator, std::string(parts[1])) / static_cast<float>(Seconds);
    }

    // Gives the seconds that it takes.
    float Start(Animator& animator, const std::string& state)
    {
        float length = 1;
        if (state.find('=') == std::string::npos)
        {
            if (!animator.Play(state))
                std::fprintf(stderr, "There is no state \"%s\".\n", state.c_str());
            for (std::size_t layer = 0; layer < 4; ++layer)
                if (animator.IsIn(state, layer))
                    length = animator.GetStateLength(layer);
            return length;
        }
        for (const auto change : Text::Split(state, ','))
        {
            const auto sides = Text::Split(change, '=');
            animator.ReplaceClip(std::string(sides.front()), std::string(sides.back()));
            if (const AnimationClip* const clip = _sets.FindClip(std::string(sides.back())))
                length = clip->length;
        }
        return length;
    }

    void Step(double seconds)
    {
        for (double left = seconds; left > 0; left -= 1.0 / 60)
        {
            _time.Pass(std::min(left, 1.0 / 60));
            _clocks.NextFrame();
            _world.StartNew();
            Animator::UpdateAll(_world, _clocks);
        }
    }

    Bitmap DrawColumn()
    {
        const Vector2 size = _display.GetSize() / PixelsPerUnit;
        DrawList list;
        _world.ForEach<WorldGraphic>([&](WorldGraphic& graphic) {
            list.SetOrder(1ull << 60);
            graphic.Draw(list, PixelsPerUnit);
        });
        _renderer.Begin(Colour::FromHex(0xE6C876));
        _renderer.Draw(list, {{-size.x / 2, 0}, {size.x / 2, size.y}});
        return _display.ReadPixels();
    }

    static constexpr float PixelsPerUnit = 64;
    static constexpr double Seconds = 1; // for every row, whatever its real length
    const int _width = Setting("WIDTH", 160), _height = 176, _columns = Setting("COLUMNS", 10);
    std::vector<std::string> _rows;

    ManualTime _time;
    Clocks _clocks{_time};
    Display _display{{"", _width, _height* static_cast<int>(_rows.size()), true, false}};
    AtlasPages _pages;
    Renderer _renderer{_display, _pages};
    Sprites _sprites{_pages, "content/art"};
    Problems _problems{"content/art/figures.json"};
    FigureShapes _shapes{"content/art/figures.json", _problems};
    FieldContext _context;
    AnimationSets _sets{"content/animations", _context};
    ComponentTypes _types;
    Scope _scope;
    World _world{_types};
    Templates _templates{"content/templates", _world, _types, _context};
};
} // namespace

int main(int count, char** arguments)
{
    if (count < 3)
    {
        std::fprintf(stderr, "Usage: filmstrip OUT.png TEMPLATE[:STATE[:DIRECTION]] …\n");
        return 1;
    }
    return SavePng(Filmstrip({arguments + 2, arguments + count}).Draw(), arguments[1]) ? 0 : 1;
}
