#include "engine/platform/Preferences.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Worker.hpp"

Preferences::Preferences(std::filesystem::path file, FileRights rights) : _file(std::move(file), rights)
{
    const FileRead read = _file.Read([this](const std::string& text) { return Read(text); });
    if (read.outcome == FileRead::Outcome::Failed)
        Log::Error("Settings start from their defaults and will not be kept: {}", read.reason);
}

void Preferences::Tick()
{
    if (_handedOver == _version)
        return;
    _handedOver = _version;
    _file.Save(*_worker, *this, _version, ToText()).Catch(*this, [this](const std::exception_ptr& error) {
        Report(ErrorText(error));
    });
}

void Preferences::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Quit)
        (void)Flush();
}

void Preferences::Dispose()
{
    (void)Flush();
}

std::string Preferences::GetText(const std::string& name, std::string otherwise) const
{
    const auto found = _values.find(name);
    const auto* const text = found == _values.end() ? nullptr : std::get_if<std::string>(&found->second);
    return text ? *text : otherwise;
}

std::int64_t Preferences::GetInteger(const std::string& name, std::int64_t otherwise) const
{
    const auto found = _values.find(name);
    const auto* const number = found == _values.end() ? nullptr : std::get_if<std::int64_t>(&found->second);
    return number ? *number : otherwise;
}

void Preferences::Set(const std::string& name, Value value)
{
    const auto [place, isNew] = _values.try_emplace(name, value);
    if (!isNew && place->second == value)
        return;
    place->second = std::move(value);
    ++_version;
}

void Preferences::Delete(const std::string& name)
{
    _version += _values.erase(name);
}

Failure Preferences::Flush()
{
    _handedOver = _version;
    Failure failure = _file.SaveNow(_version, ToText());
    Report(failure);
    return failure;
}

// Once: a full disk stays full, and something changes every few seconds.
void Preferences::Report(const Failure& failure)
{
    if (failure && !std::exchange(_hasFailed, true))
        Log::Error("Settings are not saved: {}", *failure);
}

bool Preferences::Read(const std::string& text)
{
    _values.clear();
    Problems problems(_file.GetPath().string());
    const auto document = JsonDocument::Parse(text, problems);
    if (!document || !document->GetRoot().Is(JsonKind::Object))
        return false;
    const FieldContext context;
    JsonReader reader(*document, problems, context);
    for (const auto& [name, value] : document->GetRoot().GetMembers())
    {
        std::int64_t number = 0;
        if (value.Is(JsonKind::Text))
            _values[std::string(name)] = std::string(value.GetText());
        else if (reader.Read(number, value))
            _values[std::string(name)] = number;
    }
    problems.Log();
    return true;
}

std::string Preferences::ToText() const
{
    std::string text;
    const FieldContext context;
    JsonWriter writer(text, Dialect::Record, Layout::Indented, context);
    writer.BeginObject();
    for (const auto& [name, value] : _values)
    {
        writer.Key(name);
        std::visit([&](const auto& known) { writer.Write(known); }, value);
    }
    writer.EndObject();
    return text;
}
