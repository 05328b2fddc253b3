#include "engine/ui/AddressableImage.hpp"

#include "engine/assets/AddressablesService.hpp"
#include "engine/ui/UiImage.hpp"

void AddressableImage::Awake()
{
    if (_spriteName.empty())
        GetObject().Get<UiImage>().SetEnabled(false);
}

void AddressableImage::Setup(std::string_view spriteName)
{
    if (spriteName.empty() || spriteName == _spriteName)
        return;
    _spriteName = spriteName;
    auto& image = GetObject().Get<UiImage>();
    const auto show = [this, &image](const Sprite&) {
        image.SetSprite(_spriteName);
        image.SetEnabled(true);
    };
    // A failure is logged by itself; that something newer was asked for is none.
    const Promise<> shown = _sprite.Take(_assets->LoadAsset(SpriteName{_spriteName}), show);
    shown.Finally(*this, [this, &image, asked = _spriteName] {
        if (asked == _spriteName && !_sprite.Get())
            image.SetEnabled(false);
    });
}
