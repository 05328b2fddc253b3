// Who speaks in a dialog: a portrait with its moods, the side of the screen it stands on, and the name plate there.
#pragma once

#include "engine/assets/LatestAsset.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/ids/JourneyIds.hpp"

class LocalizedText;
struct CharacterRow;

struct CharacterEmotion
{
    DialogCharacterEmotionType emotion = DialogCharacterEmotionType::None;
    Ref<GameObject> visuals;

    static void Describe(Fields<CharacterEmotion>& fields);
};

// At the root of a speaker's template: shows the picture of one mood, none if it has none for that.
class DialogCharacterVisuals : public Component
{
public:
    static void Describe(Fields<DialogCharacterVisuals>& fields);

    void SetCharacterEmotion(DialogCharacterEmotionType emotion);

protected:
    void Awake() override;

private:
    Needed<IAddressablesService> _assets;
    std::vector<CharacterEmotion> _emotions;
    std::vector<AssetHandle<Sprite>> _sprites; // painted ahead, so that no change of mood has to wait
};

// One side of the screen. Whoever speaks there next takes the place at once; his picture comes when it is loaded.
class DialogCharacterVisualsController : public Component
{
public:
    static void Describe(Fields<DialogCharacterVisualsController>& fields);

    void UpdateCharacterVisuals(const CharacterRow& character, DialogCharacterEmotionType emotion);
    void SetActive(bool isActive);
    // Portrait and name plate.
    Motion FadeTo(float alpha) const;

private:
    Needed<IAddressablesService> _assets;
    Needed<Templates> _templates;
    Ref<GameObject> _place; // of the portrait
    Ref<GameObject> _plate;
    Ref<LocalizedText> _name, _description;

    std::string _characterId;
    DialogCharacterEmotionType _emotion = DialogCharacterEmotionType::None;
    LatestAsset<const Prototype> _template;
    Ref<DialogCharacterVisuals> _visuals;
};
