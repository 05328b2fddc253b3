#include "engine/render/Sprites.hpp"

#include "engine/base/Hash.hpp"
#include "engine/base/JsonValue.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/platform/Files.hpp"

#include <SDL_image.h>

#include <chrono>
#include <filesystem>
#include <sstream>

namespace
{
// A picture may be this much too coarse, or too fine, for where it is shown.
constexpr float TooCoarse = 1.02f, TooFine = 2;
// Finer ones are ordered in steps, since a camera on its way passes through many finenesses.
constexpr float StepsToDouble = 4, Step = 1.19f;
// What is larger on the screen is drawn less finely. Widened to whole pixels, it may grow by one.
constexpr float LargestSide = AtlasPages::LargestPicture - 1;
// Light and shade without any edge, which say so (`data-soft`), need few pixels however far they are stretched.
constexpr float LargestSoftSide = 256;
constexpr int PainterCount = 3;
// No frame waits for a picture of more pixels: it is shown with so many until it is ready.
constexpr float MostPixelsAwaited = 1 << 16;

constexpr char MissingSvg[] = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-64 -64 128 128">
  <rect x="-56" y="-56" width="112" height="112" fill="#FFF5DC"/>
  <rect x="-56" y="-56" width="56" height="56" fill="#9A62B5"/><rect width="56" height="56" fill="#9A62B5"/>
  <rect x="-56" y="-56" width="112" height="112" fill="none" stroke="#3D2333" stroke-width="7"/>
</svg>)";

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

bool IsSoft(std::string_view svg)
{
    return svg.substr(0, svg.find('>')).find("data-soft") != std::string_view::npos;
}

// The clear rim around a picture takes the colours beside it: stretched, it would show.
void FillRim(Bitmap& picture)
{
    const int right = picture.width - 1, bottom = picture.height - 1;
    for (int x = 1; x < right; ++x)
    {
        picture.At(x, 0) = picture.At(x, 1);
        picture.At(x, bottom) = picture.At(x, bottom - 1);
    }
    for (int y = 0; y <= bottom; ++y)
    {
        picture.At(0, y) = picture.At(1, y);
        picture.At(right, y) = picture.At(right - 1, y);
    }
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

bool IsFitting(float fineness, float wanted)
{
    return fineness * TooCoarse >= wanted && fineness <= wanted * TooFine;
}

bool IsReady(const std::shared_future<PaintedPicture>& coming)
{
    return coming.valid() && coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}
} // namespace

Sprites::Sprites(AtlasPages& pages, std::string folder, const std::filesystem::path& painted)
    : _pages(pages), _folder(std::move(folder)), _painted(painted), _painters(PainterCount)
{
    std::error_code error;
    for (const auto& file : std::filesystem::directory_iterator(_folder, error))
        if (file.path().extension() == ".svg")
            _drawings.insert(file.path().stem().string());
    ReadAddresses();
}

Sprites::~Sprites() = default;

void Sprites::ReadAddresses()
{
    const std::string path = _folder + "/addresses.json";
    const FileRead file = Files::Read(path);
    if (!file.IsFound())
        return;
    Problems problems(path);
    const auto document = JsonDocument::Parse(file.content, problems);
    problems.Log();
    if (!document)
        return;
    for (const auto& [name, value] : document->GetRoot().GetMembers())
    {
        Address address;
        address.file = value.Is(JsonKind::Text) ? value.GetText() : value.Find("file").GetText();
        for (const auto& [from, to] : value.Find("colours").GetMembers())
            address.colours.emplace_back(from, to.GetText());
        std::vector<float> rims;
        for (const JsonValue rim : value.Find("rims").GetItems())
            rims.push_back(static_cast<float>(rim.GetNumber()) / Sprite::SvgUnits);
        if (rims.size() == 4)
            address.rims = {{rims[0], rims[1]}, {rims[2], rims[3]}};
        _addresses.emplace(name, std::move(address));
    }
}

void Sprites::ReadAhead()
{
    std::vector<std::filesystem::path> files;
    for (const std::string& name : _drawings)
        files.emplace_back(_folder + "/" + name + ".svg");
    _files.Begin(std::move(files));
}

bool Sprites::Has(std::string_view address) const
{
    return _addresses.contains(address) || _drawings.contains(address);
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
    FileRead file = _files.Read(path);
    std::string svg = std::move(file.content);
    auto viewBox = ReadViewBox(svg);
    if (!viewBox)
    {
        Log::Warning(file.IsFound() ? "The sprite \"{}\" cannot be shown: {} states no view box."
                                    : "The sprite \"{}\" is missing: there is no {}.",
                     name, path);
        svg = MissingSvg;
        viewBox = ReadViewBox(svg);
        sprite->_isStandIn = true;
    }
    Breathe(12);
    ExchangeColours(svg, address.colours);
    sprite->_drawing = HashOf(svg);
    sprite->_svg = std::move(svg);
    sprite->_box = Rect{{viewBox->min.x, -viewBox->max.y}, {viewBox->max.x, -viewBox->min.y}};
    sprite->_box.min /= Sprite::SvgUnits;
    sprite->_box.max /= Sprite::SvgUnits;
    sprite->_gap.box = sprite->_box;
    return sprite;
}

