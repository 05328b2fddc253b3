#include "engine/render/ShaderProgram.hpp"

#include "engine/base/Hash.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"

#include <epoxy/gl.h>

#include <stdexcept>

namespace
{
GLuint CompileShader(GLenum kind, const std::string& text)
{
    const GLuint shader = glCreateShader(kind);
    const char* const start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    if (!isGood)
    {
        char reason[1024] = "";
        glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        throw std::runtime_error(std::string("The graphics driver refuses our shader: ") + reason);
    }
    return shader;
}

// One line that begins the file.
std::string MakeKey(const std::string& texts)
{
    std::string key = std::to_string(HashOf(texts));
    for (const GLenum name : {GL_VENDOR, GL_RENDERER, GL_VERSION})
        key += std::string(" ") + reinterpret_cast<const char*>(glGetString(name));
    return key + '\n';
}
} // namespace

ShaderProgram::ShaderProgram(const std::string& vertexText, const std::string& fragmentText,
                             const std::filesystem::path& file)
    : _program(glCreateProgram())
{
    const std::string key = file.empty() ? "" : MakeKey(vertexText + fragmentText);
    if (!key.empty() && Load(file, key))
        return;
    glProgramParameteri(_program, GL_PROGRAM_BINARY_RETRIEVABLE_HINT, GL_TRUE);
    Compile(vertexText, fragmentText);
    if (!key.empty())
        Save(file, key);
}

ShaderProgram::~ShaderProgram()
{
    glDeleteProgram(_program);
}

void ShaderProgram::Use() const
{
    glUseProgram(_program);
}

int ShaderProgram::FindUniform(const char* name) const
{
    return glGetUniformLocation(_program, name);
}

// After the key comes the driver's name for the form of what follows.
bool ShaderProgram::Load(const std::filesystem::path& file, const std::string& key)
{
    const std::string content = Files::Read(file).content;
    GLenum form = 0;
    if (!content.starts_with(key) || content.size() <= key.size() + sizeof form)
        return false;
    const char* const start = content.data() + key.size();
    std::copy_n(start, sizeof form, reinterpret_cast<char*>(&form));
    glProgramBinary(_program, form, start + sizeof form,
                    static_cast<GLsizei>(content.size() - key.size() - sizeof form));
    GLint isGood = 0;
    glGetProgramiv(_program, GL_LINK_STATUS, &isGood);
    return isGood != 0;
}

void ShaderProgram::Compile(const std::string& vertexText, const std::string& fragmentText)
{
    const GLuint shaders[] = {CompileShader(GL_VERTEX_SHADER, vertexText),
                              CompileShader(GL_FRAGMENT_SHADER, fragmentText)};
    for (const GLuint shader : shaders)
        glAttachShader(_program, shader);
    glLinkProgram(_program);
    for (const GLuint shader : shaders)
        glDeleteShader(shader);
}

void ShaderProgram::Save(const std::filesystem::path& file, const std::string& key) const
{
    GLint size = 0;
    glGetProgramiv(_program, GL_PROGRAM_BINARY_LENGTH, &size);
    if (size <= 0) // not every driver gives it away
        return;
    GLenum form = 0;
    std::string binary(static_cast<std::size_t>(size), '\0');
    glGetProgramBinary(_program, size, &size, &form, binary.data());
    binary.resize(static_cast<std::size_t>(size));
    const std::string head = key + std::string(reinterpret_cast<const char*>(&form), sizeof form);
    if (const Failure failure = Files::Replace(file, head + binary))
        Log::Info("The compiled shader is not kept: {}", *failure);
}

std::string GetGraphicsApi()
{
    return std::string(reinterpret_cast<const char*>(glGetString(GL_VERSION))) + ", " +
           reinterpret_cast<const char*>(glGetString(GL_RENDERER));
}
