// What the player sets: music, sounds, vibration, language, privacy. And what he can take out of the game: his
// account's code, and links.
#pragma once

#include "engine/motion/Tweens.hpp"
#include "game/core/popups/BasePopup.hpp"

class AdsService;
class AudioService;
class Button;
class Config;
class HapticsService;
class IAuthenticationService;
class IDevice;
class Localization;
class SettingsAssets;
class Toggle;
class UiText;

struct SettingsPopupPayload
{
    static constexpr PopupId popupId = PopupId::SettingsPopup;
    static void Describe(Fields<SettingsPopupPayload>&) {}
};

class SettingsPopup : public Popup<SettingsPopupPayload>
{
public:
    static void Describe(Fields<SettingsPopup>& fields);

protected:
    void OnShow() override;

private:
    void ShowLanguage();
    std::string GetVersion() const;

    void TakeNextLanguage();
    void CopyAccountCode();

    Ref<Toggle> _music, _sounds, _vibration;
    Ref<Button> _language, _privacyChoices, _copy;
    Ref<UiText> _languageName, _accountCode, _version;
    Ref<GameObject> _copied;
    Tween _copiedMotion;

    Needed<AudioService> _audio;
    Needed<HapticsService> _haptics;
    Needed<Localization> _texts;
    Needed<IAuthenticationService> _account;
    Needed<const Config> _config;
    Needed<AdsService> _adverts;
    Needed<IDevice> _device;
    Needed<SettingsAssets> _settings;
    Needed<Tweens> _tweens;
};
