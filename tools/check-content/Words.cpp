// Words that two must know, and that nothing else compares: tags that the code asks for, variables of a behaviour,
// parts that an animation moves, moments that it calls.
#include "tools/check-content/Topics.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"

namespace
{
class WordsCheck
{
public:
    explicit WordsCheck(Content& content) : _content(content)
    {
        for (const auto& [path, text] : content.GetSources())
            _code += text;
        _figures = Files::Read(content.GetFolder() / "art/figures.json").content;
    }

    void Run()
    {
        for (const char* const folder : {"behaviours", "templates", "scenes", "animations", "settings"})
            for (const auto& file : std::filesystem::recursive_directory_iterator(_content.GetFolder() / folder))
                if (file.path().extension() == ".json")
                    Read(file.path());
        for (const File& file : _files)
            Learn(file.document->GetRoot());
        for (File& file : _files)
        {
            Check(file, file.document->GetRoot(), "");
            _content.Take(std::move(file.problems));
        }
    }

private:
    struct File
    {
        Problems problems;
        std::unique_ptr<JsonDocument> document;
    };
    void Read(const std::filesystem::path& path)
    {
        Problems told; // that it is no JSON
        if (auto document = JsonDocument::Parse(Files::Read(path).content, told))
            _files.push_back({Problems(path.string()), std::move(document)});
    }

    void Learn(const JsonValue& value)
    {
        for (const JsonValue& item : value.GetItems())
            Learn(item);
        for (const auto& [key, member] : value.GetMembers())
        {
            if (key == "name")
                _names.emplace(member.GetText());
            if (key == "variables")
                for (const auto& [variable, beginning] : member.GetMembers())
                    if (!value.Find("tree")) // there it is only set
                        _variables.emplace(variable);
            Learn(member);
        }
    }

    // `key` is what it stands under: an object of a template under none or "children", a component under its class.
    void Check(File& file, const JsonValue& value, std::string_view key)
    {
        for (const JsonValue& item : value.GetItems())
            Check(file, item, key);
        for (const auto& [name, member] : value.GetMembers())
        {
            if ((name == "tag" && (key.empty() || key == "children")) || name == "eventName")
                Expect(IsInCode(member.GetText()), file, member, member.GetText(), "no code asks for that");
            Check(file, member, name);
        }
        CheckKeys(file, value, key == "BehaviourTree" ? "variables" : "", "no behaviour has such a variable",
                  [this](const std::string& name) { return _variables.contains(name); });
        CheckKeys(file, value, key == "FeedbackCalls" ? "calls" : "", "no animation calls that",
                  [this](const std::string& name) { return _content.GetAnimations().Has(name); });
        if (file.problems.GetFile().find("animations") != std::string::npos)
            CheckKeys(file, value, "parts", "no figure and no template has such a part",
                      [this](const std::string& name) { return IsPart(name); });
    }
    template <class IsKnown>
    void CheckKeys(File& file, const JsonValue& value, std::string_view list, const char* fault, IsKnown isKnown)
    {
        for (const auto& [name, member] : value.Find(list).GetMembers())
            Expect(isKnown(std::string(name)), file, member, name, fault);
    }
    static void Expect(bool isRight, File& file, const JsonValue& value, std::string_view word, const char* fault)
    {
        if (isRight)
            return;
        const JsonDocument::Place place = file.document->Locate(value);
        file.problems.Add(true, place.line, place.path, Log::Format("\"{}\": {}", word, fault));
    }

    bool IsInCode(std::string_view word)
    {
        const auto [known, isNew] = _asked.try_emplace(std::string(word));
        if (isNew)
            known->second = _code.empty() || _code.find('"' + known->first + '"') != std::string::npos;
        return known->second;
    }
    // "root", "leg-near", "leg-near" of a rider, or the path of an object.
    bool IsPart(const std::string& name) const
    {
        return name == "root" || _names.contains(name.substr(name.rfind('/') + 1)) ||
               _figures.find('"' + name + '"') != std::string::npos ||
               _figures.find('-' + name + '"') != std::string::npos;
    }

    Content& _content;
    std::string _code, _figures;
    std::vector<File> _files;
    std::set<std::string> _names, _variables;
    std::map<std::string, bool> _asked;
};
} // namespace

void CheckWords(Content& content)
{
    WordsCheck(content).Run();
}
