#include "game/core/intro/IntroController.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/core/start/GameLoader.hpp"

void IntroController::Describe(Fields<IntroController>& fields)
{
    fields.Add<&IntroController::_film>("film");
    fields.Add<&IntroController::_picture>("picture");
    fields.Add<&IntroController::_tip>("tip");
    fields.Add<&IntroController::_sprintTip>("sprintTip");
    fields.Add<&IntroController::_tipButton>("tipButton");
    fields.Add<&IntroController::_skip>("skip");
    fields.Add<&IntroController::_title>("title");
}

void IntroController::Start()
{
    _sprintTip->SetActive(_config->featureSettings.sprintActive);
    _tipButton->tapped.AddListener<&IntroController::PlayFilm>(this);
    _picture->tapped.AddListener<&IntroController::ShowSkip>(this);
    _skip->tapped.AddListener<&IntroController::Skip>(this);
    _film->Called("OnTitle").AddListener<&IntroController::ShowTitle>(this);
    _film->Called("OnEnd").AddListener<&IntroController::Finish>(this);
    Fade(_tip, 1);
}

// What does not show cannot be touched.
void IntroController::Fade(Ref<GameObject> layer, float alpha)
{
    auto& group = layer->Get<CanvasGroup>();
    group.SetInteractable(alpha > 0);
    group.SetBlocksHits(alpha > 0);
    _tweens->Play(*this, FadeTo(*layer, alpha), 0.5f, Ease::Linear).On(Clock::Frame);
}

void IntroController::PlayFilm()
{
    Fade(_tip, 0);
    _events->Raise(IntroTipFinishedEvent());
    _film->Play("Film");
}

void IntroController::ShowSkip()
{
    if (!_hasEnded && !_skip->GetObject().Get<CanvasGroup>().IsInteractable())
        Fade(&_skip->GetObject(), 1);
}

void IntroController::ShowTitle()
{
    _title->SetLocalScale(Vector2(1.6f));
    _tweens
        ->Play(
            *this,
            Sequence().Append(FadeTo(*_title, 1), 0.2f, Ease::Linear).Join(ScaleTo(*_title, 1), 0.45f, Ease::OutBack))
        .On(Clock::Frame);
}

void IntroController::End(bool isSkipped)
{
    if (std::exchange(_hasEnded, true))
        return;
    Fade(&_skip->GetObject(), 0);
    _events->Raise(IntroVideoFinishedEvent{isSkipped});
    _loader->EndIntro();
}
