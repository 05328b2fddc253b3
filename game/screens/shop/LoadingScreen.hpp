// Lies over the game while the store is asked, so that nobody buys twice.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/GameObject.hpp"

class ITimeScaleService;
class ShopModule;

class LoadingScreen : public Component
{
public:
    static void Describe(Fields<LoadingScreen>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnBusy(bool isBusy);

    Needed<ShopModule> _store;
    Needed<ITimeScaleService> _time;
    Needed<EventManager> _events;
    Ref<GameObject> _container;
    std::vector<Hold> _holds;
};
