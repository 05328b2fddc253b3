#include "game/levels/spawners/Refill.hpp"

#include "engine/base/Random.hpp"

void Refill::Begin(const Owner& owner, RefillPlan plan, Bring bring)
{
    _owner = &owner;
    _plan = std::move(plan);
    _bring = std::move(bring);
    for (int i = 0; i < _plan.population; ++i)
        BringOne(false);
    GoOn();
}

void Refill::Remove(std::string_view name)
{
    if (const auto found = std::ranges::find(_present, name); found != _present.end())
        _present.erase(found);
    GoOn();
}

// The next one may be due as well, if the phone was awake: it is among those that come now. The frame knows how late it
// is, this notice does not yet.
void Refill::MakeUpFor(double seconds)
{
    if (!_next.IsPending() || seconds < _plan.seconds)
        return;
    _calls->Replace(_next, *_owner, Clock::Real, 0, [this, seconds] {
        for (double left = seconds; left >= _plan.seconds && static_cast<int>(_present.size()) < _plan.population;
             left -= _plan.seconds)
        {
            const std::size_t before = _present.size();
            BringOne(false);
            if (_present.size() == before)
                break; // there is no place for it, or none may come yet
        }
        GoOn();
    });
}

bool Refill::CanCome(const RefillKind& kind) const
{
    return (!kind.isThere || kind.isThere()) && (kind.most <= 0 || std::ranges::count(_present, kind.name) < kind.most);
}

void Refill::BringOne(bool isAnimated)
{
    if (static_cast<int>(_present.size()) >= _plan.population)
        return;
    std::vector<std::size_t> candidates;
    for (std::size_t i = 0; i < _plan.kinds.size(); ++i)
        if (CanCome(_plan.kinds[i]))
            candidates.push_back(i);
    const auto* const picked =
        _random->PickByWeight(candidates, [this](std::size_t kind) { return _plan.kinds[kind].weight; });
    if (picked && _bring(*picked, isAnimated))
        _present.push_back(_plan.kinds[*picked].name);
}

void Refill::GoOn()
{
    if (static_cast<int>(_present.size()) >= _plan.population || _next.IsPending())
        return;
    _next = _calls->In(*_owner, Clock::Real, _plan.seconds, [this] {
        BringOne(true);
        GoOn();
    });
}
