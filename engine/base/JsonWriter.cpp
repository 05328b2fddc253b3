#include "engine/base/JsonWriter.hpp"

#include "engine/base/Log.hpp"

#include <charconv>
#include <cmath>

namespace
{
void WriteList(const ListType& type, const void* value, JsonWriter& writer)
{
    const auto* element = static_cast<const std::byte*>(type.first(value));
    writer.BeginList();
    for (std::size_t left = type.count(value); left > 0; --left, element += type.elementSize)
        writer.Write(*type.element, element);
    writer.EndList();
}

void WriteMap(const MapType& type, const void* value, JsonWriter& writer)
{
    writer.BeginObject();
    type.visit(value, [&](const MapKey& key, const void* entry) {
        const std::string_view name = KeyName(type, key);
        writer.Key(name.empty() ? KeyText(type, key) : name);
        writer.Write(*type.value, entry);
    });
    writer.EndObject();
}

// With its class, from which it is made anew.
void WriteObject(const PolymorphicType& type, const void* value, JsonWriter& writer)
{
    const void* object = type.get(value);
    if (!object)
        return writer.Null();
    const ClassRegistry* const classes = writer.GetContext().classes;
    const DescribedClass* described = classes ? classes->Find(*type.base, type.classOf(value)) : nullptr;
    if (!described)
    {
        Log::Error("A {} is not written, since its class is not in the registry.", type.classOf(value).name());
        return writer.Null();
    }
    writer.BeginObject();
    writer.Key("type");
    writer.Text(described->name);
    writer.WriteFields(described->record->As<RecordType>().fields(), object);
    writer.EndObject();
}
} // namespace

JsonWriter::JsonWriter(std::string& out, Dialect dialect, Layout layout, const FieldContext& context)
    : _out(out), _dialect(dialect), _layout(layout), _context(context)
{}

void JsonWriter::Write(const ValueType& type, const void* value)
{
    switch (type.kind)
    {
    case ValueKind::Bool:
        return Bool(*static_cast<const bool*>(value));
    case ValueKind::Integer:
    {
        const auto& integer = type.As<IntegerType>();
        const std::int64_t number = LoadInteger(value, integer.size, integer.isSigned);
        return integer.isSigned ? Integer(number) : Unsigned(static_cast<std::uint64_t>(number));
    }
    case ValueKind::Float:
        return type.As<FloatType>().size == sizeof(float) ? Number(*static_cast<const float*>(value))
                                                          : Number(*static_cast<const double*>(value));
    case ValueKind::Text:
        return Text(*static_cast<const std::string*>(value));
    case ValueKind::Enum:
    {
        const auto& names = type.As<EnumType>();
        const std::int64_t number = LoadInteger(value, names.size, names.isSigned);
        std::string_view name;
        if (_dialect == Dialect::Balance && names.names)
            name = names.names().NameOf(number);
        return name.empty() ? Integer(number) : Text(name);
    }
    case ValueKind::List:
        return WriteList(type.As<ListType>(), value, *this);
    case ValueKind::Map:
        return WriteMap(type.As<MapType>(), value, *this);
    case ValueKind::Optional:
    {
        const auto& optional = type.As<OptionalType>();
        const void* element = optional.get(value);
        return element ? Write(*optional.element, element) : Null();
    }
    case ValueKind::Polymorphic:
        return WriteObject(type.As<PolymorphicType>(), value, *this);
    case ValueKind::Record:
        BeginObject();
        WriteFields(type.As<RecordType>().fields(), value);
        return EndObject();
    case ValueKind::Custom:
        return type.As<CustomType>().write(value, *this);
    }
}

void JsonWriter::WriteFields(const FieldList& fields, const void* record)
{
    for (const Field& field : fields)
    {
        if (!field.IsComputed())
        {
            Key(field.key);
            Write(*field.type, field.In(record));
        }
        else if (_dialect == Dialect::Record)
        {
            Key(field.key);
            field.compute(field.Base(record), [&](const void* value) { Write(*field.type, value); });
        }
    }
}

void JsonWriter::Key(std::string_view key)
{
    Separate();
    Quote(key);
    _out += _layout == Layout::Compact ? ":" : ": ";
    _isAfterKey = true;
}

void JsonWriter::Json(std::string_view value)
{
    Separate();
    _out += value;
}

void JsonWriter::Null()
{
    Separate();
    _out += "null";
}

void JsonWriter::Bool(bool value)
{
    Separate();
    _out += value ? "true" : "false";
}

void JsonWriter::Integer(std::int64_t value)
{
    Digits(value);
}
void JsonWriter::Unsigned(std::uint64_t value)
{
    Digits(value);
}
void JsonWriter::Number(double value)
{
    std::isfinite(value) ? Digits(value) : Null(); // JSON has no word for the others
}
void JsonWriter::Number(float value)
{
    std::isfinite(value) ? Digits(value) : Null();
}

void JsonWriter::Text(std::string_view value)
{
    Separate();
    Quote(value);
}

void JsonWriter::Begin(char bracket)
{
    Separate();
    _out += bracket;
    ++_depth;
    _isFirst = true;
}

void JsonWriter::End(char bracket)
{
    --_depth;
    if (!_isFirst)
        NewLine();
    _out += bracket;
    _isFirst = false;
}

// Before every value and key: what parts it from the one before.
void JsonWriter::Separate()
{
    if (std::exchange(_isAfterKey, false))
        return;
    if (!std::exchange(_isFirst, false))
        _out += ',';
    if (_depth > 0)
        NewLine();
}

void JsonWriter::NewLine()
{
    if (_layout == Layout::Indented)
        _out.append(1, '\n').append(static_cast<std::size_t>(_depth) * 2, ' ');
}

void JsonWriter::Quote(std::string_view text)
{
    _out += '"';
    std::size_t done = 0;
    for (std::size_t i = 0; i < text.size(); ++i)
    {
        const char letter = text[i];
        if (letter != '"' && letter != '\\' && static_cast<unsigned char>(letter) >= 0x20)
            continue;
        _out += text.substr(done, i - done);
        done = i + 1;
        constexpr std::string_view Codes = "\"\\\n\r\t", Letters = "\"\\nrt";
        if (const std::size_t known = Codes.find(letter); known != std::string_view::npos)
            (_out += '\\') += Letters[known];
        else
            ((_out += "\\u00") += "01"[letter >> 4]) += "0123456789abcdef"[letter & 15];
    }
    (_out += text.substr(done)) += '"';
}

template <class Value>
void JsonWriter::Digits(Value value)
{
    Separate();
    char digits[32];
    _out.append(digits, std::to_chars(digits, digits + sizeof(digits), value).ptr);
}
