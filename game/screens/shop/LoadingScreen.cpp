#include "game/screens/shop/LoadingScreen.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/TimeScaleService.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/contracts/Input.hpp"
#include "game/shop/store/ShopModule.hpp"

void LoadingScreen::Describe(Fields<LoadingScreen>& fields)
{
    fields.Add<&LoadingScreen::_container>("container");
}

void LoadingScreen::OnEnable()
{
    _store->onBusy.AddListener<&LoadingScreen::OnBusy>(this);
}

void LoadingScreen::OnDisable()
{
    _store->onBusy.RemoveListener<&LoadingScreen::OnBusy>(this);
    _holds.clear();
}

// Nor does the close key take away what is below.
void LoadingScreen::OnBusy(bool isBusy)
{
    constexpr const char* Why = "the store is asked";
    _container->SetActive(isBusy);
    _holds.clear();
    if (!isBusy)
        return;
    _holds.push_back(_time->AddTimeScaleOverride(Why, 0));
    for (const InputType type : {InputType::Player, InputType::Editor})
        _holds.push_back(BlockInput(*_events, type, Why));
}
