// Names of content that stand in the code, which nobody looks up before a player gets there; and what the code needs
// but nothing binds. Read from the sources beside the content, if there are any.
#include "tools/check-content/Topics.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"

namespace
{
// Strips each source of its comments and quoted texts, then searches what is left as plain text,
// without a parser. Run starts with CheckType, which tests names in declarations and notes in
// _takers which functions take a name and at which place. Only when that map is complete can the
// literals handed to those functions be looked up, so this order must stay. The spelling of the
// other literals comes next, and at the end CheckNeeds compares the classes that are needed with
// those that somebody provides. Findings are gathered as Problems for a path and given to the
// Content by Take.
constexpr std::string_view Capitals = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr std::string_view Smalls = "abcdefghijklmnopqrstuvwxyz";
constexpr std::string_view Digits = "0123456789";

// Part may be a single letter or a text, since find takes both.
template <class Part>
bool Contains(std::string_view text, const Part& part)
{
    return text.find(part) != text.npos;
}
// Looks the letter up in the lists above, so bytes of UTF-8 beyond ASCII are simply not found,
// while std::isalnum would need a cast for negative values of char.
bool IsLetterOrDigit(char letter)
{
    return Contains(Capitals, letter) || Contains(Smalls, letter) || Contains(Digits, letter);
}
bool IsOfWord(char letter)
{
    return IsLetterOrDigit(letter) || letter == '_';
}

struct Literal
{
    // The place of the opening quote in Source::code. The closing one is at + text.size() + 1, as
    // the text is kept as written, with its escapes.
    std::size_t at;
    std::string text;
};

// One file: its code without comments and with nothing between the quotes, and what stood there.
struct Source
{
    // The code keeps the length of the file, because what is removed becomes blanks. So places
    // found in it fit the literals and the count of lines.
    std::string path, code;
    std::vector<Literal> literals;

    // Goes through the text once and jumps over each comment or literal as a whole. That keeps a
    // // inside quotes from starting a comment, and an apostrophe inside a comment from starting a
    // literal. Both helpers return the place where they stopped, at the end of the line or at the
    // closing quote, and the ++at of the loop steps over it.
    explicit Source(std::string itsPath, std::string text) : path(std::move(itsPath)), code(std::move(text))
    {
        for (std::size_t at = 0; at < code.size(); ++at)
            if (code.compare(at, 2, "//") == 0)
                at = Blank(at, std::min(code.find('\n', at), code.size()));
            else if (code[at] == '"' || (code[at] == '\'' && !IsLetterOrDigit(code[at - 1]))) // else it parts digits
                at = TakeLiteral(at);
    }

