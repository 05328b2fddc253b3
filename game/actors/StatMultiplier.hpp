// Factors by name, and their product: what slows and speeds up the hero.
#pragma once

#include <map>
#include <string>

class StatMultiplier
{
public:
    // In place of the one of that name.
    void Add(const std::string& id, float factor)
    {
        _multipliers[id] = factor;
        Compute();
    }
    void Remove(const std::string& id)
    {
        _multipliers.erase(id);
        Compute();
    }
    float GetValue() const { return _value; }

private:
    void Compute()
    {
        _value = 1;
        for (const auto& [id, factor] : _multipliers)
            _value *= factor;
    }

    std::map<std::string, float> _multipliers;
    float _value = 1;
};
