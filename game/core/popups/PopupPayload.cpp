#include "game/core/popups/PopupPayload.hpp"

#include "engine/scene/Templates.hpp"
#include "game/core/popups/BasePopup.hpp"

namespace
{
const BasePopup* FindPopup(const Prototype& prototype)
{
    for (const Prototype::Part& part : prototype.GetNodes().front().parts)
        if (const auto* const popup = part.componentClass->As<BasePopup>(*part.values))
            return popup;
    return nullptr;
}
} // namespace

std::any ReadPopupPayload(Templates& templates, PopupId popup, std::string_view json, Problems& problems)
{
    const std::string name = GetPopupTemplate(popup);
    const BasePopup* const asked = templates.Has(name) ? FindPopup(templates.Get(name)) : nullptr;
    const auto document = JsonDocument::Parse(json.empty() ? "{}" : json, problems);
    if (!asked)
        problems.Fail("there is no popup \"" + name + "\"");
    if (!asked || !document)
        return {};
    JsonReader reader(*document, problems, templates.GetContext());
    return asked->ReadPayload(document->GetRoot(), reader);
}