bool Sprite::Prepare(float fineness)
{
    const float wanted = Sprites::FindFineness(*this, fineness);
    // One that is a little too coarse can serve. A map's cannot.
    const bool isReady =
        std::ranges::any_of(_images, [&](const auto& image) { return image->fineness * 1.5f >= wanted; });
    if (!isReady && !_coming.valid())
        _sprites->Order(*this, wanted);
    return isReady;
}

std::function<void()> Sprites::GetPainting(const Sprite& sprite)
{
    _painters.Begin();
    return [coming = sprite._coming] {
        if (coming.valid())
            coming.get();
    };
}

std::shared_ptr<Sprite> Sprites::Keep(Sprite& sprite) const
{
    std::shared_ptr<Sprite> kept = sprite._kept.lock();
    if (!kept)
        sprite._kept = kept = std::shared_ptr<Sprite>(&sprite, [](Sprite*) {}); // it counts, but owns nothing
    return kept;
}

void Sprites::Order(Sprite& sprite, float fineness)
{
    auto task = std::make_shared<std::packaged_task<PaintedPicture()>>(
        [this, drawing = sprite._drawing, svg = sprite._svg, fineness] {
            // One that is too fine for what was wanted, a step below this, would be ordered again in each frame.
            if (auto painted = _painted.FindNearest(drawing, fineness);
                painted && IsFitting(painted->fineness, fineness) && IsFitting(painted->fineness, fineness / Step))
                return std::move(*painted);
            PaintedPicture painted = Draw(svg, fineness);
            _painters.Add([this, drawing, painted] { _painted.Keep(drawing, painted); });
            return painted;
        });
    sprite._coming = task->get_future();
    sprite._comingNumber = _painters.AddLater([task] { (*task)(); });
    _ordered.push_back(&sprite);
}

// The view box is widened to whole pixels, counted from the pivot, so that what stands on whole pixels is sharp.
PaintedPicture Sprites::Draw(std::string svg, float fineness)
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

    const int width = static_cast<int>(pixels.GetWidth()), height = static_cast<int>(pixels.GetHeight());
    const auto bitmap = std::make_shared<Bitmap>(width + 2, height + 2);
    PaintedPicture drawing{
        bitmap,
        {Vector2(pixels.min.x, -pixels.max.y) / fineness, Vector2(pixels.max.x, -pixels.min.y) / fineness},
        fineness};
    SDL_RWops* const text = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    SDL_Surface* const surface = IMG_LoadSizedSVG_RW(text, width, height);
    SDL_RWclose(text);
    if (!surface)
        throw std::runtime_error(SDL_GetError());
    for (int y = 0; y < std::min(height, surface->h); ++y)
    {
        const auto* const row = static_cast<const std::uint8_t*>(surface->pixels) + y * surface->pitch;
        for (int x = 0; x < std::min(width, surface->w); ++x)
            bitmap->At(x + 1, y + 1) = Multiplied(row + x * 4);
    }
    SDL_FreeSurface(surface);
    if (IsSoft(svg))
        FillRim(*bitmap);
    return drawing;
}

void Sprites::Collect(bool waits)
{
    if (_ordered.empty())
        return;
    _painters.Begin();
    int left = PixelsAtOnce;
    std::vector<Sprite*> ordered = std::exchange(_ordered, {}); // taking one in may order others
    std::erase_if(ordered, [&](Sprite* sprite) {
        if (waits && sprite->_coming.valid())
            _painters.Hurry(sprite->_comingNumber);
        if (sprite->_coming.valid() && (waits || (left > 0 && IsReady(sprite->_coming))))
            left -= TakeComing(*sprite);
        return !sprite->_coming.valid();
    });
    ordered.insert(ordered.end(), _ordered.begin(), _ordered.end());
    _ordered = std::move(ordered);
}

int Sprites::Collect(Sprite& sprite)
{
    if (IsReady(sprite._coming))
        TakeComing(sprite);
    return sprite._images.empty() ? 0 : sprite._images.back()->place.width * sprite._images.back()->place.height;
}

int Sprites::TakeComing(Sprite& sprite)
{
    const std::shared_future<PaintedPicture> coming = std::exchange(sprite._coming, {});
    try
    {
        TakeIn(sprite, coming.get());
        return static_cast<int>(coming.get().bitmap->pixels.size());
    }
    catch (const std::exception& error)
    {
        Log::Warning("The sprite \"{}\" cannot be drawn: {}", sprite._name, error.what());
        sprite._svg = MissingSvg;
        sprite._drawing = HashOf(MissingSvg);
        sprite._isStandIn = true;
        TakeIn(sprite, Draw(MissingSvg, _usualFineness));
        return 0;
    }
}

