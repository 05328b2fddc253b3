// Answers in place of the phone, its store and its owner: as the settings say, or as a test or a single run wants it.
// Every sandbox asks here, so that each of them can be made to refuse, fail, be late, never answer, or answer from
// another thread.
//
//     script.Answer(PhoneQuestion::Review, [this](PhoneReply reply) { … });       // a sandbox
//     script.SetReaction(PhoneQuestion::Review, {PhoneReply::Never});             // a test
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Signal.hpp"
#include "engine/base/Worker.hpp"
#include "engine/platform/phone/PhoneAnswer.hpp"
#include "engine/sandbox/PhoneSettings.hpp"

// What a question is about: the thing that is sold, and its price.
struct PhoneSubject
{
    std::string name;
    std::string price;
};

struct PhoneAdvert
{
    std::string film;
    bool isRewarded = false; // it cannot be left before its end
    bool isPersonalised = false;
    bool breaksOff = false;
};

// Who draws what a phone shows over the game: sheets that ask whoever sits at the screen, and adverts.
class IPhoneSheets
{
public:
    virtual ~IPhoneSheets() = default;
    virtual void Show(PhoneQuestion question, const PhoneSubject& subject, PhoneAnswer<PhoneReply> answer) = 0;
    // The answer is whether it broke off.
    virtual void ShowAdvert(const PhoneAdvert& advert, PhoneAnswer<bool> ended) = 0;
    virtual void ChooseAdvertEnding(PhoneAnswer<AdvertEnding> answer) = 0;
    // Replaces the last one.
    virtual void ShowBanner(bool isOnTop, std::function<void()> clicked) = 0;
    virtual void HideBanner() = 0;
};

class PhoneScript : public Owner
{
public:
    void Construct();
    // Waits for answers on other threads: whoever asked may end next.
    void Dispose() { _worker->WaitForAll(); }

    const PhoneSettings& GetSettings() const { return *_settings; }

    // In force until the end of the run, whatever the settings say.
    void SetReaction(PhoneQuestion question, PhoneReaction reaction) { _reactions[question] = reaction; }
    // From "Review=Never", as on a command line. False if it is no such text.
    bool SetReaction(std::string_view text);
    PhoneReaction GetReaction(PhoneQuestion question) const;

    // Calls `answer` once, or never if that is the reaction. The reply is never Never or Ask.
    void Answer(PhoneQuestion question, PhoneAnswer<PhoneReply> answer, const PhoneSubject& subject = {});

    // Without a screen it lasts as long as most.
    void ShowAdvert(const PhoneAdvert& advert, PhoneAnswer<bool> ended);
    AdvertEnding GetAdvertEnding() const { return _advertEnding.value_or(_settings->advertEnding); }
    void SetAdvertEnding(AdvertEnding ending);
    Signal<> advertEndingChanged;
    void ChooseAdvertEnding();
    void ShowBanner(bool isOnTop, std::function<void()> clicked);
    void HideBanner();

    // Without sheets, what they would ask is answered with yes. They outlive this, or are taken back with null.
    void SetSheets(IPhoneSheets* sheets) { _sheets = sheets; }

private:
    const PhoneSettings* _settings = nullptr;
    OrderedMap<PhoneQuestion, PhoneReaction> _reactions;
    std::optional<AdvertEnding> _advertEnding;
    IPhoneSheets* _sheets = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<DelayedCalls> _calls;
    Needed<Worker> _worker;
};
