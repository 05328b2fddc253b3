// Draws what a phone would show over the game: the store's sheet, forms, adverts. It lies over everything, also over a
// frozen game, and says that it is for play.
#pragma once

#include "engine/sandbox/PhoneScript.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/Pointer.hpp"

class Button;
class UiText;
class VideoPlayer;

// Lies over the game and has fingers and keys for itself, as whatever a phone shows. The close key presses `back`, as
// long as that can be seen; without one it does nothing.
class PhoneCover : public Component
{
public:
    static void Describe(Fields<PhoneCover>& fields);

protected:
    void OnEnable() override { _cover = _pointer->Cover(GetObject()); }
    void OnDisable() override { _cover.Release(); }
    void Update() override;

private:
    Needed<Pointer> _pointer;
    Needed<const Input> _input;
    Ref<Button> _back;
    Hold _cover;
};

// A question with a button for each answer.
class PhoneSheet : public Component
{
public:
    static void Describe(Fields<PhoneSheet>& fields);
    void Setup(const PhoneSubject& subject, PhoneAnswer<PhoneReply> answer);

private:
    Ref<UiText> _name, _price;
    OrderedMap<PhoneReply, Ref<Button>> _answers;
};

// A film, a clock that counts down to its end, and a button to leave.
class PhoneAdvertFrame : public Component
{
public:
    static void Describe(Fields<PhoneAdvertFrame>& fields);
    void Setup(const PhoneAdvert& advert, PhoneAnswer<bool> ended);

protected:
    void Update() override;

private:
    float GetSecondsLeft() const;
    void Close() { End(false); }
    void End(bool isBrokenOff);

    Needed<Clocks> _clocks;
    Ref<VideoPlayer> _player;
    Ref<UiText> _clock;
    Ref<GameObject> _personal;
    Ref<Button> _close;
    PhoneAdvert _advert;
    PhoneAnswer<bool> _ended;
    double _beginning = 0;
};

// A button for each way that an advert can end.
class PhoneAdvertChoice : public Component
{
public:
    static void Describe(Fields<PhoneAdvertChoice>& fields);
    void Setup(PhoneAnswer<AdvertEnding> answer);

private:
    OrderedMap<AdvertEnding, Ref<Button>> _endings;
};

class PhoneStage : public Component, public IPhoneSheets
{
public:
    static void Describe(Fields<PhoneStage>& fields);
    void Construct() override;

    void Show(PhoneQuestion question, const PhoneSubject& subject, PhoneAnswer<PhoneReply> answer) override;
    void ShowAdvert(const PhoneAdvert& advert, PhoneAnswer<bool> ended) override;
    void ChooseAdvertEnding(PhoneAnswer<AdvertEnding> answer) override;
    void ShowBanner(bool isOnTop, std::function<void()> clicked) override;
    void HideBanner() override;

protected:
    void OnDestroy() override { _script->SetSheets(nullptr); }

private:
    Needed<PhoneScript> _script;
    Needed<Templates> _templates;
    OrderedMap<PhoneQuestion, TemplateName> _sheets;
    TemplateName _otherSheet, _advert, _advertEndings, _banner;
    Ref<GameObject> _shownBanner;
};

void AddPhoneTypes(ComponentTypes& types, ClassRegistry& classes);
