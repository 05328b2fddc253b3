#include "engine/render/Sprites.hpp"

#include "engine/base/Log.hpp"

#include <SDL_image.h>
#include <simdjson.h>

#include <fstream>
#include <sstream>

namespace
{
// A picture may be this much too coarse, or too fine, for where it is shown.
constexpr float TooCoarse = 1.02f, TooFine = 1.5f;
// What is larger on the screen is drawn less finely.
constexpr float LargestSide = AtlasPages::LargestPicture;
constexpr int WorkerCount = 3;

constexpr char MissingSvg[] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-64 -64 128 128">
  <rect x="-56" y="-56" width="112" height="112" fill="#FFF5DC"/>
  <rect x="-56" y="-56" width="56" height="56" fill="#9A62B5"/><rect width="56" height="56" fill="#9A62B5"/>
  <rect x="-56" y="-56" width="112" height="112" fill="none" stroke="#3D2333" stroke-width="7"/>
</svg>)";

std::optional<std::string> ReadText(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    if (!file)
        return std::nullopt;
    std::ostringstream text;
    text << file.rdbuf();
    return std::move(text).str();
}

// Comments reach from "//" to the end of the line, but for those within quotes.
void BlankComments(std::string& json)
{
    bool isQuoted = false;
    for (std::size_t i = 0; i + 1 < json.size(); ++i)
        if (json[i] == '\\' && isQuoted)
            ++i;
        else if (json[i] == '"')
            isQuoted = !isQuoted;
        else if (!isQuoted && json[i] == '/' && json[i + 1] == '/')
            for (; i < json.size() && json[i] != '\n'; ++i)
                json[i] = ' ';
}

// Where the four numbers of the view box stand in the text.
std::optional<std::pair<std::size_t, std::size_t>> FindViewBox(std::string_view svg)
{
    constexpr std::string_view Key = "viewBox=\"";
    const auto start = svg.find(Key);
    const auto end = start == std::string_view::npos ? start : svg.find('"', start + Key.size());
    if (end == std::string_view::npos)
        return std::nullopt;
    return std::pair(start + Key.size(), end);
}

// In SVG units, y down.
std::optional<Rect> ReadViewBox(const std::string& svg)
{
    const auto place = FindViewBox(svg);
    Vector2 corner, size;
    if (!place ||
        std::sscanf(svg.c_str() + place->first, "%f%*[ ,]%f%*[ ,]%f%*[ ,]%f", &corner.x, &corner.y, &size.x, &size.y) !=
            4 ||
        size.x <= 0 || size.y <= 0)
        return std::nullopt;
    return Rect::FromSize(corner, size);
}

ByteColour Multiplied(const std::uint8_t* plain)
{
    const auto part = [&](int i) {
        return static_cast<std::uint8_t>((plain[i] * plain[3] + 127) / 255);
    };
    return {part(0), part(1), part(2), plain[3]};
}

// All at once, so that two colours can change places.
void ExchangeColours(std::string& svg, const std::vector<std::pair<std::string, std::string>>& colours)
{
    for (auto at = svg.find('#'); at != std::string::npos; at = svg.find('#', at + 1))
        for (const auto& [from, to] : colours)
            if (svg.compare(at + 1, from.size(), from) == 0)
            {
                svg.replace(at + 1, from.size(), to);
                break;
            }
}
} // namespace

Sprites::Sprites(AtlasPages& pages, std::string folder)
    : _pages(pages), _folder(std::move(folder)), _workers(WorkerCount)
{
    ReadAddresses();
}

Sprites::~Sprites() = default;

