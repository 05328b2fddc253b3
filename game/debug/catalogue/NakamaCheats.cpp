#include "engine/app/Engine.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/services/server/AuthenticationService.hpp"
#include "game/services/server/NakamaUserPropertiesService.hpp"

namespace
{
class NakamaUsernameLogCheat : public ILogCheat
{
public:
    void Construct(IAuthenticationService& account) { _account = &account; }
    std::string GetText() const override { return "Username: " + GetValue(); }
    std::string GetValue() const override { return _account->GetUsername(); }
    bool CanCopy() const override { return true; }

private:
    const IAuthenticationService* _account = nullptr;
};

class NakamaUserIdLogCheat : public ILogCheat
{
public:
    void Construct(IAuthenticationService& account) { _account = &account; }
    std::string GetText() const override { return "UserId: " + GetValue(); }
    std::string GetValue() const override { return _account->GetUserId(); }
    bool CanCopy() const override { return true; }

private:
    const IAuthenticationService* _account = nullptr;
};

// Only the server's copy goes: the one on this device is uploaded again by the next start.
class NakamaDeletePlayerDataCheat : public IButtonCheat, public Owner
{
public:
    void Construct(NakamaUserPropertiesService& properties, Engine& engine)
    {
        _properties = &properties;
        _engine = &engine;
    }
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
    NakamaUserPropertiesService* _properties = nullptr;
    Engine* _engine = nullptr;
    bool _isRunning = false;
};
} // namespace

Cheats MakeNakamaCheats(const CheatFactory& factory)
{
    return {factory.Create<NakamaUsernameLogCheat>(), factory.Create<NakamaUserIdLogCheat>(),
            factory.Create<NakamaDeletePlayerDataCheat>()};
}
