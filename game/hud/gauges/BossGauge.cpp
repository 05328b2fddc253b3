#include "game/hud/gauges/BossGauge.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Levels.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

namespace
{
constexpr float BossFillTime = 0.25f, Temper = 0.5f; // he has lost it with so much of his health
}

void BossGauge::Face::Describe(Fields<Face>& fields)
{
    fields.Add<&Face::boss>("boss");
    fields.Add<&Face::calm>("calm");
    fields.Add<&Face::angry>("angry");
}

void BossGauge::Describe(Fields<BossGauge>& fields)
{
    fields.Add<&BossGauge::_look>("look");
    fields.Add<&BossGauge::_name>("name");
    fields.Add<&BossGauge::_bar>("bar");
    fields.Add<&BossGauge::_portrait>("portrait");
    fields.Add<&BossGauge::_faces>("faces");
}

void BossGauge::Awake()
{
    _look->SetActive(false);
    _events->AddListener<&BossGauge::OnStarted>(this);
    ListenTo<BossLevelFinishedEvent, GameLevelLoadedEvent>(*_events, *this, &BossGauge::End);
}

void BossGauge::OnStarted(const BossLevelStartedEvent& event)
{
    if (!event.boss)
        return;
    _boss = event.boss;
    const auto face = std::ranges::find(_faces, event.boss->GetId(), &Face::boss);
    _face = face == _faces.end() ? nullptr : &*face;
    _name->SetText(_texts->Get(event.boss->GetSettings().nameIdentifier));
    _bar->SetPart(1);
    ShowFace(1);
    _look->SetActive(true);
    _hiddenPurse = HideHud(*_events, {HUDGroupId::CurrencyDisplay});
    _boss->GetHealth().healthChanged.AddListener<&BossGauge::OnHealthChanged>(this);
}

void BossGauge::OnHealthChanged(int previous, int current, Component*)
{
    if (!_boss) // that blow has ended the fight
        return;
    const float part = static_cast<float>(current) / static_cast<float>(std::max(_boss->GetHealth().GetMaxHealth(), 1));
    _fill.Stop();
    _fill =
        _tweens->Play(*this, Between(_bar->GetPart(), part, [this](float now) { _bar->SetPart(now); }), BossFillTime);
    if (current >= previous)
        return;
    ShowFace(part);
    _flinch.Complete();
    _flinch = _tweens->Play(*this, ShakePlace(_portrait->GetObject(), {5, 3}, 6), 0.3f, Ease::Linear);
}

void BossGauge::ShowFace(float part)
{
    if (_face)
        _portrait->SetSprite(part > Temper ? _face->calm.name : _face->angry.name);
}

void BossGauge::End()
{
    if (_boss)
        _boss->GetHealth().healthChanged.RemoveListener<&BossGauge::OnHealthChanged>(this);
    _boss = nullptr;
    _hiddenPurse.Release();
    _look->SetActive(false);
}