void Sprites::ReadAddresses()
{
    const std::string path = _folder + "/addresses.json";
    auto text = ReadText(path);
    if (!text)
        return;
    BlankComments(*text);
    simdjson::dom::parser parser;
    simdjson::dom::object entries;
    if (const auto error = parser.parse(*text).get(entries))
        return Log::Error("{} cannot be read: {}", path, simdjson::error_message(error));
    for (const auto& [name, value] : entries)
    {
        Address address;
        const simdjson::dom::element file = value.is_object() ? value.at_key("file").value() : value;
        address.file = std::string_view(file);
        simdjson::dom::object colours;
        if (value["colours"].get(colours) == simdjson::SUCCESS)
            for (const auto& [from, to] : colours)
                address.colours.emplace_back(from, std::string_view(to));
        simdjson::dom::array rims;
        if (value["rims"].get(rims) == simdjson::SUCCESS)
        {
            const auto rim = [&](std::size_t i) {
                return static_cast<float>(double(rims.at(i))) / Sprite::SvgUnits;
            };
            address.rims = {{rim(0), rim(1)}, {rim(2), rim(3)}};
        }
        _addresses.emplace(name, std::move(address));
    }
}

bool Sprites::Has(std::string_view address) const
{
    return _addresses.contains(address) || std::ifstream(_folder + "/" + std::string(address) + ".svg").good();
}

Sprite& Sprites::Find(std::string_view address)
{
    auto found = _sprites.find(address);
    if (found == _sprites.end())
        found = _sprites.emplace(address, Read(address)).first;
    return *found->second;
}

std::unique_ptr<Sprite> Sprites::Read(std::string_view name)
{
    const auto found = _addresses.find(name);
    const Address address = found != _addresses.end() ? found->second : Address{std::string(name) + ".svg", {}, {}};
    const std::string path = _folder + "/" + address.file;

    auto sprite = std::make_unique<Sprite>();
    sprite->_sprites = this;
    sprite->_name = name;
    sprite->_rims = address.rims;
    auto svg = ReadText(path);
    auto viewBox = svg ? ReadViewBox(*svg) : std::nullopt;
    if (!viewBox)
    {
        Log::Warning(svg ? "The sprite \"{}\" cannot be shown: {} states no view box."
                         : "The sprite \"{}\" is missing: there is no {}.",
                     name, path);
        svg = MissingSvg;
        viewBox = ReadViewBox(*svg);
    }
    ExchangeColours(*svg, address.colours);
    sprite->_svg = std::move(*svg);
    sprite->_box = Rect{{viewBox->min.x, -viewBox->max.y}, {viewBox->max.x, -viewBox->min.y}};
    sprite->_box.min /= Sprite::SvgUnits;
    sprite->_box.max /= Sprite::SvgUnits;
    return sprite;
}

void Sprites::Prepare(Sprite& sprite)
{
    if (sprite._images.empty() && !sprite._coming.valid())
        Order(sprite, _usualFineness);
}

void Sprites::Order(Sprite& sprite, float fineness)
{
    sprite._coming = _workers.Run([svg = sprite._svg, fineness] { return Draw(svg, fineness); });
    _ordered.push_back(&sprite);
}

// The view box is widened to whole pixels, counted from the pivot, so that what stands on whole pixels is sharp.
Sprite::Drawing Sprites::Draw(std::string svg, float fineness)
{
    const float scale = fineness / Sprite::SvgUnits;
    const Rect viewBox = ReadViewBox(svg).value();
    const Rect pixels{glm::floor(viewBox.min * scale + 0.01f), glm::ceil(viewBox.max * scale - 0.01f)};
    const Rect widened{pixels.min / scale, pixels.max / scale};
    const auto place = FindViewBox(svg).value();
    std::ostringstream numbers;
    numbers.precision(9);
    numbers << widened.min.x << ' ' << widened.min.y << ' ' << widened.GetWidth() << ' ' << widened.GetHeight();
    svg.replace(place.first, place.second - place.first, numbers.str());

    Sprite::Drawing drawing{
        Bitmap(static_cast<int>(pixels.GetWidth()), static_cast<int>(pixels.GetHeight())),
        {Vector2(pixels.min.x, -pixels.max.y) / fineness, Vector2(pixels.max.x, -pixels.min.y) / fineness},
        fineness};
    Bitmap& bitmap = drawing.bitmap;
    SDL_RWops* const text = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    SDL_Surface* const surface = IMG_LoadSizedSVG_RW(text, bitmap.width, bitmap.height);
    SDL_RWclose(text);
    if (!surface)
        throw std::runtime_error(SDL_GetError());
    for (int y = 0; y < std::min(bitmap.height, surface->h); ++y)
    {
        const auto* const row = static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < std::min(bitmap.width, surface->w); ++x)
            bitmap.At(x, y) = Multiplied(row + x * 4);
    }
    SDL_FreeSurface(surface);
    SDL_TLSCleanup(); // SDL keeps memory for each thread, which it cannot free at the end of ours
    return drawing;
}

