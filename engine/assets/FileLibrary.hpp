// A folder of files of one kind, each read when it is first asked for by its name: NAME.json.
//
//     class Feedbacks : public FileLibrary<Feedback>
#pragma once

#include "engine/base/Json.hpp"
#include "engine/platform/Files.hpp"

#include <map>
#include <memory>

template <class T>
class FileLibrary
{
public:
    // The context outlives this.
    FileLibrary(std::filesystem::path folder, const FieldContext& context)
        : _folder(std::move(folder)), _context(&context)
    {}
    virtual ~FileLibrary() = default;

    bool Has(const std::string& name) const { return std::filesystem::exists(GetFile(name)); }
    // Never moves, and lives as long as this does. An empty one, with a word in the log, if there is none.
    const T& Get(const std::string& name);
    // Calls `visit(const T&)` for each file there is.
    template <class Visit>
    void VisitAll(Visit visit)
    {
        std::error_code error;
        for (const auto& file : std::filesystem::directory_iterator(_folder, error))
            visit(Get(file.path().stem().string()));
    }
    // Reads every file and tells all that is wrong with them.
    Problems Check();

protected:
    // Called once a file's fields are read. May Get other files, even ones that refer back to this.
    virtual void Complete(const std::string& /*name*/, T& /*read*/, Problems& /*problems*/) {}

private:
    std::filesystem::path GetFile(const std::string& name) const { return _folder / (name + ".json"); }

    std::filesystem::path _folder;
    const FieldContext* _context;
    std::map<std::string, std::unique_ptr<T>, std::less<>> _read;
    Problems* _checked = nullptr; // takes the faults while everything is checked
};

template <class T>
const T& FileLibrary<T>::Get(const std::string& name)
{
    auto& read = _read[name];
    if (read)
        return *read;
    read = std::make_unique<T>();
    Problems problems(GetFile(name).string());
    if (const FileRead file = Files::Read(problems.GetFile()); file.IsFound())
    {
        FromJson(file.content, *read, problems, *_context);
        Complete(name, *read, problems);
    }
    else
        problems.Fail("cannot be read");
    _checked ? _checked->Take(std::move(problems)) : problems.Log();
    return *read;
}

template <class T>
Problems FileLibrary<T>::Check()
{
    Problems all;
    _checked = &all;
    VisitAll([](const T&) {});
    _checked = nullptr;
    return all;
}
