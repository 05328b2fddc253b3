// Draws animations as strips of pictures, to see how they move without playing.
//
// Usage: filmstrip OUT.png TEMPLATE[:STATE[:DIRECTION]] …
//
// One row for each, the pictures spread evenly over its length. STATE may also be clips in the place of others, so that
// what only shows while something moves can be seen too: "figure-hero:Idle=people/Run,Free=people/LassoSpin:down".
// WIDTH and COLUMNS are read from the environment.
#include "engine/app/Engine.hpp"
#include "engine/base/Text.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/Templates.hpp"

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
    return name == "up" ? Vector2(0, 1) : name == "down" ? Vector2(0, -1) : Vector2(name == "left" ? -1 : 1, 0);
}

class Filmstrip
{
public:
    Filmstrip(std::vector<std::string> rows, std::filesystem::path folder)
        : _rows(std::move(rows)), _folder(std::move(folder))
    {
        _engine.Start();
        _world.AddScene("Filmstrip", _engine.GetScope());
        GameObject& camera = _world.Create("Camera");
        camera.SetLocalPosition({0, GetHeight() / 2});
        camera.Add<Camera>().height = GetHeight();
    }

    Bitmap Draw()
    {
        for (std::size_t row = 0; row < _rows.size(); ++row)
            Place(_rows[row], GetHeight() - (static_cast<float>(row) + 0.85f) * RowHeight);
        Bitmap strip(_width * _columns, static_cast<int>(GetHeight() * PixelsPerUnit));
        Step(0);
        for (int column = 0; column < _columns; ++column)
        {
            const Bitmap drawn = _engine.TakePicture();
            for (int y = 0; y < strip.height; ++y)
                for (int x = 0; x < _width; ++x)
                    strip.At(column * _width + x, y) = drawn.At(x, y);
            Step(Seconds / _columns);
        }
        return strip;
    }

private:
    float GetHeight() const { return static_cast<float>(_rows.size()) * RowHeight; }

    void Place(const std::string& row, float y)
    {
        auto parts = Text::Split(row, ':');
        parts.resize(3);
        const TemplateName name{std::string(parts[0])};
        GameObject& object = _engine.GetScope().Get<Templates>().Create(name, nullptr, Vector2(0, y));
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
            const AnimationName name(state);
            if (!animator.Play(name))
                std::fprintf(stderr, "There is no state \"%s\".\n", state.c_str());
            for (std::size_t layer = 0; layer < 4; ++layer)
                if (animator.IsIn(name, layer))
                    length = animator.GetStateLength(layer);
            return length;
        }
        for (const auto change : Text::Split(state, ','))
        {
            const auto sides = Text::Split(change, '=');
            const std::string clip(sides.back());
            animator.ReplaceClip(std::string(sides.front()), clip);
            if (const AnimationClip* const found = _engine.GetScope().Get<AnimationSets>().FindClip(clip))
                length = found->length;
        }
        return length;
    }

    void Step(double seconds)
    {
        constexpr int Frames = 8;
        for (int i = 0; i < Frames; ++i)
        {
            _time.Pass(seconds / Frames);
            _engine.RunFrame();
        }
    }

    static constexpr float PixelsPerUnit = 64, RowHeight = 2.75f;
    static constexpr double Seconds = 1; // for every row, whatever its real length
    const int _width = Setting("WIDTH", 160), _columns = Setting("COLUMNS", 10);
    const std::vector<std::string> _rows;
    const std::filesystem::path _folder;
    ManualTime _time;
    Engine _engine{{.product = {"Filmstrip", "1"},
                    .content = "content",
                    .data = _folder,
                    .display = {"", _width, static_cast<int>(GetHeight() * PixelsPerUnit), true, false},
                    .time = &_time,
                    .seed = 1,
                    .isSilent = true}};
    World& _world = _engine.GetScope().Get<World>();
};
} // namespace

int main(int count, char** arguments)
{
    if (count < 3)
    {
        std::fprintf(stderr, "Usage: filmstrip OUT.png TEMPLATE[:STATE[:DIRECTION]] …\n");
        return 1;
    }
    const std::string output = arguments[1];
    const std::filesystem::path folder = output + ".data"; // the engine wants one; several strips may be drawn at once
    const bool isSaved = SavePng(Filmstrip({arguments + 2, arguments + count}, folder).Draw(), output);
    std::filesystem::remove_all(folder);
    return isSaved ? 0 : 1;
}
