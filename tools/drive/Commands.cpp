// The commands of `drive`: their names, what --help says of them, and what they do.
#include "tools/drive/Driver.hpp"

#include "engine/base/JsonWriter.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/IPlayerRecord.hpp"
#include "tools/drive/CommandWords.hpp"
#include "tools/drive/ScreenFaults.hpp"

#include <algorithm>

std::span<const Driver::Command> Driver::GetCommands()
{
    static constexpr Command commands[] = {
        {"wait", "SECONDS", "lets game time pass",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             driver.Pass(words.Number("the seconds"));
         }},
        {"until", "TEXT SECONDS", "until an object of that name is active or that text is on screen, at most so long",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             const std::string text = words.Rest("what to wait for", 1);
             driver.Until(text, words.Number("the seconds"));
         }},
        {"hold", "KEY SECONDS", "keeps a key down: W, Up, Space, Back, ...; or several: D+Space",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             const std::string key = words.Next("a key");
             driver.Hold(key, words.Number("the seconds"));
         }},
        {"press", "KEY", "a short press",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             driver.Hold(words.Next("a key"), PressLength);
         }},
        {"stick", "X Y SECONDS", "the on-screen joystick; up is positive",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             const Vector2 direction = words.Place();
             driver.Stick(direction, words.Number("the seconds"));
         }},
        {"ride", "NAME, or X Y",
         "rides there by the joystick: to the nearest object of that name or component class, or to a\n"
         "place of the world; stops where the joystick goes, as it does for a popup",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             if (words.IsPlace())
                 return driver.Ride([place = words.Place()] { return place; });
             const Ref<GameObject> target(&driver.FindNearest(words.Rest("a name")));
             driver.Ride([target, last = Vector2()]() mutable { return last = target ? target->GetPosition() : last; });
         }},
        {"tap", "NAME, or X Y",
         "a finger on that object, which fails if something covers it; or on that pixel, from the\n"
         "bottom left",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             const Vector2 place = words.IsPlace() ? words.Place() : driver.FindTouchable(words.Rest("a name"));
             driver.Drag(place, place, 0, PressLength);
         }},
        {"drag", "NAME to NAME", "a finger from one object to another; or X1 Y1 X2 Y2 SECONDS, from pixel to pixel",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             if (words.IsPlace())
             {
                 const Vector2 from = words.Place(), to = words.Place();
                 return driver.Drag(from, to, words.Number("the seconds"), 0);
             }
             const std::string names = words.Rest("two names");
             const std::size_t middle = names.find(" to ");
             if (middle == std::string::npos)
                 throw CommandFailed("say from what \"to\" what");
             const Vector2 from = driver.FindTouchable(names.substr(0, middle));
             driver.Drag(from, driver.FindPixel(names.substr(middle + 4)), DragLength, PressLength);
         }},
        {"type", "TEXT", "into the field that was tapped",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             driver.Type(words.Rest("a text"));
         }},
        {"cheat", "TEXT = VALUE", "what a tester's menu does, by the text it has there",
         [](Driver& driver, CommandWords& words, JsonWriter& answer) {
             driver.Cheat(words.Rest("a cheat's text"), answer);
         }},
        {"find", "NAME",
         "the objects of that name or component class, and the health of what lives; without any, says\n"
         "which names have it in them",
         [](Driver& driver, CommandWords& words, JsonWriter& answer) {
             driver.Find(words.Rest("a name"), answer);
         }},
        {"faults", "", "texts and rows that do not fit and buttons out of reach, of the topmost popup or the display",
         [](Driver& driver, CommandWords&, JsonWriter& answer) {
             Scope& scope = driver._engine->GetScope();
             answer.Key("faults");
             answer.Write(FindScreenFaults(scope, scope.Get<World>()));
         }},
        {"popup", "ID [FILE.json or {...}]", "opens a popup; the file or text has what it is told",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             const std::string id = words.Next("the id of a popup");
             driver.OpenPopup(id, words.IsEmpty() ? "" : words.Rest("a file"));
         }},
        {"fits", "ID [FILE.json or {...}]",
         "the same, and closes it; fails if it has faults on a phone, with cut-outs or on a tablet",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             const std::string id = words.Next("the id of a popup");
             driver.CheckWindow(id, words.IsEmpty() ? "" : words.Rest("a file"));
         }},
        {"events", "[NAME NAME ...]", "what the game has noted; fails unless these are among it, in this order",
         [](Driver& driver, CommandWords& words, JsonWriter& answer) {
             driver.ReadEvents(words, answer);
         }},
        {"record", "", "the player's record as it would be saved",
         [](Driver& driver, CommandWords&, JsonWriter& answer) {
             const auto* const record = driver._engine->GetScope().Find<IPlayerRecord>();
             if (!record)
                 throw CommandFailed("there is no record yet");
             answer.Key("record");
             answer.Json(record->ToJson());
         }},
        {"shot", "FILE.png", "the picture a player would see",
         [](Driver& driver, CommandWords& words, JsonWriter&) {
             driver.Shoot(words.Rest("a file"));
         }},
        {"background", "", "the phone puts the game away",
         [](Driver& driver, CommandWords&, JsonWriter&) {
             driver._engine->Tell(ApplicationNotice::Pause);
         }},
        {"resume", "", "and takes it out again",
         [](Driver& driver, CommandWords&, JsonWriter&) {
             driver._engine->Tell(ApplicationNotice::Resume);
         }},
        {"quit", "", "the phone ends the game",
         [](Driver& driver, CommandWords&, JsonWriter&) {
             driver._engine->Tell(ApplicationNotice::Quit);
             driver._engine.reset();
         }},
    };
    return commands;
}

const Driver::Command& Driver::FindCommand(const std::string& name)
{
    const auto found = std::ranges::find(GetCommands(), name, &Command::name);
    if (found == GetCommands().end())
        throw CommandFailed("there is no command \"" + name + "\"");
    return *found;
}

std::string Driver::GetHelp()
{
    constexpr std::size_t Column = 30; // where it says what they do
    std::string help;
    for (const Command& command : GetCommands())
    {
        std::string usage = std::string(command.name) + " " + std::string(command.arguments);
        usage.resize(std::max(usage.size() + 1, Column), ' ');
        help += usage + Text::Replace(command.effect, "\n", "\n" + std::string(Column, ' ')) + "\n";
    }
    return help;
}
