#include "tools/drive/Driver.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/JsonWriter.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/base/Worker.hpp"
#include "engine/input/Input.hpp"
#include "engine/input/SystemEvents.hpp"
#include "engine/paths/PathFinder.hpp"
#include "engine/platform/Files.hpp"
#include "engine/render/Bitmap.hpp"
#include "engine/render/Display.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/sandbox/EventJournal.hpp"
#include "engine/scene/Scenes.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/actors/PathWalk.hpp"
#include "game/contracts/Popups.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/popups/PopupPayload.hpp"
#include "tools/drive/CommandWords.hpp"
#include "tools/drive/ScreenFaults.hpp"
#include "tools/drive/SilentDevice.hpp"

#include <set>

namespace
{
constexpr double FrameLength = 1.0 / 60;
// How far the handle is pulled for a full tilt, in pixels of a screen with 720 lines.
constexpr float StickReach = 60;
constexpr int StuckFrames = 60;
constexpr int MostStops = 12;       // so many times that: banners and the camera show what is new
constexpr double LongestRide = 600; // seconds: some targets back away from him for ever
// Where he stands at a tree or a counter, or rides round it, and gets no nearer.
constexpr float TouchDistance = 2.5f;

// In pixels, and what cut-outs take of their edges.
struct ScreenShape
{
    int width, height;
    const char* cutOuts;
};
constexpr ScreenShape UsualScreens[] = {{1280, 720, ""}, {1600, 720, "88,0,88,0"}, {2400, 1080, ""}, {1024, 768, ""}};

// By itself or by a component class.
bool IsNamed(const GameObject& object, const std::string& name)
{
    const auto components = object.GetComponents();
    return object.GetName() == name ||
           std::any_of(components.begin(), components.end(), [&](auto* c) { return c->GetClass().name == name; });
}

// The first that is active and fits; of a scene, those near its roots come first.
template <class Fits>
GameObject* FindActive(const World& world, Fits fits)
{
    for (const Scene* const scene : world.GetScenes())
    {
        std::vector<GameObject*> objects(scene->GetRoots().begin(), scene->GetRoots().end());
        for (std::size_t i = 0; i < objects.size(); ++i)
        {
            if (!objects[i]->IsActive() || objects[i]->IsDying())
                continue;
            if (fits(*objects[i]))
                return objects[i];
            objects.insert(objects.end(), objects[i]->GetChildren().begin(), objects[i]->GetChildren().end());
        }
    }
    return nullptr;
}

void Describe(const GameObject& object, JsonWriter& answer)
{
    const auto* const rect = object.Find<RectTransform>();
    const Vector2 place = rect ? rect->GetWorldBox().GetCentre() : object.GetPosition();
    answer.BeginObject();
    answer.Key("path");
    answer.Text(object.GetPath());
    answer.Key("x");
    answer.Number(place.x);
    answer.Key("y");
    answer.Number(place.y);
    answer.Key("active");
    answer.Bool(object.IsActive());
    if (const auto* const text = object.FindInChildren<UiText>(Search::All))
    {
        answer.Key("text");
        answer.Text(text->GetText());
    }
    if (const auto* const health = object.Find<EntityHealth>())
    {
        answer.Key("health");
        answer.Integer(health->GetCurrentHealth());
    }
    answer.EndObject();
}

// Whether a rider still gets on, asked from time to time.
struct Progress
{
    Vector2 mark;
    float leftBefore = std::numeric_limits<float>::max();
    int stops = 0;

