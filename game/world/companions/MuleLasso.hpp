// The cattle on the mule's ropes.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Templates.hpp"

class CattleEntity;
class Feedbacks;
class MuleService;

class MuleLassoController : public Component
{
public:
    static void Describe(Fields<MuleLassoController>& fields);

    // Entered into the record until they are delivered.
    void CatchCattle(const std::vector<CattleEntity*>& cattle);
    bool IsCarryingCattle() const { return !_attachedCattle.empty(); }
    // They are delivered: the record knows them no more.
    std::vector<CattleEntity*> Release();

private:
    void OnDetached(CattleEntity& cattle);

    Needed<Templates> _templates;
    Needed<MuleService> _mules;
    Needed<Feedbacks> _feedbacks;
    TemplateName _rope;
    SpriteName _pattern;
    std::vector<CattleEntity*> _attachedCattle; // their ropes tell of their end
};
