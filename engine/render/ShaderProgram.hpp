// A program for the graphics card. The driver compiles it once; from the next start on it comes ready from a file,
// which saves a tenth of the time to the first picture.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>

class ShaderProgram
{
public:
    // Without a file it is compiled each time. What is in the file only counts for the same texts and the same driver.
    ShaderProgram(const std::string& vertexText, const std::string& fragmentText, const std::filesystem::path& file);
    ShaderProgram(const ShaderProgram&) = delete;
    ShaderProgram& operator=(const ShaderProgram&) = delete;
    ~ShaderProgram();

    void Use() const;
    int FindUniform(const char* name) const;

private:
    bool Load(const std::filesystem::path& file, const std::string& key);
    void Compile(const std::string& vertexText, const std::string& fragmentText);
    void Save(const std::filesystem::path& file, const std::string& key) const;

    std::uint32_t _program;
};

// The graphics interface that is drawn with, as its driver calls itself.
std::string GetGraphicsApi();
