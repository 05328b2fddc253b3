#include "engine/base/JsonValue.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/JsonElement.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>

namespace
{
simdjson::dom::array ItemsOf(const element& list)
{
    return list.get_array().value_unsafe();
}
simdjson::dom::object MembersOf(const element& object)
{
    return object.get_object().value_unsafe();
}

template <class T>
T Get(const JsonValue& json, T otherwise)
{
    T value;
    return json && !ToElement(json).get(value) ? value : otherwise;
}

// From // to the end of the line, but not in texts. No text spans lines, so only lines with a // are looked at.
void BlankComments(char* text, std::size_t size)
{
    const std::string_view all(text, size);
    std::size_t done = 0; // no text is open here
    for (std::size_t found = all.find("//"); found != std::string_view::npos; found = all.find("//", done))
    {
        const std::size_t line = all.substr(done, found - done).rfind('\n');
        std::size_t at = line == std::string_view::npos ? done : done + line;
        while (at < found)
        {
            if (all[at++] != '"')
                continue;
            while (at < size && all[at] != '"' && all[at] != '\n')
                at += all[at] == '\\' ? 2 : 1;
            ++at;
        }
        done = std::min(at, size);
        if (at == found)
        {
            done = std::min(all.find('\n', found), size);
            std::fill(text + found, text + done, ' ');
        }
    }
}

bool IsTooLong(const std::string& number)
{
    if (number.find_first_of(".eE") != std::string::npos)
        return std::isinf(std::strtod(number.c_str(), nullptr));
    std::int64_t whole = 0;
    std::uint64_t natural = 0;
    const char* const end = number.data() + number.size();
    return std::from_chars(number.data(), end, whole).ec == std::errc::result_out_of_range &&
           std::from_chars(number.data(), end, natural).ec != std::errc();
}

// The parser gives up a whole file for one number that no place can hold. Made a text, it is a fault of its own place
// only. False if there is none.
bool QuoteEndlessNumbers(char* text, std::size_t size)
{
    const std::string_view all(text, size);
    bool isAnyQuoted = false;
    for (std::size_t at = 0; at < size; ++at)
        if (all[at] == '"')
            while (++at < size && all[at] != '"')
                at += all[at] == '\\';
        else if (const std::size_t end = std::min(all.find_first_not_of("0123456789+-.eE", at), size); end > at)
        {
            if (end > at + 1 && IsTooLong(std::string(all.substr(at, end - at))))
            {
                text[at] = text[end - 1] = '"';
                isAnyQuoted = true;
            }
            at = end - 1;
        }
    return isAnyQuoted;
}

// Goes through a text value by value, strictly, and stops at its first fault or at the value of a given number. Slow
// and simple: the parser tells neither where a fault is nor where a value stood.
class Scan
{
public:
    explicit Scan(std::string_view text, std::size_t wanted = ~std::size_t(0)) : _text(text), _wanted(wanted)
    {
        if (Value() && Peek())
            Stop("nothing may follow here");
    }

    // Empty if there was none.
    const std::string& GetFault() const { return _fault; }
    int GetLine() const
    {
        const auto end = _text.begin() + static_cast<std::ptrdiff_t>(std::min(_at, _text.size()));
        return 1 + static_cast<int>(std::count(_text.begin(), end, '\n'));
    }

private:
    bool Stop(std::string fault)
    {
        _fault = std::move(fault);
        return false;
    }

    // The next letter that is no blank; 0 at the end.
    char Peek()
    {
        _at = std::min(_text.find_first_not_of(" \t\r\n", _at), _text.size());
        return _at < _text.size() ? _text[_at] : '\0';
    }

    bool Value()
    {
        const char first = Peek();
        if (_wanted-- == 0)
            return false;
        if (first == '{')
            return Entries('}');
        if (first == '[')
            return Entries(']');
        return first == '"' ? Quoted() : Word();
    }

    bool Entries(char end)
    {
        if (++_depth > simdjson::DEFAULT_MAX_DEPTH)
            return Stop("lists and objects lie too deep in each other here");
        const bool isWhole = EntriesWithin(end);
        --_depth;
        return isWhole;
    }

    bool EntriesWithin(char end)
    {
        ++_at;
        if (Peek() == end)
            return ++_at, true;
        for (;;)
        {
            if (end == '}')
            {
                if (Peek() != '"')
                    return Stop("a key in quotes is expected here");
                if (!Quoted())
                    return false;
                if (Peek() != ':')
                    return Stop("a colon is expected here");
                ++_at;
            }
            if (!Value())
                return false;
            const char next = Peek();
            if (next != ',' && next != end)
                return Stop(Log::Format("a comma or {} is expected here", end));
            ++_at;
            if (next == end)
                return true;
        }
    }

    bool Quoted()
    {
        std::size_t end = _at + 1;
        while (end < _text.size() && _text[end] != '"' && _text[end] != '\n')
            end += _text[end] == '\\' ? 2 : 1;
        if (end >= _text.size() || _text[end] == '\n')
            return Stop("this text has no closing quote");
        _at = end + 1;
        return true;
    }

    static std::string Shorten(std::string_view word)
    {
        constexpr std::size_t Longest = 40;
        return std::string(word.substr(0, Longest)) + (word.size() > Longest ? "…" : "");
    }

    bool Word()
    {
        const std::size_t end = std::min(_text.find_first_of(" \t\r\n,:[]{}\"", _at), _text.size());
        const std::string_view word = _text.substr(_at, end - _at);
        const bool isNumber = Text::ToNumber(word) && word.find_first_of("nN") == std::string_view::npos;
        if (!isNumber && word != "true" && word != "false" && word != "null")
            return Stop(word.empty() ? "a value is expected here" : Log::Format("\"{}\" is no value", Shorten(word)));
        _at = end;
        return true;
    }

