#include "engine/app/Engine.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/services/server/AuthenticationService.hpp"
#include "game/services/server/NakamaUserPropertiesService.hpp"

void ListNakamaCheats(CheatList& cheats)
{
    cheats.Log("Username", [](const IAuthenticationService& account) { return account.GetUsername(); }, true);
    cheats.Log("UserId", [](const IAuthenticationService& account) { return account.GetUserId(); }, true);
    // Only the server's copy goes: the one on this device is uploaded again by the next start.
    cheats.Button("Delete PlayerData & Quit",
                  [isRunning = std::make_shared<bool>()](NakamaUserPropertiesService& properties, Engine& engine) {
                      if (!std::exchange(*isRunning, true))
                          properties.Delete("user", "PlayerData").Finally(properties, [isRunning, &engine] {
                              *isRunning = false;
                              engine.Quit();
                          });
                  });
}
