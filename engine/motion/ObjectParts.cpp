#include "engine/motion/ObjectParts.hpp"

int ObjectParts::FindPart(std::string_view path)
{
    const auto known = std::find_if(_parts.begin(), _parts.end(), [&](const Part& part) { return part.path == path; });
    if (known != _parts.end())
        return static_cast<int>(known - _parts.begin());
    GameObject* const object = path == "root" ? _root : _root->FindChild(path);
    if (!object)
        return -1;
    Part part;
    part.path = path;
    part.object = object;
    part.look = AnimatedLook(*object);
    part.position = object->GetLocalPosition();
    part.scale = object->GetLocalScale();
    part.rotation = object->GetLocalRotation();
    part.alpha = part.look.GetAlpha();
    part.sprite = part.look.GetSprite();
    _parts.push_back(std::move(part));
    return static_cast<int>(_parts.size() - 1);
}

void ObjectParts::SwapSprite(int place, const std::string* address)
{
    Part& part = _parts[static_cast<std::size_t>(place)];
    if (part.swapped != address)
        part.look.SetSprite(address ? *address : part.sprite);
    part.swapped = address;
}

void ObjectParts::Show(std::span<const PartPose> pose)
{
    for (std::size_t i = 0; i < std::min(pose.size(), _parts.size()); ++i)
    {
        Part& part = _parts[i];
        GameObject* const object = part.object.Get();
        if (!object || part.shown == pose[i])
            continue;
        const PartPose now = pose[i];
        if (now[PoseFade] != part.shown[PoseFade])
            part.look.SetAlpha(part.alpha * (1 - now[PoseFade]));
        object->SetLocal(part.position + Vector2(now[PoseX], now[PoseY]), part.rotation + now[PoseTurn],
                         part.scale * Vector2(1 + now[PoseWidth], 1 + now[PoseHeight]));
        part.shown = now;
    }
}

void ObjectParts::ShowRest()
{
    const std::vector<PartPose> rest(_parts.size());
    Show(rest);
    for (std::size_t i = 0; i < _parts.size(); ++i)
        SwapSprite(static_cast<int>(i), nullptr);
}
