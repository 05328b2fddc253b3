#include "engine/platform/Links.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Device.hpp"

bool Links::Open(const Link& link) const
{
    const bool isOpen = link.IsWeb() ? _device->OpenLink(link.address) : _device->OpenFile(GetPage(link));
    if (!isOpen)
        Log::Warning("Nothing on this device opens \"{}\".", link.address);
    return isOpen;
}

void CustomValue<Link>::Read(Link& value, const JsonValue& json, JsonReader& reader)
{
    value.address = json.GetText();
    const auto* const links = reader.GetContext().Find<const Links>();
    if (value.address.empty())
        reader.Fail(json, "must be a web address or a page of content/pages");
    else if (links && !links->Has(value))
        reader.Fail(json, "there is no page \"" + value.address + "\"");
}
