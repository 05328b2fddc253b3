// Loads ahead, by address, what no scene holds: pictures and object templates. Nobody waits for it in the meantime.
//
//     const auto loading = assets.LoadAsset(SpriteName{"Hat3"});
//     const AssetHandle<Sprite> hat = co_await loading;
//
// An address that leads nowhere, or to something broken, rejects the promise. For pictures that change see
// LatestAsset.hpp.
#pragma once

#include "engine/base/Promise.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/scene/Templates.hpp"

class Sprite;
class Sprites;
class Worker;

// What was loaded stays so for as long as anybody has one of these.
template <class T>
using AssetHandle = std::shared_ptr<T>;

class IAddressablesService
{
public:
    virtual ~IAddressablesService() = default;
    virtual Promise<AssetHandle<Sprite>> LoadAsset(SpriteName address) = 0;
    virtual Promise<AssetHandle<const Prototype>> LoadAsset(TemplateName address) = 0;
};

class AddressablesService : public IAddressablesService, public Owner
{
public:
    Promise<AssetHandle<Sprite>> LoadAsset(SpriteName address) override;
    Promise<AssetHandle<const Prototype>> LoadAsset(TemplateName address) override;

private:
    Needed<Sprites> _sprites;
    Needed<Templates> _templates;
    Needed<Worker> _worker;
};