    // He stands where he wants to be, or as near as things there let him.
    bool HasArrived(float left)
    {
        const float before = std::exchange(leftBefore, left);
        return left < TouchDistance && left > before - 0.5f;
    }
    bool IsStopped(Vector2 here)
    {
        stops = glm::distance(std::exchange(mark, here), here) < 0.5f ? stops + 1 : 0;
        return stops > 0;
    }
};

// Red lines over what a cut-out takes, a green one around what is safe.
void HatchOutside(const Rect& safe, Bitmap& picture)
{
    constexpr int Spacing = 16, Width = 3;
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
        {
            const Vector2 place(static_cast<float>(x) + 0.5f, static_cast<float>(picture.height - y) - 0.5f);
            ByteColour& pixel = picture.At(x, y);
            if (safe.Contains(place))
                continue;
            if (Rect{safe.min - 2.0f, safe.max + 2.0f}.Contains(place))
                pixel = {0, 200, 0, 255};
            else if ((x + y) % Spacing < Width)
                pixel = {static_cast<std::uint8_t>((pixel.r + 255) / 2), static_cast<std::uint8_t>(pixel.g / 2),
                         static_cast<std::uint8_t>(pixel.b / 2), 255};
        }
}
} // namespace

Driver::Driver(const Program& program)
    : _eachFrame(program.eachFrame), _cheat(program.cheat),
      _time(std::make_unique<ManualTime>(program.utc.value_or(SystemTime().GetUtc())))
{
    EngineSettings settings = program.engine;
    settings.time = _time.get();
    settings.isSilent = true;
    settings.device = _device = std::make_shared<SilentDevice>(settings.product);
    settings.display.isHidden = true;
    settings.display.waitsForScreen = false;
    _engine = std::make_unique<Engine>(settings);
    program.start(*_engine);
    Frame();
}

Driver::~Driver() = default;

std::string Driver::Do(const std::string& line)
{
    std::string answer;
    const FieldContext context;
    JsonWriter writer(answer, Dialect::Record, Layout::Compact, context);
    writer.BeginObject();
    try
    {
        if (!_engine)
            throw CommandFailed("the game has ended");
        CommandWords words(line);
        writer.Key("ok");
        writer.Bool(true);
        FindCommand(words.Next("a command")).run(*this, words, writer);
        if (!words.IsEmpty())
            throw CommandFailed("there is more on the line than this command takes");
        if (!_device->said.empty())
        {
            writer.Key("device");
            writer.Write(std::exchange(_device->said, {}));
        }
    }
    catch (const std::exception& error)
    {
        std::string failed = "{\"ok\":false,\"error\":";
        JsonWriter text(failed, Dialect::Record, Layout::Compact, context);
        text.Text(error.what());
        return failed + "}";
    }
    writer.EndObject();
    return answer;
}

// --- time

void Driver::Frame()
{
    _engine->GetScope().Get<Worker>().WaitForAll();
    _time->Pass(FrameLength);
    _engine->RunFrame();
    if (auto& sprites = _engine->GetScope().Get<Sprites>(); sprites.HasGaps())
        sprites.Collect(true); // doors wait for what was seen behind them, and nobody draws
    if (_eachFrame)
        _eachFrame(*_engine, FrameLength);
}

void Driver::Pass(double seconds)
{
    for (double passed = 0; passed < seconds; passed += FrameLength)
        Frame();
}

void Driver::Until(const std::string& text, double seconds)
{
    const auto& world = _engine->GetScope().Get<World>();
    const auto isThere = [&] {
        bool isFound = FindOnScreen(text) != nullptr;
        world.ForEach<UiText>(
            [&](UiText& each) { isFound = isFound || each.GetText().find(text) != std::string::npos; });
        return isFound;
    };
    for (double passed = 0; !isThere(); passed += FrameLength)
    {
        if (passed >= seconds)
            throw CommandFailed("\"" + text + "\" did not come");
        Frame();
    }
}

// --- hands

void Driver::Hold(const std::string& names, double seconds)
{
    std::vector<Key> keys;
    for (const std::string_view name : Text::Split(names, '+'))
    {
        const auto key = FromName<Key>(name);
        if (!key)
            throw CommandFailed("there is no key \"" + std::string(name) + "\"");
        keys.push_back(*key);
    }
    auto& input = _engine->GetScope().Get<Input>();
    for (const Key key : keys)
        input.PressKey(key);
    Pass(seconds);
    for (const Key key : keys)
        input.ReleaseKey(key);
    Frame();
}

