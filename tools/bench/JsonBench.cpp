#include "tools/bench/Bench.hpp"

#include "engine/base/JsonValue.hpp"
#include "engine/platform/Files.hpp"
#include "game/config/BalanceDocument.hpp"
#include "game/config/Config.hpp"

#include <chrono>
#include <cstdlib>
#include <variant>

namespace
{
constexpr int Runs = 50;

struct Value;
using List = std::vector<Value>;
using Object = std::vector<std::pair<std::string, Value>>;
struct Value
{
    std::variant<std::monostate, bool, double, std::string, List, Object> data;
};

Value Keep(const JsonValue& json)
{
    switch (json.GetKind())
    {
    case JsonKind::Bool:
        return {json.GetBool()};
    case JsonKind::Number:
        return {json.GetNumber()};
    case JsonKind::Text:
        return {std::string(json.GetText())};
    case JsonKind::List:
    {
        const auto items = json.GetItems();
        List list;
        list.reserve(items.size());
        for (const JsonValue& item : items)
            list.push_back(Keep(item));
        return {std::move(list)};
    }
    case JsonKind::Object:
    {
        const auto members = json.GetMembers();
        Object object;
        object.reserve(members.size());
        for (const auto& [key, value] : members)
            object.emplace_back(key, Keep(value));
        return {std::move(object)};
    }
    default:
        return {};
    }
}

// The file named by JSON, else the balance document.
std::string ReadText()
{
    if (const char* const file = std::getenv("JSON"))
        return Files::Read(file).content;
    Problems problems;
    return JoinBalanceTables("content/config", problems).value_or("{}");
}

// Reading, without letting go of what was read.
template <class Read>
Samples Measure(Read read)
{
    const std::string text = ReadText();
    Samples samples;
    for (int run = 0; run < Runs; ++run)
    {
        Problems problems;
        const auto start = std::chrono::steady_clock::now();
        const auto kept = read(text, problems);
        samples.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        problems.Log();
    }
    return samples;
}
} // namespace

Samples MeasureJsonValues(int)
{
    return Measure([](const std::string& text, Problems& problems) {
        const auto document = JsonDocument::Parse(text, problems);
        return document ? Keep(document->GetRoot()) : Value();
    });
}

Samples MeasureTables(int)
{
    return Measure([](const std::string& text, Problems& problems) { return Config::Read(text, "", problems); });
}
