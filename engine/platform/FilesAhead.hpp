// Small files that another thread reads before anybody needs them. Opening hundreds of them is much of what a new level
// or window would else take of a frame.
#pragma once

#include "engine/platform/Files.hpp"

#include <atomic>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <vector>

class FilesAhead
{
public:
    FilesAhead() = default;
    ~FilesAhead();
    FilesAhead(const FilesAhead&) = delete;
    FilesAhead& operator=(const FilesAhead&) = delete;

    // Call it once: further calls do nothing.
    void Begin(std::vector<std::filesystem::path> files);
    // What is not there yet is read here and now.
    FileRead Read(const std::filesystem::path& file);

private:
    std::unordered_map<std::string, std::string> _contents;
    std::mutex _mutex;
    std::atomic<bool> _isEnding = false;
    std::thread _thread;
};
