#include "engine/render/Renderer.hpp"

#include "engine/render/Display.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Picture.hpp"
#include "engine/render/ShaderProgram.hpp"

#include <epoxy/gl.h>

#include <cstring>
#include <stdexcept>

namespace
{
constexpr char Version[] = "#version 300 es\nprecision highp float;\n";

constexpr char VertexShader[] = R"(
uniform vec4 shown;       // from the list's units to the target: scale, then offset
uniform float pixels;     // of the target for one unit
uniform vec4 placing;     // of the texture: scale, then offset
uniform vec3 sun;
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 texturePoint;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 effect;
layout(location = 4) in vec2 pageAndEdge;
layout(location = 5) in float fieldReach;
out vec4 place;           // on the texture, page, greyness
out vec4 multiplied;
out vec4 added;           // colour, sharpness of the outline
out float edge;
out vec2 fromMiddle;

void main()
{
    gl_Position = vec4(at * shown.xy + shown.zw, 0.0, 1.0);
    fromMiddle = gl_Position.xy * vec2(0.75, 0.42);
    place = vec4(texturePoint * placing.xy + placing.zw, pageAndEdge.x, effect.a);
    multiplied = vec4(colour.rgb, 1.0) * colour.a;
    added = vec4(effect.rgb * colour.a, 1.0);
    edge = 0.5;
    if (pageAndEdge.y > 0.0) // a glyph's page holds distances only: all its colour is added
    {
        vec3 own = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.299, 0.587, 0.114))), effect.a);
        multiplied.rgb = vec3(0.0);
        added = vec4((own + effect.rgb) * colour.a, max(fieldReach * pixels, 1.0));
        edge = max(pageAndEdge.y / 255.0, 0.5 / added.w + 0.01); // clear where the field ends, however small the text
    }
    multiplied.rgb *= sun;
    added.rgb *= sun;
}
)";

// No branches and one reading of the texture: software renderers and cheap phones thank us.
constexpr char FragmentShader[] = R"(
in vec4 place;
in vec4 multiplied;
in vec4 added;
in float edge;
in vec2 fromMiddle;
uniform vec4 edgeTint;
out vec4 result;

void main()
{
    vec4 texel = Read(place.xyz);
    float cover = clamp((texel.a - edge) * added.w + 0.5, 0.0, 1.0);
    vec3 own = mix(texel.rgb, vec3(dot(texel.rgb, vec3(0.299, 0.587, 0.114))), place.w);
    result = vec4(own * multiplied.rgb + added.rgb * cover, cover * multiplied.a);
    float tint = clamp(dot(fromMiddle, fromMiddle) - 0.25, 0.0, 0.5) * 2.0 * edgeTint.a;
    result.rgb = mix(result.rgb, edgeTint.rgb * result.a, tint);
}
)";

constexpr char PlainFragmentShader[] = R"(
in vec4 multiplied;
in vec4 added;
in vec2 fromMiddle;
uniform vec4 edgeTint;
out vec4 result;

void main()
{
    result = vec4(multiplied.rgb + added.rgb, multiplied.a);
    float tint = clamp(dot(fromMiddle, fromMiddle) - 0.25, 0.0, 0.5) * 2.0 * edgeTint.a;
    result.rgb = mix(result.rgb, edgeTint.rgb * result.a, tint);
}
)";

constexpr char ReadPages[] = R"(
uniform mediump sampler2DArray source;
vec4 Read(vec3 place) { return texture(source, place); }
)";

constexpr char ReadPicture[] = R"(
uniform mediump sampler2D source;
vec4 Read(vec3 place) { return texture(source, place.xy); }
)";

void SetAttribute(GLuint index, GLint size, GLenum type, GLboolean isPart, std::size_t offset)
{
    glEnableVertexAttribArray(index);
    glVertexAttribPointer(index, size, type, isPart, sizeof(Vertex), reinterpret_cast<const void*>(offset));
}