void Driver::Drag(Vector2 from, Vector2 to, double seconds, double rest)
{
    Look();
    auto& input = _engine->GetScope().Get<Input>();
    const std::int64_t finger = ++_finger;
    input.BeginTouch(finger, from);
    Frame();
    for (double passed = FrameLength; passed < seconds; passed += FrameLength)
    {
        input.MoveTouch(finger, Mix(from, to, static_cast<float>(passed / seconds)));
        Frame();
    }
    input.MoveTouch(finger, to);
    Pass(std::max(rest, FrameLength));
    input.EndTouch(finger);
    Frame();
}

// What a touch meets is what was drawn last, on the screen and in the world.
UiScreen& Driver::Look() const
{
    auto& screen = _engine->GetScope().Get<UiScreen>();
    screen.FillWorldList(_engine->GetScope().Get<WorldView>().GetShown());
    screen.FillList();
    return screen;
}

Vector2 Driver::FindPixel(const std::string& name) const
{
    const GameObject* const object = FindOnScreen(name);
    if (!object)
        throw CommandFailed("there is no active object \"" + name + "\"");
    const Vector2 pixel = GetPixel(*object);
    if (!_engine->GetScope().Get<UiScreen>().GetBox().Contains(pixel))
        throw CommandFailed("\"" + name + "\" is not on the screen");
    return pixel;
}

// The same, if a finger there would meet it.
Vector2 Driver::FindTouchable(const std::string& name) const
{
    const Vector2 pixel = FindPixel(name);
    const GameObject* const object = FindOnScreen(name);
    const auto hits = Look().FindAt(pixel);
    if (object->Find<RectTransform>() && hits.empty())
        throw CommandFailed("\"" + name + "\" cannot be touched");
    if (!hits.empty() && !hits.front()->IsWithin(*object) && !object->IsWithin(*hits.front()))
        throw CommandFailed("\"" + name + "\" is covered by " + hits.front()->GetPath());
    return pixel;
}

void Driver::Type(const std::string& text)
{
    auto& input = _engine->GetScope().Get<Input>();
    if (!input.IsTyping())
        throw CommandFailed("no field waits for a text");
    input.TypeText(text);
    Frame();
}

void Driver::Cheat(const std::string& line, JsonWriter& answer)
{
    if (!_cheat)
        throw CommandFailed("this program has no cheats");
    const std::string value = _cheat(*_engine, line);
    if (!value.empty())
    {
        answer.Key("value");
        answer.Text(value);
    }
    Frame();
}

void Driver::OpenPopup(const std::string& id, const std::string& file)
{
    const auto popup = FromName<PopupId>(id);
    if (!popup)
        throw CommandFailed("there is no popup \"" + id + "\"");
    const bool isText = file.starts_with('{');
    const FileRead text = file.empty() || isText ? FileRead() : Files::Read(file);
    if (!file.empty() && !isText && !text.IsFound())
        throw CommandFailed(file + " cannot be read");
    Problems problems(file.empty() ? id : file);
    const RequestPopupEvent request(
        *popup, ReadPopupPayload(_engine->GetScope().Get<Templates>(), *popup, isText ? file : text.content, problems));
    if (!problems.IsEmpty())
        throw CommandFailed(problems.ToText());
    if (!_engine->GetScope().Get<EventManager>().Ask(request))
        throw CommandFailed("the game has not begun: nobody opens popups yet");
    for (int frame = 0; frame < 2 && !request.hidden.IsRejected(); ++frame)
        Frame();
    if (request.hidden.IsRejected())
        throw CommandFailed(ErrorText(request.hidden.GetError()));
}

