// Holds what was asked for last: the icon of a cell, the skin of a horse. What was asked for before it and arrives late
// is forgotten, and so is everything once this is gone.
//
//     _skin.Take(assets.LoadAsset(horse.skin), [this](Sprite& skin) { Wear(skin); }).IgnoreErrors();
#pragma once

#include "engine/assets/AddressablesService.hpp"

template <class T>
class LatestAsset
{
public:
    // Lets go of the one before, and calls `use` with the new one once it is there. The promise is rejected if that
    // fails or something newer was asked for.
    template <class Use>
    Promise<> Take(const Promise<AssetHandle<T>>& loading, Use use)
    {
        Clear();
        return loading.Then(_request, [this, use = std::move(use)](const AssetHandle<T>& loaded) mutable {
            _handle = loaded;
            use(*loaded);
        });
    }

    void Clear()
    {
        _request.Renew();
        _handle.reset();
    }

    // Null until it is there.
    T* Get() const { return _handle.get(); }

private:
    Owner _request;
    AssetHandle<T> _handle;
};