void SetFilter(GLenum target)
{
    glTexParameteri(target, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(target, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(target, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(target, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}
} // namespace

struct Renderer::Program : ShaderProgram
{
    int shown = FindUniform("shown"), pixels = FindUniform("pixels"), placing = FindUniform("placing");
    int sun = FindUniform("sun"), edgeTint = FindUniform("edgeTint");

    Program(const std::string& fragmentShader, const std::filesystem::path& file)
        : ShaderProgram(std::string(Version) + VertexShader, Version + fragmentShader, file)
    {}
};

Renderer::Renderer(Display& display, AtlasPages& pages, std::filesystem::path shaders)
    : _display(display), _pages(pages), _shaders(std::move(shaders))
{
    const auto make = [&](const std::string& fragmentShader, const char* file) {
        return std::make_unique<Program>(fragmentShader, _shaders.empty() ? _shaders : _shaders / file);
    };
    _pageProgram = make(std::string(ReadPages) + FragmentShader, "pages.shader");
    _plainProgram = make(PlainFragmentShader, "plain.shader");

    for (Buffers& buffers : _buffers)
    {
        glGenVertexArrays(1, &buffers.array);
        glGenBuffers(1, &buffers.vertices);
        glGenBuffers(1, &buffers.indices);
        glBindVertexArray(buffers.array);
        glBindBuffer(GL_ARRAY_BUFFER, buffers.vertices);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers.indices);
        SetAttribute(0, 2, GL_FLOAT, GL_FALSE, offsetof(Vertex, at));
        SetAttribute(1, 2, GL_UNSIGNED_SHORT, GL_FALSE, offsetof(Vertex, texture));
        SetAttribute(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, colour));
        SetAttribute(3, 4, GL_UNSIGNED_BYTE, GL_TRUE, offsetof(Vertex, effect));
        SetAttribute(4, 2, GL_UNSIGNED_BYTE, GL_FALSE, offsetof(Vertex, page));
        SetAttribute(5, 1, GL_HALF_FLOAT, GL_FALSE, offsetof(Vertex, fieldReach));
    }

    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
}

Renderer::~Renderer()
{
    End();
    glDeleteTextures(1, &_pageTexture);
    for (const Buffers& buffers : _buffers)
    {
        glDeleteVertexArrays(1, &buffers.array);
        glDeleteBuffers(1, &buffers.vertices);
        glDeleteBuffers(1, &buffers.indices);
    }
}

void Renderer::Begin(const Colour& background)
{
    _isPicture = false;
    _frame = (_frame + 1) % static_cast<int>(std::size(_buffers));
    _buffers[_frame].vertexCount = _buffers[_frame].indexCount = 0;
    StartTarget(0, _display.GetSize(), background);
}

void Renderer::BeginOn(Picture& picture, const Colour& background)
{
    CarryPixels(picture);
    if (picture._frame == 0)
    {
        glGenFramebuffers(1, &picture._frame);
        glBindFramebuffer(GL_FRAMEBUFFER, picture._frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture._texture, 0);
    }
    _isPicture = true;
    StartTarget(picture._frame, {picture._width, picture._height}, background);
}

void Renderer::StartTarget(std::uint32_t frame, Vector2 size, const Colour& background)
{
    _drawCalls = 0;
    _targetSize = size;
    _seen = {{{0, 0}, size}};
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glViewport(0, 0, static_cast<int>(size.x), static_cast<int>(size.y));
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Renderer::SetHidden(const Rect& pixels)
{
    constexpr float WorthIt = 0.2f; // of the target: what lies around it takes four calls instead of one
    const Rect all{{0, 0}, _targetSize};
    const Rect hidden = Rect{glm::ceil(pixels.min), glm::floor(pixels.max)}.Shared(all);
    _seen = {all};
    if (!hidden.IsEmpty() && hidden.GetWidth() * hidden.GetHeight() > WorthIt * _targetSize.x * _targetSize.y)
        _seen = {{all.min, {all.max.x, hidden.min.y}},
                 {{all.min.x, hidden.min.y}, {hidden.min.x, hidden.max.y}},
                 {{hidden.max.x, hidden.min.y}, {all.max.x, hidden.max.y}},
                 {{all.min.x, hidden.max.y}, all.max}};
}

// The first picture waits for no more room than it needs. The next gets as much as a usual level takes: to grow costs
// time and, for a moment, room for the old pages beside the new. What came until then is carried again instead.
void Renderer::CarryArrivals()
{
    constexpr int UsualPages = 7;
    std::vector<AtlasPages::Arrival> arrivals = _pages.TakeArrivals();
    const int count = _pages.CountPages();
    const bool isEarly = _pageRoom < UsualPages;
    if (isEarly)
        std::ranges::copy(arrivals, std::back_inserter(_early));
    if (count > _pageRoom)
    {
        const bool isFirst = _pageRoom == 0;
        if (isEarly)
        {
            glDeleteTextures(1, &_pageTexture);
            _pageRoom = 0;
            arrivals = _early;
        }
        ResizePages(isFirst ? count : std::max(count, UsualPages));
    }
    if (_pageRoom >= UsualPages)
        _early.clear();
    if (arrivals.empty())
        return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, _pageTexture);
    for (const auto& [place, picture] : arrivals)
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, place.x - 1, place.y - 1, place.page, picture->width, picture->height,
                        1, GL_RGBA, GL_UNSIGNED_BYTE, picture->pixels.data());
}

