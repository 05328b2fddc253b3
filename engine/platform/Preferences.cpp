#include "engine/platform/Preferences.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Worker.hpp"

#include <mutex>

// Keeps the order of writes that different threads were asked for.
struct Preferences::Writer
{
    const std::filesystem::path file;
    const FileRights rights;
    Failure unreadable; // a file that could not even be read is not written over
    std::mutex mutex = {};
    std::uint64_t written = 0;

    Failure Write(std::uint64_t version, const std::string& content)
    {
        const std::lock_guard lock(mutex);
        if (unreadable || version <= written)
            return unreadable;
        Failure failure = Files::Replace(file, content, rights);
        if (failure)
            Log::Error("Settings are not saved: {}", *failure);
        else
            written = version;
        return failure;
    }
};

Preferences::Preferences(std::filesystem::path file, FileRights rights)
    : _writer(new Writer{std::move(file), rights, {}})
{
    const FileRead read = Files::ReadNewest(_writer->file, [this](const std::string& text) { return Read(text); });
    if (read.outcome != FileRead::Outcome::Failed)
        return;
    _writer->unreadable = read.reason;
    Log::Error("Settings start from their defaults and will not be kept: {}", read.reason);
}

void Preferences::Tick()
{
    if (_handedOver == _version)
        return;
    _handedOver = _version;
    _worker->Run(*this, [writer = _writer, version = _version, text = ToText()] { writer->Write(version, text); })
        .IgnoreErrors();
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
    return _writer->Write(_version, ToText());
}

bool Preferences::Read(const std::string& text)
{
    _values.clear();
    Problems problems(_writer->file.string());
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
