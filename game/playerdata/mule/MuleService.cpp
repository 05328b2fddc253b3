#include "game/playerdata/mule/MuleService.hpp"

#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"

void MuleService::Construct()
{
    _rewards->granted[AbstractRewardId::SuperMule].Listen(*this, [this] { unlocked.Notify(CompanionId::MulePremium); });
    _events->AddListener<&MuleService::OnContainerUpgraded>(this);
    _events->AddListener<&MuleService::OnGameAction>(this);
}

ItemContainerType MuleService::GetContainer(CompanionId mule)
{
    switch (mule)
    {
    case CompanionId::Mule:
        return ItemContainerType::Mule;
    case CompanionId::MulePremium:
        return ItemContainerType::MulePremium;
    default:
        return ItemContainerType::None;
    }
}

bool MuleService::IsUnlocked(CompanionId mule) const
{
    if (mule == CompanionId::MulePremium)
        return _rewards->Has(AbstractRewardId::SuperMule);
    return mule == CompanionId::Mule && _actions->GetTimesTriggered(_config->featureSettings.unlockMuleTrigger) > 0;
}

void MuleService::SetUp(CompanionId mule)
{
    _items->SetCapacity(GetContainer(mule), _saddlebag->GetCapacity());
    _items->TransferAutoTransferItems(GetContainer(mule), ItemContainerType::Trunk);
}

void MuleService::AddCattle(NonPlayerEntityId kind)
{
    _record->muleEntitiesToDeliver.push_back(kind);
}

void MuleService::RemoveCattle(NonPlayerEntityId kind)
{
    auto& cattle = _record->muleEntitiesToDeliver;
    if (const auto one = std::ranges::find(cattle, kind); one != cattle.end())
        cattle.erase(one);
}

void MuleService::OnContainerUpgraded(const ItemContainerUpgradedEvent& event)
{
    if (event.container != ItemContainerType::Saddlebag)
        return;
    for (const ItemContainerType container : {ItemContainerType::Mule, ItemContainerType::MulePremium})
        if (!_items->GetStacks(container).empty())
            _items->SetCapacity(container, _saddlebag->GetCapacity());
}

void MuleService::OnGameAction(const GameActionTriggeredEvent& event)
{
    if (event.gameActionId == _config->featureSettings.unlockMuleTrigger)
        unlocked.Notify(CompanionId::Mule);
}
