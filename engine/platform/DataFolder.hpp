// The folder that keeps everything the game writes on this device: records, preferences, downloads. It survives updates
// and goes when the game is removed.
#pragma once

#include <filesystem>
#include <string>

class DataFolder
{
public:
    // Makes the folder if it is missing, and keeps other programs out of it: two that save into the same files would
    // destroy each other's work. Throws if it cannot be made or is in use.
    explicit DataFolder(std::filesystem::path path);
    DataFolder(const DataFolder&) = delete;
    DataFolder& operator=(const DataFolder&) = delete;
    ~DataFolder();

    // Where the system wants a program of this name to keep its data.
    static std::filesystem::path DefaultPath(const std::string& productName);
    // Where it keeps what can be made anew: painted pictures, compiled shaders. Whoever chose a data folder of his own
    // finds it there, too.
    static std::filesystem::path CachePath(const std::filesystem::path& data, const std::string& productName);

    const std::filesystem::path& GetPath() const { return _path; }
    // False if nothing more can be saved there: the disk is full, or must not be written. It tries to, which takes a
    // moment.
    bool HasRoom() const;
    std::filesystem::path operator/(const std::filesystem::path& name) const { return _path / name; }

private:
    const std::filesystem::path _path;
    int _lock;
};
