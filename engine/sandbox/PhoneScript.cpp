#include "engine/sandbox/PhoneScript.hpp"

void PhoneScript::Construct()
{
    _settings = &_assets->Get<PhoneSettings>();
}

bool PhoneScript::SetReaction(std::string_view text)
{
    const auto equals = text.find('=');
    const auto question = FromName<PhoneQuestion>(text.substr(0, equals));
    const auto reaction =
        equals == std::string_view::npos ? std::nullopt : PhoneReaction::Parse(text.substr(equals + 1));
    if (question && reaction)
        SetReaction(*question, *reaction);
    return question && reaction;
}

PhoneReaction PhoneScript::GetReaction(PhoneQuestion question) const
{
    return _reactions.Get(question, _settings->reactions.Get(question));
}

void PhoneScript::Answer(PhoneQuestion question, PhoneAnswer<PhoneReply> answer, const PhoneSubject& subject)
{
    const PhoneReaction reaction = GetReaction(question);
    const auto react = [this, question, subject, answer = std::move(answer), reaction] {
        if (reaction.reply == PhoneReply::Ask && _sheets)
            _sheets->Show(question, subject, [answer](PhoneReply reply) {
                if (reply != PhoneReply::Never)
                    answer(reply);
            });
        else if (reaction.reply == PhoneReply::Ask)
            answer(PhoneReply::Yes);
        else if (reaction.isFromOtherThread)
            _worker->Run(*this, [answer, reply = reaction.reply] { answer(reply); }).IgnoreErrors();
        else
            answer(reaction.reply);
    };
    if (reaction.reply == PhoneReply::Never)
        return;
    if (reaction.delay > 0)
        _calls->In(*this, Clock::Real, reaction.delay, react);
    else
        react();
}

void PhoneScript::ShowAdvert(const PhoneAdvert& advert, PhoneAnswer<bool> ended)
{
    constexpr double UsualSeconds = 30;
    if (_sheets)
        _sheets->ShowAdvert(advert, std::move(ended));
    else
        _calls->In(*this, Clock::Real, UsualSeconds, [advert, ended] { ended(advert.breaksOff); });
}

void PhoneScript::SetAdvertEnding(AdvertEnding ending)
{
    _advertEnding = ending;
    advertEndingChanged.Notify();
}

void PhoneScript::ChooseAdvertEnding()
{
    if (_sheets)
        _sheets->ChooseAdvertEnding([this](AdvertEnding ending) { SetAdvertEnding(ending); });
}

void PhoneScript::ShowBanner(bool isOnTop, std::function<void()> clicked)
{
    if (_sheets)
        _sheets->ShowBanner(isOnTop, std::move(clicked));
}

void PhoneScript::HideBanner()
{
    if (_sheets)
        _sheets->HideBanner();
}
