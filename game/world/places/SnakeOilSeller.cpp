#include "game/world/places/SnakeOilSeller.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/Log.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/core/format/TimeFormatter.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/world/places/SnakeOilSellerService.hpp"

void SnakeOilSeller::Describe(Fields<SnakeOilSeller>& fields)
{
    fields.Add<&SnakeOilSeller::_here>("here");
    fields.Add<&SnakeOilSeller::_away>("away");
    fields.Add<&SnakeOilSeller::_icon>("icon");
    fields.Add<&SnakeOilSeller::_amount>("amount");
    fields.Add<&SnakeOilSeller::_time>("time");
    fields.Add<&SnakeOilSeller::_place>("place");
}

void SnakeOilSeller::Setup(const SnakeOilSellerRow& row)
{
    _row = &row;
    _icon->SetSprite(row.itemId != ItemId::None ? std::string(NameOf(row.itemId))
                                                : std::string(NameOf(row.currency)) + "_Stack");
    _place->used.AddListener<&SnakeOilSeller::Use>(this);
    _events->AddListener<&SnakeOilSeller::OnLevelUp>(this);
    _timer.GetSeconds().Bind<&SnakeOilSeller::ShowTime>(this);
    _timer.countdownCompleted.AddListener<&SnakeOilSeller::OnReturned>(this);
    Refresh(false);
}

void SnakeOilSeller::Refresh(bool hasPuff)
{
    const auto returns = _sellers->FindReturn(*_row);
    const bool isGone = _sellers->IsUsed(_row->id);
    _here->SetActive(!returns && !isGone);
    _away->SetActive(returns && !isGone);
    _place->canInteract = !returns && !isGone;
    _amount->SetText("+" + std::to_string(_sellers->GetAmount(*_row)));
    if (returns)
        _timer.Init(*returns);
    if (hasPuff)
        _feedbacks->Play(*this, "puff", {.at = GetObject().GetPosition()});
}

// The calendar may have been set right meanwhile.
void SnakeOilSeller::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Resume && _timer.IsRunning())
        Refresh(false);
}

void SnakeOilSeller::OnLevelUp(const ProgressionLevelUpEvent& event)
{
    if (event.levelLockType == LevelLockType::Trailhand)
        _amount->SetText("+" + std::to_string(_sellers->GetAmount(*_row)));
}

void SnakeOilSeller::ShowTime(double seconds)
{
    _time->SetText(FormatTime(*_texts, seconds, TimeFormat::Countdown, {}));
}

void SnakeOilSeller::Use()
{
    _sellers->Trade(*_row, IfThere<&SnakeOilSeller::Refresh>(this, true));
}

void SnakeOilSellerSpawner::Describe(Fields<SnakeOilSellerSpawner>& fields)
{
    fields.Add<&SnakeOilSellerSpawner::_seller>("seller");
    fields.Add<&SnakeOilSellerSpawner::_template>("template");
}

void SnakeOilSellerSpawner::Start()
{
    const SnakeOilSellerRow* const row = _sellers->FindSeller(_seller.id);
    if (!row)
        Log::Warning("Nobody sells at {}: the balance does not know him.", _seller.id);
    else if (!_sellers->IsUsed(row->id))
        _templates->Create<SnakeOilSeller>(_template, &GetObject()).Setup(*row);
}
