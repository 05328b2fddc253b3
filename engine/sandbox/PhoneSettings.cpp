#include "engine/sandbox/PhoneSettings.hpp"

#include "engine/base/Text.hpp"
#include "engine/video/Videos.hpp"

std::optional<PhoneReaction> PhoneReaction::Parse(std::string_view text)
{
    const auto parts = Text::Split(text, ':');
    const auto reply = FromName<PhoneReply>(parts[0]);
    const auto delay = parts.size() > 1 ? Text::ToNumber(parts[1]) : 0;
    if (!reply || !delay || *delay < 0 || parts.size() > 3 || (parts.size() == 3 && parts[2] != "thread"))
        return {};
    return PhoneReaction{*reply, *delay, parts.size() == 3};
}

void PhoneReaction::Describe(Fields<PhoneReaction>& fields)
{
    fields.Add<&PhoneReaction::reply>("reply");
    fields.Add<&PhoneReaction::delay>("delay", AtLeast(0));
    fields.Add<&PhoneReaction::isFromOtherThread>("isFromOtherThread");
}

void SandboxProduct::Describe(Fields<SandboxProduct>& fields)
{
    fields.Add<&SandboxProduct::title>("title");
    fields.Add<&SandboxProduct::price>("price", AtLeast(0));
}

void PhoneSettings::Describe(Fields<PhoneSettings>& fields)
{
    fields.Add<&PhoneSettings::provider>("provider");
    fields.Add<&PhoneSettings::reactions>("reactions");
    fields.Add<&PhoneSettings::reviewPage>("reviewPage");
    fields.Add<&PhoneSettings::products>("products");
    fields.Add<&PhoneSettings::currency>("currency");
    fields.Add<&PhoneSettings::currencySign>("currencySign");
    fields.Add<&PhoneSettings::secondsUntilLatePayment>("secondsUntilLatePayment", AtLeast(0));
    fields.Add<&PhoneSettings::adverts>("adverts");
    fields.Add<&PhoneSettings::advertEnding>("advertEnding");
    fields.Add<&PhoneSettings::network>("network");
    fields.Add<&PhoneSettings::campaign>("campaign");
}

void AddPhoneSettings(ClassRegistry& classes)
{
    classes.Add<PhoneSettings, SettingsAsset>("PhoneSettings");
}
