#include "game/screens/daily/RewardInfoWindow.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/ui/RewardList.hpp"

void RewardInfoWindow::Describe(Fields<RewardInfoWindow>& fields)
{
    fields.Add<&RewardInfoWindow::_visuals>("visuals");
    fields.Add<&RewardInfoWindow::_close>("close");
    fields.Add<&RewardInfoWindow::_rewards>("rewards");
}

void RewardInfoWindow::Awake()
{
    _close->tapped.AddListener<&RewardInfoWindow::Close>(this);
    Close();
}

void RewardInfoWindow::Show(const RewardCollection& goods, Vector2 place)
{
    _rewards->Show(goods);
    _close->GetObject().SetActive(true);
    _visuals->SetActive(true);
    _visuals->SetPosition(place);
    _visuals->SetLocalScale(Vector2(0.6f));
    _opening.Stop();
    _opening = _tweens->Play(*this, ScaleTo(*_visuals, 1), 0.2f, Ease::OutBack).On(Clock::Frame);
}

void RewardInfoWindow::Close()
{
    _visuals->SetActive(false);
    _close->GetObject().SetActive(false);
}
