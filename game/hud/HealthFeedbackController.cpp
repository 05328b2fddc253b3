#include "game/hud/HealthFeedbackController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "game/actors/Entity.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/hud/HealthUI.hpp"
#include "game/hud/Toast.hpp"

namespace
{
constexpr Colour Healed = Colour::FromHex(0x8FAF48), HeroHurt = Colour::FromHex(0xDC4B3C),
                 Hurt = Colour::FromHex(0xFFF5DC), Critical = Colour::FromHex(0xFCC740);
constexpr float Height = 1.1f, HeroHeight = 2.2f; // of the number, above the feet
constexpr float Beside = 0.65f;                   // the middle of the head, so that what stands over it can be read
constexpr Vector2 NextLine{0.22f, 0.44f};         // outwards and up
constexpr int MostLines = 3;
constexpr double TimeToRead = 0.8; // seconds

Colour FindColour(const HealthChangeData& change, bool isHero)
{
    if (change.processedDelta > 0)
        return Healed;
    if (change.HasModifier(HealthChangeModifierIdentification::Critical))
        return Critical;
    return isHero ? HeroHurt : Hurt;
}
} // namespace

void HealthFeedbackController::Initialize()
{
    _events->AddListener<&HealthFeedbackController::OnHealthFeedback>(this);
    _events->AddListener<&HealthFeedbackController::OnBossLevelStarted>(this);
}

void HealthFeedbackController::OnBossLevelStarted(const BossLevelStartedEvent& event)
{
    _boss = event.boss;
}

void HealthFeedbackController::OnHealthFeedback(const HealthFeedbackEvent& event)
{
    Entity* const entity = event.entity.Get();
    if (!entity || event.change.processedDelta == 0)
        return;
    const bool isHero = entity->GetEntityType() == EntityType::Trailhand;
    const int amount = event.change.processedDelta;
    _pools->Take("toast-world", entity->GetPosition() + Vector2(0, isHero ? HeroHeight : Height) + FindFreePlace())
        .Get<Toast>()
        .Jump((amount > 0 ? "+" : "") + std::to_string(std::abs(amount)), FindColour(event.change, isHero),
              event.change.HasModifier(HealthChangeModifierIdentification::Critical));
    if (!isHero && entity != _boss.Get() && entity->IsInPlay())
        ShowBar(*entity);
}

// Two in a row stand side by side, and what a shotgun does one above the other.
Vector2 HealthFeedbackController::FindFreePlace()
{
    const double now = _clocks->Get(Clock::Game);
    _together = now > std::exchange(_lastAt, now) + TimeToRead ? 0 : _together + 1;
    const float side = _together % 2 == 0 ? 1.0f : -1.0f;
    return (Vector2(Beside, 0) + NextLine * static_cast<float>(_together / 2 % MostLines)) * Vector2(side, 1);
}

void HealthFeedbackController::ShowBar(Entity& entity)
{
    std::erase_if(_bars, [](const Ref<HealthUI>& bar) { return !bar || !bar->GetEntity(); });
    for (const Ref<HealthUI>& bar : _bars)
        if (bar->GetEntity() == &entity)
            return;
    auto& bar = _pools->Take("health-bar", entity.GetPosition()).Get<HealthUI>();
    bar.Follow(entity);
    _bars.emplace_back(&bar);
}