    // Lines count from 1, so a place before the first line break gives 1.
    int GetLine(std::size_t at) const
    {
        return 1 + static_cast<int>(std::count(code.begin(), code.begin() + static_cast<std::ptrdiff_t>(at), '\n'));
    }
    // The first that is no blank, from there on or back.
    char GetNext(std::size_t at) const { return code[std::min(code.find_first_not_of(" \n", at), code.size() - 1)]; }
    char GetLast(std::size_t at) const { return code[code.find_last_not_of(" \n", at)]; }

private:
    // Fills from the first place up to but not including the end, so the line break after a
    // comment stays and the lines still count right.
    std::size_t Blank(std::size_t from, std::size_t end)
    {
        std::fill(code.begin() + static_cast<std::ptrdiff_t>(from), code.begin() + static_cast<std::ptrdiff_t>(end),
                  ' ');
        return end;
    }
    // A backslash skips two letters, so the quote in "a\"b" does not end the text. A backslash as
    // the last letter of the file would carry the end one too far, hence the std::min. The text
    // has to be copied before Blank wipes it. Letters in single quotes are wiped but not kept:
    // otherwise a '"' would open a text that is none.
    std::size_t TakeLiteral(std::size_t at)
    {
        std::size_t end = at + 1;
        while (end < code.size() && code[end] != code[at] && code[end] != '\n')
            end += code[end] == '\\' ? 2 : 1;
        end = std::min(end, code.size());
        if (code[at] == '"')
            literals.push_back({at, code.substr(at + 1, end - at - 1)});
        return Blank(at + 1, end);
    }
};

// The types of names, and where in the content these are looked up.
constexpr std::string_view Animations = "animations", Keys = "settings/input-actions.json";
// The first part is searched in the code just as it is written here. The second is a folder for
// HasFile, apart from Keys, art and the animations, for which Has() looks elsewhere first.
constexpr std::pair<std::string_view, std::string_view> NameTypes[] = {{"TemplateName", "templates"},
                                                                       {"SpriteName", "art"},
                                                                       {"SpriteAddress", "art"},
                                                                       {"SettingsFile", "settings"},
                                                                       {"ActionName", Keys},
                                                                       {"AnimationName", Animations},
                                                                       {"NameIn<AnimationNames>", Animations},
                                                                       {"NameIn<AnimationSets>", Animations},
                                                                       {"NameIn<Feedbacks>", "feedback"},
                                                                       {"NameIn<Music>", "music"},
                                                                       {"NameIn<Audio>", "sounds"}};

// Functions of these names are told all kinds of things.
constexpr std::string_view CommonVerbs[] = {"Get", "Show", "Read", "Write"};

// These speak to the server, to the statistics and to the phone in words of their own.
constexpr std::string_view OtherWords[] = {"game/analytics/",        "game/debug/",          "game/services/analytics/",
                                           "game/services/consent/", "game/services/rules/", "game/services/server/",
                                           "game/services/rateme/",  "game/reserve/",        "Tracker."};

// Who says one of these says who there is to be needed: services, components, tasks.
constexpr std::string_view Lists[] = {"Bind<",      "Make<",       "Keep<",        "BindExisting<", "List<",
                                      "types.Add<", "cheats.Add<", "CanBeNeeded<", "AddBehaviour<", "Create<"};

class SourcesCheck
{
public:
    // The sources are stripped once, here, as each later check goes over all of them again. The
    // two files are kept as raw text, since names are merely searched in them between their
    // quotes.
    explicit SourcesCheck(Content& content) : _content(content)
    {
        for (const auto& [path, text] : content.GetSources())
            _sources.emplace_back(path, text);
        _keys = Files::Read(content.GetFolder() / Keys).content;
        _figures = Files::Read(content.GetFolder() / "art/figures.json").content;
    }

    void Run()
    {
        for (const auto& [type, folder] : NameTypes)
            CheckType(type, folder);
        for (const Source& source : _sources)
        {
            Problems problems(source.path);
            // A literal that stands in no call gives an empty function name, which CheckType never
            // puts into the map, so it is passed over here.
            for (const Literal& literal : source.literals)
                if (const auto folders = _takers.find(FindArgument(source.code, literal.at)); folders != _takers.end())
                    Check(source, literal, folders->second, problems);
            // In this file each literal is the name of a scene, whatever type or call it stands
            // in.
            if (source.path.ends_with("/SceneNames.hpp"))
                for (const Literal& literal : source.literals)
                    Check(source, literal, {"scenes"}, problems);
            // Sources outside of game/ may use words that look like keys or names of files without
            // being any.
            if (source.path.starts_with("game/") &&
                std::ranges::none_of(OtherWords, [&](std::string_view part) { return Contains(source.path, part); }))
                for (const Literal& literal : source.literals)
                    CheckSpelling(source, literal, problems);
            _content.Take(std::move(problems));
        }
        CheckNeeds();
    }

private:
    // The word that begins at or after that place.
    static std::string GetWord(const std::string& code, std::size_t at)
    {
        // Skips to the first letter, digit or underscore. If there is none, both ends meet at the
        // end of the code and the word is empty.
        const auto start = std::find_if(code.begin() + static_cast<std::ptrdiff_t>(at), code.end(), IsOfWord);
        return {start, std::find_if_not(start, code.end(), IsOfWord)};
    }
    // Passes over a leading const, so Needed<const Shop> and Needed<Shop> both mean Shop.
    static std::string GetClass(const std::string& code, std::size_t at)
    {
        const std::string first = GetWord(code, at);
        return first == "const" ? GetWord(code, code.find(first, at) + first.size()) : first;
    }
    // Hands on the place right behind the words, where the name to be read begins. Comments and
    // literals are blank by now, so what is merely mentioned there is not visited.
    template <class Visit>
    void VisitAll(std::string_view words, Visit visit) const
    {
        for (const Source& source : _sources)
            for (std::size_t at = source.code.find(words); at != std::string::npos;
                 at = source.code.find(words, at + 1))
                visit(source, at + words.size());
    }

    // Held by others, which hand it what it needs.
    bool IsMember(const std::string& name) const
    {
        // Looks for a member written as a type, a blank and a name with an underscore in front,
        // such as " Shop _shop". The blank before the type keeps a longer name with the same end
        // from matching.
        return std::ranges::any_of(
            _sources, [words = " " + name + " _"](const Source& source) { return Contains(source.code, words); });
    }

