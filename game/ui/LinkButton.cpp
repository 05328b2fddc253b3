#include "game/ui/LinkButton.hpp"

#include "engine/ui/widgets/Button.hpp"

std::vector<std::string> LinkSettings::Validate() const
{
    std::vector<std::string> faults;
    for (const auto& [place, name] : MembersOf<OutsidePlace>())
        if (!links.Find(place))
            faults.push_back(std::string(name) + " leads nowhere");
    return faults;
}

void LinkButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&LinkButton::Open>(this);
}

void LinkButton::Open()
{
    if (const Link* const link = _settings->Get<LinkSettings>().links.Find(_to))
        _links->Open(*link);
}
