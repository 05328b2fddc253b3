// Loads what the Image beside it is to show. Until that is painted the image keeps what it showed before, or is hidden,
// so that a page full of new icons does not hold up the frame, and none blinks.
#pragma once

#include "engine/assets/LatestAsset.hpp"
#include "engine/ui/UiPart.hpp"

class AddressableImage : public UiPart
{
public:
    // Nothing changes for an empty address, or the one it has. One that cannot be loaded leaves the image hidden.
    void Setup(std::string_view spriteName);
    void SetActive(bool isActive) { GetObject().SetActive(isActive); }

protected:
    void Awake() override;

private:
    Needed<IAddressablesService> _assets;
    std::string _spriteName;
    LatestAsset<Sprite> _sprite;
};