void Sprites::TakeIn(Sprite& sprite, const PaintedPicture& painted)
{
    auto place = _pages.Add(painted.bitmap);
    if (!place)
    {
        ForgetUnused();
        place = _pages.Add(painted.bitmap);
    }
    if (!place)
        Log::Error("The atlas pages are full: \"{}\" is not drawn. Call ForgetUnused between levels.", sprite._name);

    Sprite::Image& image = *sprite._images.emplace_back(std::make_unique<Sprite::Image>());
    image.box = painted.box;
    image.place = place.value_or(AtlasPlace());
    image.topLeft = image.place.At({0, 0});
    image.bottomRight = image.place.At({1, 1});
    image.page = image.place.page;
    image.fineness = painted.fineness;
    image.isUsed = true;   // who asked for it will show it soon
    bool replaces = false; // it does for those, too, that are shown a little smaller
    if (place)
        replaces = std::erase_if(sprite._images, [&](const auto& other) {
                       const bool isOver = other.get() != &image && IsFitting(image.fineness, other->fineness);
                       if (isOver && other->place.width > 0)
                           _pages.Remove(other->place);
                       return isOver;
                   }) > 0;
    sprite._from = 1;
    sprite._upTo = 0;
    ++_news;
    if (replaces)
        ++_revision;
}

const SpriteImage& Sprite::Choose(float fineness)
{
    _sprites->Choose(*this, fineness);
    return *_shown;
}

// What is asked for, within what a picture can be.
float Sprites::FindFineness(const Sprite& sprite, float wanted)
{
    const Vector2 size = sprite._box.GetSize();
    const float largest = IsSoft(sprite._svg) ? LargestSoftSide : LargestSide;
    return std::min(std::max(wanted, 1 / std::min(size.x, size.y)), largest / std::max(size.x, size.y));
}

Hold Sprites::LeaveGaps()
{
    ++_gapHolds;
    return Hold([this] { --_gapHolds; });
}

bool Sprites::HasGaps()
{
    std::erase_if(_gaps, [](const Sprite* sprite) { return sprite->IsPainted(); });
    return !_gaps.empty();
}

// Something is to be seen in this frame. A large picture is shown coarsely until the painters are done with it.
void Sprites::PaintAtOnce(Sprite& sprite, float wanted)
{
    const Vector2 size = sprite._box.GetSize() * wanted;
    const float part = std::sqrt(MostPixelsAwaited / (size.x * size.y));
    if (part < 0.7f)
        try
        {
            return TakeIn(sprite, Draw(sprite._svg, wanted * part));
        }
        catch (const std::exception&) // said below
        {}
    _painters.Hurry(sprite._comingNumber);
    TakeComing(sprite);
}

void Sprites::Choose(Sprite& sprite, float fineness)
{
    const float wanted = FindFineness(sprite, fineness);
    if (sprite._images.empty() && _gapHolds > 0)
    {
        if (!sprite._coming.valid())
            Order(sprite, wanted);
        if (std::ranges::find(_gaps, &sprite) == _gaps.end())
            _gaps.push_back(&sprite);
        sprite._shown = &sprite._gap;
        return;
    }
    if (sprite._images.empty())
    {
        // Another run's picture of about that size is quicker than a new one.
        if (IsReady(sprite._coming))
            TakeComing(sprite);
        else if (const auto painted = _painted.FindNearest(sprite._drawing, wanted))
        {
            sprite._coming = {}; // else nobody would order a finer one until then
            TakeIn(sprite, *painted);
        }
        else
        {
            if (!sprite._coming.valid())
                Order(sprite, wanted);
            PaintAtOnce(sprite, wanted);
        }
    }

    // The coarsest that is fine enough, or else the finest.
    const auto rank = [&](const auto& image) {
        const bool isCoarse = image->fineness * TooCoarse < wanted;
        return std::pair(isCoarse, isCoarse ? -image->fineness : image->fineness);
    };
    Sprite::Image& best = **std::ranges::min_element(sprite._images, {}, rank);
    best.isUsed = true;
    sprite._shown = &best;
    sprite._from = sprite._upTo = fineness;
    if (IsFitting(best.fineness, wanted))
    {
        sprite._from = std::min(fineness, best.fineness / TooFine);
        sprite._upTo = std::max(fineness, best.fineness * TooCoarse);
    }
    else if (!sprite._coming.valid())
        Order(sprite, FindFineness(sprite, std::exp2(std::ceil(std::log2(wanted) * StepsToDouble) / StepsToDouble)));
}

void Sprites::ForgetUnused()
{
    for (auto& [name, sprite] : _sprites)
    {
        if (sprite->_kept.expired())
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
    _gaps.clear(); // those that are still shown tell again
    ++_revision;
    ++_news;
}