    std::string_view _text;
    std::size_t _wanted;
    std::size_t _at = 0;
    std::size_t _depth = 0;
    std::string _fault;
};

// Counts the values before the target and says the way to it.
bool FindValue(const element& from, const JsonValue& target, std::size_t& before, std::string& path)
{
    if (ToValue(from) == target)
        return true;
    ++before;
    const std::size_t here = path.size();
    if (from.is_object())
        for (const auto member : MembersOf(from))
        {
            (path += here ? "." : "") += member.key;
            if (FindValue(member.value, target, before, path))
                return true;
            path.resize(here);
        }
    else if (from.is_array())
    {
        std::size_t index = 0;
        for (const element item : ItemsOf(from))
        {
            path += "[" + std::to_string(index++) + "]";
            if (FindValue(item, target, before, path))
                return true;
            path.resize(here);
        }
    }
    return false;
}
} // namespace

bool JsonValue::GetBool(bool otherwise) const
{
    return Get(*this, otherwise);
}

double JsonValue::GetNumber(double otherwise) const
{
    return Get(*this, otherwise);
}

std::string_view JsonValue::GetText(std::string_view otherwise) const
{
    return Get(*this, otherwise);
}

template <class Entry>
using ParserIterator = std::conditional_t<std::is_same_v<Entry, JsonMember>, simdjson::dom::object::iterator,
                                          simdjson::dom::array::iterator>;

static JsonValue ToEntry(const simdjson::dom::array::iterator& at)
{
    return ToValue(*at);
}
static JsonMember ToEntry(const simdjson::dom::object::iterator& at)
{
    return {at.key(), ToValue(at.value())};
}

template <class Entry>
void JsonRange<Entry>::Iterator::Read()
{
    if (_place != _end)
        _entry = ToEntry(std::bit_cast<ParserIterator<Entry>>(JsonAccess{_document, _place}));
}

template <class Entry>
void JsonRange<Entry>::Iterator::GoOn()
{
    auto here = std::bit_cast<ParserIterator<Entry>>(JsonAccess{_document, _place});
    _place = std::bit_cast<JsonAccess>(++here).place;
    Read();
}

template class JsonRange<JsonValue>;
template class JsonRange<JsonMember>;

template <class Entry, class Parsed>
JsonRange<Entry> JsonValue::MakeRange(const Parsed& parsed)
{
    const auto [document, first] = std::bit_cast<JsonAccess>(parsed.begin());
    JsonRange<Entry> range;
    range._begin._document = document;
    range._begin._place = first;
    range._begin._end = range._end._place = std::bit_cast<JsonAccess>(parsed.end()).place;
    range._begin.Read();
    range._size = parsed.size();
    return range;
}

JsonRange<JsonValue> JsonValue::GetItems() const
{
    return Is(JsonKind::List) ? MakeRange<JsonValue>(ItemsOf(ToElement(*this))) : JsonRange<JsonValue>();
}

JsonRange<JsonMember> JsonValue::GetMembers() const
{
    return Is(JsonKind::Object) ? MakeRange<JsonMember>(MembersOf(ToElement(*this))) : JsonRange<JsonMember>();
}

JsonValue JsonValue::Find(std::string_view key) const
{
    element found;
    return Is(JsonKind::Object) && !ToElement(*this).at_key(key).get(found) ? ToValue(found) : JsonValue();
}

struct JsonDocument::Parsed
{
    std::unique_ptr<char[]> text; // its comments blanked
    std::size_t size = 0;
    simdjson::dom::document document;
    element root;
};

JsonDocument::JsonDocument(std::unique_ptr<Parsed> parsed) : _parsed(std::move(parsed)) {}
JsonDocument::~JsonDocument() = default;

std::unique_ptr<JsonDocument> JsonDocument::Parse(std::string_view text, Problems& problems)
{
    text = Utf8::WithoutByteOrderMark(text);
    auto parsed = std::make_unique<Parsed>();
    parsed->size = text.size();
    parsed->text = std::make_unique_for_overwrite<char[]>(text.size() + simdjson::SIMDJSON_PADDING);
    std::memcpy(parsed->text.get(), text.data(), text.size());
    std::memset(parsed->text.get() + text.size(), 0, simdjson::SIMDJSON_PADDING);
    BlankComments(parsed->text.get(), text.size());

    simdjson::dom::parser parser; // what it needs for its work is more than the document takes
    const auto read = [&] {
        return parser.parse_into_document(parsed->document, parsed->text.get(), text.size(), false).get(parsed->root);
    };
    auto error = read();
    if (error && QuoteEndlessNumbers(parsed->text.get(), text.size()))
        error = read();
    if (error)
    {
        const Scan scan(std::string_view(parsed->text.get(), text.size()));
        const bool isFound = !scan.GetFault().empty();
        problems.Add(true, isFound ? scan.GetLine() : 0, "",
                     isFound ? scan.GetFault() : simdjson::error_message(error));
        return nullptr;
    }
    return std::unique_ptr<JsonDocument>(new JsonDocument(std::move(parsed)));
}

JsonValue JsonDocument::GetRoot() const
{
    return ToValue(_parsed->root);
}

JsonDocument::Place JsonDocument::Locate(const JsonValue& value) const
{
    Place place;
    std::size_t before = 0;
    if (value && FindValue(_parsed->root, value, before, place.path))
        place.line = Scan(std::string_view(_parsed->text.get(), _parsed->size), before).GetLine();
    return place;
}
