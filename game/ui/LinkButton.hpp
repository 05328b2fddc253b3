// A tap on the button beside it leads out of the game, to where content/settings/links.json says.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/platform/Links.hpp"
#include "engine/scene/Component.hpp"

DEFINE_ENUM(OutsidePlace, Community, TermsOfUse, PrivacyPolicy);

struct LinkSettings : SettingsAsset
{
    static constexpr SettingsFile File = "links";

    OrderedMap<OutsidePlace, Link> links;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<LinkSettings>& fields) { fields.Add<&LinkSettings::links>("links"); }
};

class LinkButton : public Component
{
public:
    static void Describe(Fields<LinkButton>& fields) { fields.Add<&LinkButton::_to>("to"); }

protected:
    void Awake() override;

private:
    void Open();

    OutsidePlace _to = OutsidePlace::Community;
    Needed<Links> _links;
    Needed<SettingsAssets> _settings;
};
