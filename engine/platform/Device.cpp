#include "engine/platform/Device.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/platform/ChildProgram.hpp"
#include "engine/platform/Files.hpp"

#include <SDL.h>
#include <array>
#include <cmath>
#include <locale>
#include <openssl/sha.h>

namespace
{
struct Language
{
    std::string_view code;
    const char* name;
};

constexpr Language Languages[] = {
    {"zh_TW", "ChineseTraditional"},
    {"zh_HK", "ChineseTraditional"},
    {"zh", "ChineseSimplified"},
    {"af", "Afrikaans"},
    {"ar", "Arabic"},
    {"be", "Belarusian"},
    {"bg", "Bulgarian"},
    {"ca", "Catalan"},
    {"cs", "Czech"},
    {"da", "Danish"},
    {"de", "German"},
    {"el", "Greek"},
    {"en", "English"},
    {"es", "Spanish"},
    {"et", "Estonian"},
    {"eu", "Basque"},
    {"fi", "Finnish"},
    {"fo", "Faroese"},
    {"fr", "French"},
    {"he", "Hebrew"},
    {"hi", "Hindi"},
    {"hu", "Hungarian"},
    {"id", "Indonesian"},
    {"is", "Icelandic"},
    {"it", "Italian"},
    {"ja", "Japanese"},
    {"ko", "Korean"},
    {"lt", "Lithuanian"},
    {"lv", "Latvian"},
    {"nb", "Norwegian"},
    {"nn", "Norwegian"},
    {"no", "Norwegian"},
    {"nl", "Dutch"},
    {"pl", "Polish"},
    {"pt", "Portuguese"},
    {"ro", "Romanian"},
    {"ru", "Russian"},
    {"sk", "Slovak"},
    {"sl", "Slovenian"},
    {"sv", "Swedish"},
    {"th", "Thai"},
    {"tr", "Turkish"},
    {"uk", "Ukrainian"},
    {"vi", "Vietnamese"},
};
} // namespace

std::string DesktopDevice::GetUniqueId() const
{
    const FileRead machine = Files::Read("/etc/machine-id");
    if (!machine.IsFound() || machine.content.size() < 32)
        return "n/a";
    // The machine's own id is confidential; a digest with the game's name names this game on this machine only.
    const std::string named = machine.content.substr(0, 32) + _product.name;
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest;
    SHA256(reinterpret_cast<const unsigned char*>(named.data()), named.size(), digest.data());
    std::string id;
    for (std::size_t i = 0; i < 16; ++i)
    {
        id += "0123456789abcdef"[digest[i] >> 4];
        id += "0123456789abcdef"[digest[i] & 15];
    }
    return id;
}

std::string DesktopDevice::GetPlatform() const
{
    return SDL_GetPlatform();
}

char DesktopDevice::GetDecimalMark() const
{
    try
    {
        return std::use_facet<std::numpunct<char>>(std::locale("")).decimal_point();
    }
    catch (const std::runtime_error&)
    {
        return '.'; // the system names a country that is not installed
    }
}

std::string DesktopDevice::GetSystemLanguage() const
{
    std::string name = "Unknown";
    if (SDL_Locale* const preferred = SDL_GetPreferredLocales())
    {
        if (preferred->language)
            name =
                LanguageName(std::string(preferred->language) + "_" + (preferred->country ? preferred->country : ""));
        SDL_free(preferred);
    }
    return name;
}

std::string DesktopDevice::LanguageName(std::string_view locale)
{
    for (const auto& [code, name] : Languages)
        if (locale.starts_with(code) && (locale.size() == code.size() || !std::isalpha(locale[code.size()])))
            return name;
    return "Unknown";
}

DesktopDevice::DesktopDevice(Product product) : _product(std::move(product)) {}
DesktopDevice::~DesktopDevice() = default;

float DesktopDevice::GetScreenInches() const
{
    float dotsPerInch = 0;
    SDL_Rect screen;
    if (SDL_GetDisplayDPI(0, &dotsPerInch, nullptr, nullptr) != 0 || SDL_GetDisplayBounds(0, &screen) != 0)
        return 0;
    return dotsPerInch > 0 ? std::hypot(static_cast<float>(screen.w), static_cast<float>(screen.h)) / dotsPerInch : 0;
}

bool DesktopDevice::ShowNotice(const std::string& title, const std::string& text)
{
    const std::filesystem::path program = "/usr/bin/notify-send";
    if (!std::filesystem::exists(program))
        return false;
    _notice = std::make_unique<ChildProgram>(
        program, std::vector{"--app-name=" + _product.name, std::string("--"), title, text});
    return true;
}

bool DesktopDevice::OpenLink(const std::string& address)
{
    const bool isWeb = address.starts_with("https://") || address.starts_with("http://");
    return isWeb && SDL_OpenURL(address.c_str()) == 0;
}

bool DesktopDevice::OpenFile(const std::filesystem::path& file)
{
    std::string address = "file://";
    for (const std::filesystem::path& part : std::filesystem::absolute(file).relative_path())
        address += "/" + Encoding::ToUrl(part.string());
    return std::filesystem::exists(file) && SDL_OpenURL(address.c_str()) == 0;
}

bool DesktopDevice::SetClipboard(const std::string& text)
{
    return SDL_SetClipboardText(text.c_str()) == 0;
}
