// Takes the player to what is read outside of the game: a web address, or one of the pages that ship with it, for as
// long as nobody has named an address.
//
//     "privacyPolicy": "privacy"                      // content/pages/privacy.html
//     "privacyPolicy": "https://example.com/privacy"
//
//     links.Open(settings.privacyPolicy);
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"
#include "engine/base/Needed.hpp"

#include <filesystem>

class IDevice;

struct Link
{
    std::string address;

    bool IsWeb() const { return address.find("://") != std::string::npos; }
    bool operator==(const Link&) const = default;
};

class Links
{
public:
    explicit Links(std::filesystem::path pages) : _pages(std::move(pages)) {}

    bool Has(const Link& link) const { return link.IsWeb() || std::filesystem::exists(GetPage(link)); }
    // False, and the log says it, if the device has nothing that opens it.
    bool Open(const Link& link) const;

private:
    std::filesystem::path GetPage(const Link& link) const { return _pages / (link.address + ".html"); }

    const std::filesystem::path _pages;
    Needed<IDevice> _device;
};

template <>
struct CustomValue<Link>
{
    static void Read(Link& value, const JsonValue& json, JsonReader& reader);
    static void Write(const Link& value, JsonWriter& writer) { writer.Text(value.address); }
};
