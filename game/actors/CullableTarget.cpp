#include "game/actors/CullableTarget.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/WorldView.hpp"

void CullingService::Initialize()
{
    _group.changed.AddListener<&CullingService::OnChanged>(this);
}

void CullingService::Tick()
{
    for (std::size_t i = 0; i < _targets.size(); ++i)
        _group.SetCentre(i, _targets[i]->GetObject().GetPosition());
    _group.Update(_view->GetShown().Grown(Margin));
}

void CullingService::OnChanged(std::size_t index, bool isSeen)
{
    CullableTarget& target = *_targets[index];
    if (isSeen)
        target.becameVisible.Notify();
    else if (target._canBeCulled)
        target.becameInvisible.Notify();
}

void CullingService::RegisterCullable(CullableTarget& target, Vector2 position, float radius)
{
    target._index = _group.Add(position, radius);
    _targets.push_back(&target);
    if (!_view->GetShown().Grown(Margin + radius).Contains(position))
        target.becameInvisible.Notify();
}

void CullingService::UnregisterCullable(CullableTarget& target)
{
    const std::size_t index = std::exchange(target._index, CullableTarget::NotRegistered);
    if (index == CullableTarget::NotRegistered)
        return;
    _group.Remove(index);
    _targets[index] = _targets.back();
    _targets[index]->_index = index;
    _targets.pop_back();
    target._index = CullableTarget::NotRegistered;
}

void CullableTarget::Describe(Fields<CullableTarget>& fields)
{
    fields.Add<&CullableTarget::_radius>("radius");
}

bool CullableTarget::IsSeen() const
{
    return _index != NotRegistered && _culling->IsSeen(_index);
}

void CullableTarget::Start()
{
    _culling->RegisterCullable(*this, GetObject().GetPosition(), _radius);
}

void CullableTarget::OnDestroy()
{
    _culling->UnregisterCullable(*this);
}