// On every kind of screen.
void Driver::CheckWindow(const std::string& id, const std::string& file)
{
    constexpr double TimeToCome = 20, TimeToLand = 1, TimeToFit = 0.1, TimeToGo = 0.6;
    auto& scope = _engine->GetScope();
    const Owner watcher;
    bool isShown = false;
    scope.Get<EventManager>().Listen<PopupShowEvent>(watcher, [&](const PopupShowEvent&) { isShown = true; });
    OpenPopup(id, file);
    double passed = 0;
    while (!isShown && (passed += FrameLength) < TimeToCome)
        Frame();
    if (!isShown)
        throw CommandFailed("it was not shown");
    Pass(TimeToLand); // what it holds may hop into place
    auto& display = scope.Get<Display>();
    const Vector2 size = display.GetSize();
    const std::string cutOuts = PretendCutOuts("");
    std::string faults;
    for (const ScreenShape& shape : UsualScreens)
    {
        display.Resize(shape.width, shape.height);
        PretendCutOuts(shape.cutOuts);
        Pass(TimeToFit);
        for (const std::string& fault : FindScreenFaults(scope, scope.Get<World>()))
            faults += Log::Format("\n{}x{}: {}", shape.width, shape.height, fault);
    }
    display.Resize(static_cast<int>(size.x), static_cast<int>(size.y));
    PretendCutOuts(cutOuts);
    scope.Get<World>().ForEach<BasePopup>([](BasePopup& popup) { popup.Hide(); });
    Pass(TimeToGo);
    if (!faults.empty())
        throw CommandFailed(faults);
}

void Driver::Stick(Vector2 direction, double seconds)
{
    const GameObject* const joystick = FindOnScreen("Joystick");
    if (!joystick)
        throw CommandFailed("there is no joystick on the screen");
    const Vector2 centre = GetPixel(*joystick);
    const float scale = _engine->GetScope().Get<UiScreen>().GetSize().y / 720;
    Drag(centre, centre + direction * StickReach * scale, 0, seconds);
}

// The end is the nearest place that he can reach.
void Driver::Ride(const std::function<Vector2()>& getTarget)
{
    const Ref<GameObject> rider(FindOnScreen("Trailhand"));
    const auto getStick = [&] {
        return FindOnScreen("Joystick");
    };
    if (!rider || !getStick())
        throw CommandFailed("nobody can ride now");
    auto& input = _engine->GetScope().Get<Input>();
    auto& paths = _engine->GetScope().Get<PathFinder>();
    const std::int64_t finger = ++_finger;
    const Vector2 centre = GetPixel(*getStick());
    UiScreen& screen = Look();
    if (!screen.FindAt(centre).empty())
        throw CommandFailed("something lies over the stick");
    const float reach = StickReach * screen.GetSize().y / 720;
    input.BeginTouch(finger, centre);

    PathWalk walk;
    Progress progress{rider->GetPosition()};
    Vector2 target(0);
    std::string fault;
    for (int frame = 0; fault.empty(); ++frame)
    {
        const Vector2 here = rider->GetPosition(), wanted = getTarget();
        if (frame == 0 || (frame % 30 == 0 && glm::distance(target, wanted) > 0.5f))
            walk.Begin(paths.FindNow(here, target = wanted));
        const auto direction = walk.GetDirection(here, paths.GetGrid());
        if (!direction)
            break;
        if (frame % StuckFrames == StuckFrames - 1)
        {
            if (progress.HasArrived(glm::distance(here, wanted)))
                break;
            if (progress.IsStopped(here)) // what holds him for a moment takes the stick out of his hand
            {
                input.EndTouch(finger);
                Frame();
                if (Look().FindAt(centre).empty())
                    input.BeginTouch(finger, centre);
            }
            if (progress.stops > MostStops)
                fault = "he does not get on";
        }
        if (frame * FrameLength > LongestRide)
            fault = "he rides on and on";
        input.MoveTouch(finger, centre + *direction * reach);
        Frame();
        if (!rider || !getStick())
            fault = "the ride was stopped";
    }
    input.EndTouch(finger);
    Frame();
    if (!fault.empty())
        throw CommandFailed(fault);
}

