// How this machine plays the part of a phone (content/settings/phone.json): who serves, and what is answered to whom.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/assets/SettingsAssets.hpp"
#include "engine/platform/Links.hpp"

class Videos;

// Only the sandbox so far. A build for phones names its own here, and refuses the sandbox, where everything is free.
DEFINE_ENUM(PhoneProvider, Sandbox);

// What a phone, its store or its owner may be asked. ConsentRequired is the law's matter: whether adverts need a form.
DEFINE_ENUM(PhoneQuestion, Tracking, AdvertisingId, NotificationChannel, Notifications, Campaign, Review, Store,
            Purchase, LatePayment, Restore, ConsentRequired, ConsentUpdate, Consent);

// NeverAgain is a no that wants not to be asked again. Later and Declined are for payments: the money comes another
// day, or not at all. Never stays silent. Ask shows a sheet, so that whoever sits at the screen answers.
DEFINE_ENUM(PhoneReply, Yes, No, NeverAgain, Later, Declined, Failed, Never, Ask);

// How an advert ends, and when the word of its reward comes: after the end, before it, some seconds later, or never.
// EndUntold says nothing at all; with NoFilm there are no adverts.
DEFINE_ENUM(AdvertEnding, Rewarded, RewardFirst, RewardLate, RewardUntold, BrokenOff, EndUntold, NoFilm);

struct PhoneReaction
{
    PhoneReply reply = PhoneReply::Yes;
    double delay = 0;               // seconds, on the clock that goes on in the background
    bool isFromOtherThread = false; // as real phones do it

    // From "Ask", "No:2.5" (after so many seconds) or "Yes:0:thread". Nothing if it is no such text.
    static std::optional<PhoneReaction> Parse(std::string_view text);

    static void Describe(Fields<PhoneReaction>& fields);
};

// Something that the store sells.
struct SandboxProduct
{
    std::string title;
    double price = 0;

    static void Describe(Fields<SandboxProduct>& fields);
};

struct PhoneSettings : SettingsAsset
{
    static constexpr SettingsFile File = "phone";

    PhoneProvider provider = PhoneProvider::Sandbox;
    OrderedMap<PhoneQuestion, PhoneReaction> reactions; // yes at once for those that are not here

    Link reviewPage; // where players rate the game

    OrderedMap<std::string, SandboxProduct> products; // of the store, by their ids in it
    std::string currency;                             // ISO 4217
    std::string currencySign;
    double secondsUntilLatePayment = 60;

    std::vector<NameIn<Videos>> adverts;
    AdvertEnding advertEnding = AdvertEnding::Rewarded;

    // The campaign that is said to have brought the player here.
    std::string network;
    std::string campaign;

    static void Describe(Fields<PhoneSettings>& fields);
};

void AddPhoneSettings(ClassRegistry& classes);
