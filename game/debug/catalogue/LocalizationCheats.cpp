#include "game/core/localization/Localization.hpp"
#include "game/debug/catalogue/Catalogue.hpp"

namespace
{
class SetLocalizationDebugMode : public EnumButtonCheat<LocalizationDebugMode>
{
public:
    std::string GetText() const override { return "Set Debug Mode"; }
    void Execute() override { _texts->StartDebugMode(GetSelectedEnumValue()); }

private:
    Needed<Localization> _texts;
};

class SetLanguageCheat : public IButtonCheat
{
public:
    explicit SetLanguageCheat(std::string language) : _language(std::move(language)) {}

    std::string GetText() const override { return _language; }
    void Execute() override
    {
        _texts->StopDebugMode();
        _texts->SetLanguage(_language);
    }

private:
    const std::string _language;
    Needed<Localization> _texts;
};
} // namespace

Cheats MakeLocalizationCheats(const CheatFactory& factory)
{
    Cheats cheats{factory.Create<SetLocalizationDebugMode>()};
    for (const Language& language : factory.GetScope().Get<Localization>().GetLanguages())
        cheats.push_back(factory.Create<SetLanguageCheat>(language.name));
    return cheats;
}
