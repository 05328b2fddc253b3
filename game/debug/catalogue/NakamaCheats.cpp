#include "engine/app/Engine.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/services/server/AuthenticationService.hpp"
#include "game/services/server/NakamaUserPropertiesService.hpp"

namespace
{
class NakamaUsernameLogCheat : public ILogCheat
{
public:
    std::string GetText() const override { return "Username: " + GetValue(); }
    std::string GetValue() const override { return _account->GetUsername(); }
    bool CanCopy() const override { return true; }

private:
    Needed<const IAuthenticationService> _account;
};

class NakamaUserIdLogCheat : public ILogCheat
{
public:
    std::string GetText() const override { return "UserId: " + GetValue(); }
    std::string GetValue() const override { return _account->GetUserId(); }
    bool CanCopy() const override { return true; }

private:
    Needed<const IAuthenticationService> _account;
};

// Only the server's copy goes: the one on this device is uploaded again by the next start.
class NakamaDeletePlayerDataCheat : public IButtonCheat, public Owner
{
public:
    std::string GetText() const override { return "Delete PlayerData & Quit"; }
    void Execute() override
    {
        if (!std::exchange(_isRunning, true))
            _properties->Delete("user", "PlayerData").Finally(*this, [this] {
                _isRunning = false;
                _engine->Quit();
            });
    }

private:
    Needed<NakamaUserPropertiesService> _properties;
    Needed<Engine> _engine;
    bool _isRunning = false;
};
} // namespace

Cheats MakeNakamaCheats(const CheatFactory& factory)
{
    return {factory.Create<NakamaUsernameLogCheat>(), factory.Create<NakamaUserIdLogCheat>(),
            factory.Create<NakamaDeletePlayerDataCheat>()};
}
