// Something that lasts until it is let go: frozen time, blocked input, a hidden HUD, muted sound. It lets go by itself
// when it is destroyed or given another, so none is ever left behind.
//
//     _freeze = timeScale.AddOverride(0, "the map is open");      // a member of whoever wants it
#pragma once

#include "engine/base/Faults.hpp"

#include <functional>
#include <memory>
#include <utility>
#include <vector>

class [[nodiscard]] Hold
{
public:
    Hold() = default;
    // `letGo` is called once.
    explicit Hold(std::function<void()> letGo) : _letGo(std::move(letGo)) {}
    Hold(Hold&& other) noexcept : _letGo(std::exchange(other._letGo, nullptr)) {}
    // The new one is held before the old one goes, so that the state does not flicker.
    Hold& operator=(Hold other) noexcept
    {
        std::swap(_letGo, other._letGo);
        return *this;
    }
    ~Hold() { Release(); }

    void Release()
    {
        if (const auto letGo = std::exchange(_letGo, nullptr))
            Guarded(letGo);
    }
    explicit operator bool() const { return _letGo != nullptr; }

private:
    std::function<void()> _letGo;
};

// Several as one.
inline Hold Join(std::vector<Hold> holds)
{
    return Hold([all = std::make_shared<std::vector<Hold>>(std::move(holds))] { all->clear(); });
}
