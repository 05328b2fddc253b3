// The page with a long list.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/scene/Component.hpp"

class CellList;

// Fills the CellList beside it with three hundred entries.
class LongList : public Component
{
public:
    static constexpr int Count = 300;
    static void Describe(Fields<LongList>& fields);

protected:
    void Awake() override;

private:
    void ShowEntry(GameObject& cell, int number);

    std::vector<SpriteName> _icons; // in turns
};

// Its Button brings an entry of a list into view, by its number from 1.
class BringButton : public Component
{
public:
    static void Describe(Fields<BringButton>& fields);

protected:
    void Awake() override;

private:
    void Bring();

    Ref<CellList> _list;
    int _number = 1;
};
