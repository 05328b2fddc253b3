#include "game/screens/dialogs/DialogCharacter.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/core/localization/LocalizedText.hpp"

void CharacterEmotion::Describe(Fields<CharacterEmotion>& fields)
{
    fields.Add<&CharacterEmotion::emotion>("emotion");
    fields.Add<&CharacterEmotion::visuals>("visuals");
}

void DialogCharacterVisuals::Describe(Fields<DialogCharacterVisuals>& fields)
{
    fields.Add<&DialogCharacterVisuals::_emotions>("emotions");
}

void DialogCharacterVisuals::Awake()
{
    for (const CharacterEmotion& each : _emotions)
    {
        const auto painted = _assets->LoadAsset(SpriteName{each.visuals->Get<UiImage>().GetSprite()});
        painted.Then(*this, [this](const AssetHandle<Sprite>& sprite) { _sprites.push_back(sprite); }).IgnoreErrors();
    }
}

void DialogCharacterVisuals::SetCharacterEmotion(DialogCharacterEmotionType emotion)
{
    for (const CharacterEmotion& each : _emotions)
        each.visuals->SetActive(each.emotion == emotion);
}

void DialogCharacterVisualsController::Describe(Fields<DialogCharacterVisualsController>& fields)
{
    using D = DialogCharacterVisualsController;
    fields.Add<&D::_place>("place");
    fields.Add<&D::_name>("name");
    fields.Add<&D::_description>("description");
    fields.Add<&D::_plate>("plate");
}

void DialogCharacterVisualsController::UpdateCharacterVisuals(const CharacterRow& character,
                                                              DialogCharacterEmotionType emotion)
{
    _emotion = emotion;
    if (_visuals)
        _visuals->SetCharacterEmotion(emotion);
    if (std::exchange(_characterId, character.id) == character.id)
        return;
    _name->SetKey(character.nameIdentifier);
    _description->GetObject().SetActive(!character.descriptionIdentifier.empty());
    _description->SetKey(character.descriptionIdentifier);
    _place->DestroyChildren();
    _visuals = nullptr;
    const TemplateName address(character.visualsPrefab);
    const auto show = [this, address](const Prototype&) {
        _visuals = &_templates->Create<DialogCharacterVisuals>(address, _place.Get());
        _visuals->SetCharacterEmotion(_emotion);
    };
    const Promise<> shown = _template.Take(_assets->LoadAsset(address), show);
}

void DialogCharacterVisualsController::SetActive(bool isActive)
{
    _place->SetActive(isActive);
    _plate->SetActive(isActive);
}

Motion DialogCharacterVisualsController::FadeTo(float alpha) const
{
    return [portrait = ::FadeTo(*_place, alpha), plate = ::FadeTo(*_plate, alpha)](float part) {
        portrait(part);
        plate(part);
    };
}