// --- eyes

GameObject& Driver::FindNearest(const std::string& name) const
{
    const GameObject* const rider = FindOnScreen("Trailhand");
    GameObject* nearest = nullptr;
    const auto getDistance = [&](const GameObject& object) {
        return rider ? glm::distance(object.GetPosition(), rider->GetPosition()) : 0;
    };
    FindActive(_engine->GetScope().Get<World>(), [&](GameObject& object) {
        if (IsNamed(object, name) && (!nearest || getDistance(object) < getDistance(*nearest)))
            nearest = &object;
        return false;
    });
    if (!nearest)
        throw CommandFailed("there is no active object \"" + name + "\"");
    return *nearest;
}

GameObject* Driver::FindOnScreen(const std::string& name) const
{
    return FindActive(_engine->GetScope().Get<World>(),
                      [&](const GameObject& object) { return object.GetName() == name; });
}

Vector2 Driver::GetPixel(const GameObject& object) const
{
    const auto* const canvas = object.FindInParents<Canvas>();
    const auto* const rect = object.Find<RectTransform>();
    const Vector2 place = rect ? rect->GetWorldBox().GetCentre() : object.GetPosition();
    return canvas && !canvas->GetRoot().IsInWorld() ? place : _engine->GetScope().Get<WorldView>().ToScreen(place);
}

void Driver::Find(const std::string& name, JsonWriter& answer)
{
    const auto& world = _engine->GetScope().Get<World>();
    bool isFound = false;
    answer.Key("objects");
    answer.BeginList();
    for (const Scene* scene : world.GetScenes())
    {
        std::vector<const GameObject*> objects(scene->GetRoots().rbegin(), scene->GetRoots().rend());
        while (!objects.empty())
        {
            const GameObject& object = *objects.back();
            objects.pop_back();
            objects.insert(objects.end(), object.GetChildren().rbegin(), object.GetChildren().rend());
            if (!IsNamed(object, name) || object.IsDying())
                continue;
            Describe(object, answer);
            isFound = true;
        }
    }
    answer.EndList();
    if (isFound)
        return;
    std::set<std::string> names;
    FindActive(world, [&](const GameObject& object) {
        if (object.GetName().find(name) != std::string::npos)
            names.insert(object.GetName());
        return false;
    });
    answer.Key("others");
    answer.Write(std::vector<std::string>(names.begin(), names.end()));
}

void Driver::ReadEvents(CommandWords& words, JsonWriter& answer)
{
    auto& journal = _engine->GetScope().Get<EventJournal>();
    journal.Flush();
    const std::string text = Files::Read(journal.GetFile()).content;
    const std::vector<std::string_view> lines = Text::Split(Text::Trim(text), '\n');
    auto line = lines.begin();
    std::string previous;
    while (!words.IsEmpty())
    {
        const std::string name = "  " + words.Next("an event");
        line = std::find_if(line, lines.end(), [&](std::string_view each) {
            const std::size_t at = each.find(name);
            return at != each.npos && (at + name.size() == each.size() || each[at + name.size()] == ' ');
        });
        if (line == lines.end())
            throw CommandFailed("the game has not noted" + name.substr(1) +
                                (previous.empty() ? "" : " after" + previous));
        previous = name.substr(1);
        ++line;
    }
    answer.Key("events");
    answer.Write(std::vector<std::string>(lines.begin(), lines.end()));
}

void Driver::Shoot(const std::string& file)
{
    Bitmap picture = _engine->TakePicture();
    const UiScreen& screen = _engine->GetScope().Get<UiScreen>();
    if (screen.GetSafeArea() != screen.GetBox())
        HatchOutside(screen.GetSafeArea(), picture);
    if (!SavePng(picture, file))
        throw CommandFailed("cannot write " + file);
}