void Sprites::Collect(bool waits)
{
    for (Sprite* const sprite : _ordered)
    {
        if (waits && sprite->_coming.valid())
            _workers.WaitFor(sprite->_coming);
        if (sprite->_coming.valid() && Workers::IsReady(sprite->_coming))
            TakeIn(*sprite);
    }
    std::erase_if(_ordered, [](const Sprite* sprite) { return !sprite->_coming.valid(); });
}

void Sprites::TakeIn(Sprite& sprite)
{
    Sprite::Drawing drawing;
    try
    {
        drawing = sprite._coming.get();
    }
    catch (const std::exception& error)
    {
        Log::Warning("The sprite \"{}\" cannot be drawn: {}", sprite._name, error.what());
        sprite._svg = MissingSvg;
        drawing = Draw(MissingSvg, _usualFineness);
    }
    auto place = _pages.Add(drawing.bitmap);
    if (!place)
    {
        ForgetUnused();
        place = _pages.Add(drawing.bitmap);
    }
    if (!place)
        Log::Error("The atlas pages are full: \"{}\" is not drawn. Call ForgetUnused between levels.", sprite._name);

    auto image = std::make_unique<Sprite::Image>();
    image->box = drawing.box;
    image->place = place.value_or(AtlasPlace());
    image->topLeft = image->place.At({0, 0});
    image->bottomRight = image->place.At({1, 1});
    image->page = image->place.page;
    image->fineness = drawing.fineness;
    sprite._images.push_back(std::move(image));
    sprite._from = 1;
    sprite._upTo = 0;
    ++_revision;
}

const SpriteImage& Sprite::Choose(float fineness)
{
    _sprites->Choose(*this, fineness);
    return *_shown;
}

void Sprites::Choose(Sprite& sprite, float fineness)
{
    const Vector2 size = sprite._box.GetSize();
    const float wanted = std::clamp(fineness, 1 / std::min(size.x, size.y), LargestSide / std::max(size.x, size.y));
    if (sprite._images.empty())
    {
        if (!sprite._coming.valid())
            Order(sprite, wanted);
        _workers.WaitFor(sprite._coming);
        TakeIn(sprite);
    }

    // The coarsest that is fine enough, or else the finest.
    const auto isBetter = [&](const auto& a, const auto& b) {
        const bool isFine = a->fineness * TooCoarse >= wanted, isOtherFine = b->fineness * TooCoarse >= wanted;
        return isFine == isOtherFine ? (a->fineness < b->fineness) == isFine : isFine;
    };
    Sprite::Image& best = **std::min_element(sprite._images.begin(), sprite._images.end(), isBetter);
    best.isUsed = true;
    sprite._shown = &best;
    sprite._from = sprite._upTo = fineness;
    if (best.fineness * TooCoarse >= wanted && best.fineness <= wanted * TooFine)
    {
        sprite._from = std::min(fineness, best.fineness / TooFine);
        sprite._upTo = std::max(fineness, best.fineness * TooCoarse);
    }
    else if (!sprite._coming.valid()) // in steps, since a camera on its way passes through many finenesses
        Order(sprite,
              std::min(std::exp2(std::ceil(std::log2(wanted) * 4) / 4), LargestSide / std::max(size.x, size.y)));
}

void Sprites::ForgetUnused()
{
    for (auto& [name, sprite] : _sprites)
    {
        std::erase_if(sprite->_images, [&](const auto& image) {
            if (!image->isUsed && image->place.width > 0)
                _pages.Remove(image->place);
            return !image->isUsed;
        });
        for (auto& image : sprite->_images)
            image->isUsed = false;
        sprite->_from = 1;
        sprite->_upTo = 0;
    }
    ++_revision;
}
