#include "game/hud/maps/WorldMapUIButton.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Popups.hpp"
#include "game/hero/TrailhandEntity.hpp"

void WorldMapUIButton::Describe(Fields<WorldMapUIButton>& fields)
{
    fields.Add<&WorldMapUIButton::_button>("button");
}

void WorldMapUIButton::Awake()
{
    _button->tapped.AddListener<&WorldMapUIButton::Open>(this);
    _events->AddListener<&WorldMapUIButton::OnLevelLoaded>(this);
}

void WorldMapUIButton::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    _hidden = event.gameLevelType == GameLevelType::BiomeArea ? Hold() : HideHud(*_events, {HUDGroupId::WorldMap});
}

void WorldMapUIButton::Open()
{
    if (const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        _events->Ask(OpenPopup(
            WorldMapPopupPayload{TrailhandSpawnLocationId::None, WorldMapPopupShowReason::Button,
                                 _gameplay->GetNearestLevelWorldMapTrailhandPositionId(hero->GetPosition())}));
}