void Renderer::ResizePages(int count)
{
    constexpr int Width = AtlasPages::PageWidth, Height = AtlasPages::PageHeight;
    GLuint resized = 0;
    glGenTextures(1, &resized);
    glBindTexture(GL_TEXTURE_2D_ARRAY, resized);
    SetFilter(GL_TEXTURE_2D_ARRAY);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, Width, Height, count);

    if (_pageRoom > 0)
    {
        GLint drawnOn = 0;
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &drawnOn);
        GLuint reader = 0;
        glGenFramebuffers(1, &reader);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, reader);
        for (int page = 0; page < std::min(count, _pageRoom); ++page)
        {
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, _pageTexture, 0, page);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, page, 0, 0, Width, Height);
        }
        glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<GLuint>(drawnOn));
        glDeleteFramebuffers(1, &reader);
        glDeleteTextures(1, &_pageTexture);
    }
    _pageTexture = resized;
    _pageRoom = count;
}

void Renderer::CarryPixels(Picture& picture)
{
    if (picture._texture == 0)
    {
        if (picture._waiting.pixels.empty()) // a target, clear until something is drawn on it
            picture._waiting = Bitmap(picture._width, picture._height);
        picture._renderer = GetLife();
        glGenTextures(1, &picture._texture);
        glBindTexture(GL_TEXTURE_2D, picture._texture);
        SetFilter(GL_TEXTURE_2D);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture._width, picture._height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     picture._waiting.pixels.data());
    }
    else if (!picture._waiting.pixels.empty())
    {
        glBindTexture(GL_TEXTURE_2D, picture._texture);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, picture._width, picture._height, GL_RGBA, GL_UNSIGNED_BYTE,
                        picture._waiting.pixels.data());
    }
    picture._waiting = {};
}

const Renderer::Program& Renderer::Use(const Material* material, bool isPlain)
{
    const bool isOwnPicture = material && material->picture;
    if (isOwnPicture && !_pictureProgram)
        _pictureProgram = std::make_unique<Program>(std::string(ReadPicture) + FragmentShader,
                                                    _shaders.empty() ? _shaders : _shaders / "picture.shader");
    const Program& program = isOwnPicture ? *_pictureProgram : isPlain ? *_plainProgram : *_pageProgram;
    program.Use();
    if (isOwnPicture)
    {
        CarryPixels(*material->picture);
        glBindTexture(GL_TEXTURE_2D, material->picture->_texture);
    }
    const Vector2 repeat = (material ? material->repeat : Vector2(1)) / 65536.0f;
    const Vector2 offset = material ? material->offset : Vector2(0);
    glUniform4f(program.placing, repeat.x, repeat.y, offset.x, offset.y);
    glBlendFunc(GL_ONE, material && material->isLight ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    return program;
}

// Both buffers are bound. What is already being drawn from them keeps its old memory.
void Renderer::MakeRoom(Buffers& buffers, std::size_t vertices, std::size_t indices)
{
    if (buffers.vertexCount + vertices > buffers.vertexRoom)
    {
        buffers.vertexRoom = std::max(vertices, buffers.vertexRoom * 2);
        buffers.vertexCount = 0;
        glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(buffers.vertexRoom * sizeof(Vertex)), nullptr,
                     GL_STREAM_DRAW);
    }
    if (buffers.indexCount + indices > buffers.indexRoom)
    {
        buffers.indexRoom = std::max(indices, buffers.indexRoom * 2);
        buffers.indexCount = 0;
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(buffers.indexRoom * sizeof(std::uint32_t)),
                     nullptr, GL_STREAM_DRAW);
    }
}

