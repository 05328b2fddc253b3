#include "engine/scene/Scene.hpp"

GameObject* Scene::Find(std::string_view path) const
{
    const std::string_view name = path.substr(0, path.find('/'));
    const std::string_view rest = path.substr(std::min(path.size(), name.size() + 1));
    for (GameObject* root : _roots)
        if (!root->IsDying() && root->GetName() == name)
            if (GameObject* found = root->FindChild(rest))
                return found;
    return nullptr;
}
