#include "engine/assets/AddressablesService.hpp"

#include "engine/base/Worker.hpp"
#include "engine/render/Sprites.hpp"

// The painters answer to nobody. A Worker waits for them in our place, so that a run that waits for the Worker repeats.
Promise<AssetHandle<Sprite>> AddressablesService::LoadAsset(SpriteName address)
{
    if (!_sprites->Has(address.name))
        throw std::runtime_error("There is no sprite \"" + address.name + "\".");
    const AssetHandle<Sprite> sprite = _sprites->Keep(_sprites->Find(address.name));
    if (!sprite->IsPainted())
    {
        _sprites->Prepare(*sprite);
        const Promise<> painted = _worker->Run(*this, _sprites->GetPainting(*sprite));
        co_await painted;
    }
    if (sprite->IsStandIn())
        throw std::runtime_error("The sprite \"" + address.name + "\" is broken.");
    co_return sprite;
}

// They are small texts, read at once and kept for ever.
Promise<AssetHandle<const Prototype>> AddressablesService::LoadAsset(TemplateName address)
{
    if (!_templates->Has(address.name))
        throw std::runtime_error("There is no template \"" + address.name + "\".");
    co_return AssetHandle<const Prototype>(std::shared_ptr<void>(), &_templates->Get(address.name));
}
