#include "game/hud/EntityLevelUI.hpp"

#include "engine/motion/Animator.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/NonPlayerEntity.hpp"

namespace
{
constexpr const char* LevelLabel = "level-label";
constexpr float OverTheHead = 1.05f; // above where a bar would stand
constexpr float HideTime = 0.25f;
} // namespace

void EntityLevelUI::Start()
{
    _figure = GetObject().FindInChildren<Figure>(Search::All);
    _animator = _figure ? _figure->GetObject().Find<Animator>() : nullptr;
    _above = (_figure ? _figure->GetPoint("head").y - _creature->GetPosition().y : 1) + OverTheHead;
}

// Who lies in wait in the ground is not given away, and who sits on a throne has his head elsewhere.
bool EntityLevelUI::IsToBeSeen() const
{
    return _creature->IsInPlay() && (!_figure || _figure->IsEnabled()) && !(_animator && _animator->IsIn("Sit"));
}

void EntityLevelUI::LateUpdate()
{
    if (IsToBeSeen() != static_cast<bool>(_label))
        _label ? Hide() : Show();
    if (_label)
        _label->SetPosition(_creature->GetPosition() + Vector2(0, _above));
}

void EntityLevelUI::Show()
{
    _label = &_pools->Take(LevelLabel, _creature->GetPosition());
    _label->Get<CanvasGroup>().SetAlpha(1);
    _label->FindInChildren<UiText>()->SetText(
        _texts->Format("ENEMY_POWER_LEVEL", {std::to_string(_creature->GetLevel() + 1)}));
}

void EntityLevelUI::Hide()
{
    if (!_label)
        return;
    GameObject& label = *std::exchange(_label, nullptr);
    _tweens->Play(label.Get<PooledObject>().GetUse(), FadeTo(label, 0), HideTime);
    _pools->ReturnIn(label, Clock::Game, HideTime);
}

void EntityLevelUI::OnDisable()
{
    if (_label)
        _pools->Return(*std::exchange(_label, nullptr));
}