    void CheckNeeds()
    {
        // Both sets have to be filled from all sources before the first Needed< is judged, as a
        // class may be bound in a file that comes later. The Scope is there from the start,
        // without a line that binds it.
        std::set<std::string> there = {"Scope"}, bases;
        for (const std::string_view list : Lists)
            VisitAll(list, [&](const Source& source, std::size_t at) {
                const std::size_t end = source.code.find('>', at);
                // Takes the list apart at its commas: Bind<Shop, const Wallet> adds Shop and
                // Wallet. After the last name no comma is found before the end, so at becomes end
                // + 1 and the loop stops.
                for (; at < end; at = std::min(source.code.find(',', at), end) + 1)
                    there.insert(GetClass(source.code, at));
            });
        // A class from which others derive need not be made itself. For Refreshing the name
        // between its brackets counts as a base as well.
        for (const char* const base : {"public ", "public Refreshing<"})
            VisitAll(base, [&](const Source& source, std::size_t at) { bases.insert(GetWord(source.code, at)); });
        // All parts of the record are bound.
        VisitAll("\nstruct ", [&](const Source& source, std::size_t at) {
            if (source.path.starts_with("game/playerdata/record/"))
                there.insert(GetWord(source.code, at));
        });
        VisitAll(" Needed<", [&](const Source& source, std::size_t at) {
            if (source.path.starts_with("game/reserve/"))
                return;
            const std::string needed = GetClass(source.code, at);
            // The class that needs something is the last one before that place that begins a line;
            // 7 is the length of the searched words with their line break, so start is where its
            // name begins.
            const std::size_t start = source.code.rfind("\nclass ", at) + 7;
            const std::string by = GetWord(source.code, start);
            Problems problems(source.path);
            // The two findings exclude each other: as long as nobody makes the class itself, what
            // it needs is not reported.
            if (!there.contains(by) && !bases.contains(by) && !IsMember(by))
                problems.Add(true, source.GetLine(start), by,
                             "nobody makes one: bind it in game/app/SceneScopes.cpp, or list it if it is a component");
            else if (!there.contains(needed))
                problems.Add(true, source.GetLine(at), by,
                             "nothing binds the " + needed + " that it needs: see game/app/SceneScopes.cpp");
            _content.Take(std::move(problems));
        });
    }

    // Names in declarations of that type. A function that takes one is remembered: what it is told is one as well.
    void CheckType(std::string_view type, std::string_view folder)
    {
        // The brackets are cut off here, so all the NameIn types share one entry with the folders
        // of each. A literal in such a call passes if any of these folders has it.
        _takers[{GetWord(std::string(type), 0), 0}].insert(folder); // TemplateName("…")
        // The two ends cover a name taken by value and one taken by reference.
        for (const char* const end : {" ", "& "})
            VisitAll(std::string(type) + end, [&](const Source& source, std::size_t at) {
                // For a parameter this is its function and its place there: in Create(int count,
                // SpriteName icon) it gives Create and 1. Functions are told apart by name and
                // place alone, so those of the same name share their folders.
                const Argument taken = FindArgument(source.code, at);
                if (!taken.first.empty() && std::ranges::find(CommonVerbs, taken.first) == std::end(CommonVerbs))
                    _takers[taken].insert(folder);
                Problems problems(source.path);
                // Literals up to the first of these signs belong to the declaration, including
                // those of a list in braces. A bracket or semicolon ends it, so that the literals
                // of the next statement are not taken for names.
                for (const Literal& literal : source.literals)
                    if (literal.at > at && literal.at < source.code.find_first_of(";()&", at))
                        Check(source, literal, {folder}, problems);
                _content.Take(std::move(problems));
            });
    }

