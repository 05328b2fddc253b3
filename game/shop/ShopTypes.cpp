#include "game/shop/ShopTypes.hpp"

#include "game/shop/adverts/AdsModule.hpp"
#include "game/shop/store/ShopInventory.hpp"

void AddShopTypes(ClassRegistry& classes)
{
    classes.Add<ShopInventory, SettingsAsset>("ShopInventory");
    classes.Add<AdsModuleSettings, SettingsAsset>("AdsModuleSettings");
}
