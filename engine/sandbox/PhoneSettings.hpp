// How this machine plays the part of a phone (content/settings/phone.json): who serves, and what is answered to whom.
#pragma once

#include "engine/assets/SettingsAssets.hpp"

// Only the sandbox so far. A build for phones names its own here, and refuses the sandbox, where everything is free.
DEFINE_ENUM(PhoneProvider, Sandbox);

// What a phone, its store or its owner may be asked.
DEFINE_ENUM(PhoneQuestion, Tracking, AdvertisingId, NotificationChannel, Notifications, Campaign, Review);

// NeverAgain is a no that wants not to be asked again. Never stays silent. Ask shows a sheet, so that whoever sits at
// the screen answers.
DEFINE_ENUM(PhoneReply, Yes, No, NeverAgain, Failed, Never, Ask);

struct PhoneReaction
{
    PhoneReply reply = PhoneReply::Yes;
    double delay = 0;               // seconds, on the clock that goes on in the background
    bool isFromOtherThread = false; // as real phones do it

    // From "Ask", "No:2.5" (after so many seconds) or "Yes:0:thread". Nothing if it is no such text.
    static std::optional<PhoneReaction> Parse(std::string_view text);

    static void Describe(Fields<PhoneReaction>& fields);
};

struct PhoneSettings : SettingsAsset
{
    PhoneProvider provider = PhoneProvider::Sandbox;
    OrderedMap<PhoneQuestion, PhoneReaction> reactions; // yes at once for those that are not here

    std::string reviewPage; // where players rate the game

    // The campaign that is said to have brought the player here.
    std::string network;
    std::string campaign;

    static void Describe(Fields<PhoneSettings>& fields);
};

void AddPhoneSettings(ClassRegistry& classes);