    // In whose parentheses that stands, and behind how many commas.
    using Argument = std::pair<std::string, int>;
    // Walks back from the place and skips whatever is closed in between. From the text in
    // Add(Make(a, b), "x") it counts one comma, enters the brackets of Make at depth 1 where
    // commas do not count, leaves them and ends at Add with place 1. If the open bracket is no
    // round one, or a semicolon comes first, the answer is empty.
    static Argument FindArgument(const std::string& code, std::size_t at)
    {
        int depth = 0, place = 0;
        while (at-- > 1 && (depth > 0 || code[at] != ';'))
        {
            // Angle brackets after a blank or a minus are comparisons and arrows, as in a < b or
            // a->b. Counted as brackets, they would upset the depth.
            const bool isCompared = Contains("<>", code[at]) && Contains("- ", code[at - 1]);
            if (Contains(")]}>", code[at]) && !isCompared)
                ++depth;
            else if (Contains("([{<", code[at]) && !isCompared && depth-- == 0)
                return code[at] == '(' ? Argument(GetFunction(code, at), place) : Argument();
            else if (depth == 0 && code[at] == ',')
                ++place;
        }
        return {};
    }
    // "Create" of Create<RewardCell>(
    static std::string GetFunction(const std::string& code, std::size_t end)
    {
        // First goes back over the arguments in angle brackets, nested ones included, until each >
        // has met its <. What stands before them is the name.
        for (int depth = 0; end > 0 && (depth > 0 || code[end - 1] == '>'); --end)
            depth += (code[end - 1] == '>') - (code[end - 1] == '<');
        std::size_t start = end;
        while (start > 0 && IsOfWord(code[start - 1]))
            --start;
        return code.substr(start, end - start);
    }

    void Check(const Source& source, const Literal& literal, const std::set<std::string_view>& folders,
               Problems& problems) const
    {
        // "paid-" + currency: something begins so.
        const bool isBeginning = source.GetNext(literal.at + literal.text.size() + 2) == '+';
        // A text behind a plus is the tail of a name that is put together at run time, so it
        // cannot be looked up alone. One folder that has the name is enough; if none has it, each
        // is reported.
        if (literal.text.empty() || source.GetLast(literal.at - 1) == '+' ||
            std::ranges::any_of(folders, [&](auto folder) { return Has(folder, literal.text, isBeginning); }))
            return;
        for (const std::string_view folder : folders)
            problems.Add(true, source.GetLine(literal.at), "",
                         Log::Format("content/{} has no \"{}\"", folder, literal.text));
    }
    bool Has(std::string_view folder, const std::string& name, bool isBeginning) const
    {
        const std::set<std::string>& animations = _content.GetAnimations().names;
        // lower_bound serves both questions, because the names are sorted: if anything begins with
        // "walk-", the first name not below it does. An animation that is not found here still
        // gets its chance as a file below.
        if (const auto found = animations.lower_bound(name); folder == Animations && found != animations.end())
            if (isBeginning ? found->starts_with(name) : *found == name)
                return true;
        if (folder == Keys)
            return Contains(_keys, '"' + name + '"');
        if (folder == "art")
            return _content.GetSprites().Has(name);
        // Just the last part of a path is compared, so folders within the name play no role.
        return _content.HasFile(std::string(folder), std::filesystem::path(name).filename(), isBeginning);
    }

    // KEYS_OF_TEXTS and names-of-files are known by how they are written, wherever they stand.
    void CheckSpelling(const Source& source, const Literal& literal, Problems& problems) const
    {
        const std::string& text = literal.text;
        // Asks for at least one joint, a letter at the start, and nothing but letters of that
        // case, digits and joints: SHOP_TITLE and item-2 fit, SHOP and 2-items do not. An empty
        // text fails at the joint, before its first letter is read.
        const auto isWritten = [&](std::string_view letters, char joint) {
            return text.find(joint) != text.npos && Contains(letters, text[0]) &&
                   std::ranges::all_of(text, [&](char letter) {
                       return Contains(letters, letter) || Contains(Digits, letter) || letter == joint;
                   });
        };
        // A key that ends with the joint is the beginning of a longer one and is not looked up.
        if (isWritten(Capitals, '_') && !_content.GetTexts().keys.contains(text) && !text.ends_with('_'))
            problems.Add(true, source.GetLine(literal.at), "", "texts/texts.txt has no \"" + text + "\"");
        const bool isBeginning = text.ends_with('-');
        // For a beginning the closing quote is left off in the search, so "paid- also finds
        // "paid-gold" among the figures.
        if (isWritten(Smalls, '-') && !_content.HasFile("", text, isBeginning) && !_content.GetSprites().Has(text) &&
            !Contains(_figures, '"' + text + (isBeginning ? "" : "\"")))
            problems.Add(true, source.GetLine(literal.at), "", "nothing in content is called \"" + text + "\"");
    }

    Content& _content;
    std::vector<Source> _sources;
    // The views point to the constants in NameTypes, so they stay valid as long as the program
    // runs.
    std::map<Argument, std::set<std::string_view>> _takers; // of names, and the folders of these
    std::string _keys;
    std::string _figures; // whose parts have names, too
};
} // namespace

void CheckSources(Content& content)
{
    SourcesCheck(content).Run();
}
