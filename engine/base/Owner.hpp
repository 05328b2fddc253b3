// Everything that waits in this game (listeners, delayed calls, tweens, coroutines, loads) is given an owner and ends
// with it. Services and components are owners; anything else that wants to wait can have one as a member or a base.
#pragma once

#include "engine/base/Needed.hpp"

#include <coroutine>
#include <memory>
#include <utility>
#include <vector>

class Owner
{
public:
    // Shared, weakly, by everything that waits for this owner.
    struct Life
    {
        std::vector<std::coroutine_handle<>> waiting;
    };

    Owner() = default;
    Owner(const Owner&) = delete;
    Owner& operator=(const Owner&) = delete;
    ~Owner() { End(); }

    // Expires when the owner ends. Made on first use, so that owners nobody waits for cost nothing.
    std::weak_ptr<Life> GetLife() const
    {
        if (!_life && !_hasEnded)
            _life = std::make_shared<Life>();
        return _life;
    }

    // Destroys its waiting coroutines with all they hold; from then on nothing reaches the owner. Whoever destroys an
    // owner (a scope, the world) calls this first, while the members of the derived class still exist.
    void End();

    // Ends all that waits now, and may be waited for again: what a pooled object does between two uses.
    void Renew()
    {
        End();
        _hasEnded = false;
    }

    bool HasEnded() const { return _hasEnded; }

private:
    mutable std::shared_ptr<Life> _life;
    bool _hasEnded = false;
};

using LifeRef = std::weak_ptr<Owner::Life>;
