#include "game/screens/settings/SettingsPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/platform/Device.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "game/config/Config.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/sound/AudioService.hpp"
#include "game/core/sound/HapticsService.hpp"
#include "game/core/start/BuildSettings.hpp"
#include "game/services/server/AuthenticationService.hpp"
#include "game/shop/adverts/AdsService.hpp"

void SettingsPopup::Describe(Fields<SettingsPopup>& fields)
{
    fields.Add<&SettingsPopup::_music>("music");
    fields.Add<&SettingsPopup::_sounds>("sounds");
    fields.Add<&SettingsPopup::_vibration>("vibration");
    fields.Add<&SettingsPopup::_language>("language");
    fields.Add<&SettingsPopup::_languageName>("languageName");
    fields.Add<&SettingsPopup::_privacyChoices>("privacyChoices");
    fields.Add<&SettingsPopup::_accountCode>("accountCode");
    fields.Add<&SettingsPopup::_copy>("copy");
    fields.Add<&SettingsPopup::_copied>("copied");
    fields.Add<&SettingsPopup::_version>("version");
}

void SettingsPopup::OnShow()
{
    _music->SetOn(_audio->IsMusicEnabled());
    _sounds->SetOn(_audio->IsSoundEnabled());
    _vibration->SetOn(_haptics->AreHapticsEnabled());
    _music->changed.AddListener<&AudioService::SetMusicState>(&*_audio);
    _sounds->changed.AddListener<&AudioService::SetSoundState>(&*_audio);
    _vibration->changed.AddListener<&HapticsService::SetState>(&*_haptics);

    ShowLanguage();
    _texts->changed.AddListener<&SettingsPopup::ShowLanguage>(this);
    _language->tapped.AddListener<&SettingsPopup::TakeNextLanguage>(this);

    _accountCode->SetText(_account->GetUserId());
    _copy->SetInteractable(!_account->GetUserId().empty());
    _copy->tapped.AddListener<&SettingsPopup::CopyAccountCode>(this);

    _privacyChoices->tapped.AddListener<&AdsService::ShowPrivacyOptions>(&*_adverts);
    _version->SetText(GetVersion());
}

std::string SettingsPopup::GetVersion() const
{
    return "v" + _device->GetProduct().version + " - " + _settings->Get<BuildSettings>().buildNumber + " - " +
           _config->GetVariant();
}

void SettingsPopup::ShowLanguage()
{
    _languageName->SetText(_texts->Get("LANGUAGE_NAME"));
}

// Who cannot be read is passed over, so that the others stay within reach.
void SettingsPopup::TakeNextLanguage()
{
    const std::vector<Language>& languages = _texts->GetLanguages();
    const auto current = std::ranges::find(languages, _texts->GetLanguage().name, &Language::name);
    const auto place = static_cast<std::size_t>(current - languages.begin());
    for (std::size_t step = 1; step < languages.size(); ++step)
        if (_texts->SetLanguage(languages[(place + step) % languages.size()].name))
            return;
}

void SettingsPopup::CopyAccountCode()
{
    if (!_device->SetClipboard(_account->GetUserId()))
        return Log::Warning("The system takes no text for its clipboard.");
    constexpr float Growing = 0.25f, Staying = 0.75f;
    _copiedMotion.Stop();
    _copied->SetActive(true);
    _copied->SetLocalScale({0, 0});
    _copiedMotion = _tweens
                        ->Play(*this, Sequence()
                                          .Append(ScaleTo(*_copied, 1), Growing, Ease::OutBack)
                                          .Pause(Staying)
                                          .Append(ScaleTo(*_copied, 0), Growing, Ease::InBack)
                                          .Call([this] { _copied->SetActive(false); }))
                        .On(Clock::Frame);
}
