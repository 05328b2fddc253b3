// Lets an animator move the objects below its own, by their paths: the lid of a chest, the rays behind a prize.
#pragma once

#include "engine/motion/AnimatedLook.hpp"
#include "engine/motion/Pose.hpp"
#include "engine/scene/GameObject.hpp"

#include <span>

class ObjectParts : public IPosed
{
public:
    explicit ObjectParts(GameObject& root) : _root(&root) { FindPart("root"); }

    int FindPart(std::string_view path) override;
    std::size_t CountParts() const override { return _parts.size(); }
    void SwapSprite(int part, const std::string* address) override;

    // Leaves alone what did not change, so that tweens and the game may move it in between.
    void Show(std::span<const PartPose> pose);
    void ShowRest();

private:
    struct Part
    {
        std::string path;
        Ref<GameObject> object;
        AnimatedLook look;
        // How it was before it was first moved.
        Vector2 position, scale;
        float rotation, alpha;
        std::string sprite;
        PartPose shown{};
        const std::string* swapped = nullptr;
    };
    GameObject* _root;
    std::vector<Part> _parts;
};
