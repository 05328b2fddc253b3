// The badges of things that wait for a level. A button breaks them, or puts them back.
#pragma once

#include "engine/scene/GameObject.hpp"

class LockBadge;
class Templates;
struct TemplateName;

class LockPage : public Component
{
public:
    static void Describe(Fields<LockPage>& fields);

protected:
    void Start() override;

private:
    // On a card of its own.
    template <class Badge>
    Badge& Add(const TemplateName& templateName);
    void Switch();

    Needed<Templates> _templates;
    Ref<GameObject> _cards, _button;
    std::vector<Ref<LockBadge>> _badges;
    bool _areLocked = true;
};