void Renderer::Draw(DrawList& list, const Rect& shown, const Daylight& light)
{
    if (list.IsEmpty() || shown.IsEmpty())
        return;
    CarryArrivals();
    const std::span<const Vertex> vertices = list.GetVertices();
    const std::size_t indexCount = list.CountIndices();
    Buffers& buffers = _buffers[_frame];
    glBindVertexArray(buffers.array);
    glBindBuffer(GL_ARRAY_BUFFER, buffers.vertices);
    MakeRoom(buffers, vertices.size(), indexCount);

    constexpr GLbitfield Access = GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_RANGE_BIT | GL_MAP_UNSYNCHRONIZED_BIT;
    void* const vertexPlace =
        glMapBufferRange(GL_ARRAY_BUFFER, static_cast<GLintptr>(buffers.vertexCount * sizeof(Vertex)),
                         static_cast<GLsizeiptr>(vertices.size_bytes()), Access);
    std::memcpy(vertexPlace, vertices.data(), vertices.size_bytes());
    glUnmapBuffer(GL_ARRAY_BUFFER);
    void* const indexPlace =
        glMapBufferRange(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLintptr>(buffers.indexCount * sizeof(std::uint32_t)),
                         static_cast<GLsizeiptr>(indexCount * sizeof(std::uint32_t)), Access);
    constexpr float WorthACall = 0.04f; // of the target
    const auto batches =
        list.WriteIndices(static_cast<std::uint32_t*>(indexPlace), static_cast<std::uint32_t>(buffers.vertexCount),
                          _pages.GetWhite(), shown.GetWidth() * shown.GetHeight() * WorthACall);
    glUnmapBuffer(GL_ELEMENT_ARRAY_BUFFER);
    const std::size_t firstIndex = buffers.indexCount;
    buffers.vertexCount += vertices.size();
    buffers.indexCount += indexCount;

    // What is drawn onto a picture stands on its head there, since the texture's first row is its top.
    const Vector2 scale = Vector2(2, _isPicture ? -2 : 2) / shown.GetSize();
    const Vector2 offset = -shown.GetCentre() * scale;
    const Vector2 toPixels = _targetSize / shown.GetSize();
    for (const DrawList::Batch& batch : batches)
    {
        Rect box{{0, 0}, _targetSize};
        if (batch.look.clip)
        {
            box = {glm::round((batch.look.clip->min - shown.min) * toPixels),
                   glm::round((batch.look.clip->max - shown.min) * toPixels)};
            if (_isPicture)
                box = {{box.min.x, _targetSize.y - box.max.y}, {box.max.x, _targetSize.y - box.min.y}};
        }
        const Program& program = Use(batch.look.material, batch.plainArea > 0);
        glUniform4f(program.shown, scale.x, scale.y, offset.x, offset.y);
        glUniform1f(program.pixels, toPixels.y);
        glUniform3f(program.sun, light.sun.r, light.sun.g, light.sun.b);
        glUniform4f(program.edgeTint, light.edgeTint.r, light.edgeTint.g, light.edgeTint.b, light.edgeTint.a);
        for (const Rect& part : _seen)
        {
            const Rect seen = part.Shared(box);
            if (seen.IsEmpty())
                continue;
            const Vector2 size = seen.GetSize();
            size == _targetSize ? glDisable(GL_SCISSOR_TEST) : glEnable(GL_SCISSOR_TEST); // it costs time
            glScissor(static_cast<int>(seen.min.x), static_cast<int>(seen.min.y), static_cast<int>(size.x),
                      static_cast<int>(size.y));
            glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                           reinterpret_cast<const void*>((firstIndex + batch.firstIndex) * sizeof(std::uint32_t)));
            ++_drawCalls;
        }
    }
    glDisable(GL_SCISSOR_TEST);
}

Picture::~Picture()
{
    if (_renderer.expired())
        return;
    glDeleteTextures(1, &_texture);
    glDeleteFramebuffers(1, &_frame);
}

void Picture::SetPixels(Bitmap pixels)
{
    if (_texture != 0 && (pixels.width != _width || pixels.height != _height))
        throw std::logic_error("A picture keeps its size");
    _width = pixels.width;
    _height = pixels.height;
    _waiting = std::move(pixels);
}
