// Lays out a cell for each of several goods: money first, then items, then what is neither. It stands beside a Stack or
// Grid and says which cell it takes, any template with a RewardCell. Items that the balance no longer knows are left
// out.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Templates.hpp"

#include <span>

class Feedbacks;
class GameObject;
class ItemsService;
class Tweens;
struct RewardCollection;

// Things that are won land one after another, each a tone higher.
void LandOneByOne(const Component& owner, Tweens& tweens, Feedbacks& feedbacks, std::span<GameObject* const> things,
                  float delay = 0);

class RewardList : public Component
{
public:
    static void Describe(Fields<RewardList>& fields);

    // In place of what it showed before.
    void Show(const RewardCollection& goods);
    // They land one after another. So many keep their size; more get smaller.
    void ShowOneByOne(const RewardCollection& goods, int inFullSize = 8);

private:
    Needed<const ItemsService> _items;
    Needed<Templates> _templates;
    Needed<Tweens> _tweens;
    Needed<Feedbacks> _feedbacks;
    TemplateName _cell{"reward"};
};
