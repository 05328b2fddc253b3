// What is seen and heard of a lying item besides its picture: how many they are, how it lands and goes into the bag.
// Marks it for the hero's own search, unless he has dropped it himself.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"

class AutoLootable;
class Feedbacks;
class UiText;
class WorldItem;

class WorldItemDisplay : public Component
{
public:
    static void Describe(Fields<WorldItemDisplay>& fields);

protected:
    void Awake() override;

private:
    void OnAmountChanged(int previous);
    void OnLanded();

    WorldItem* _item = nullptr;
    Needed<Feedbacks> _feedbacks;
    Ref<UiText> _amount;
    Ref<AutoLootable> _loot;
};
