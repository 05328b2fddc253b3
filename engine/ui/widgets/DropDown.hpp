// Shows one of several texts; a tap opens the list of all of them, and a tap there chooses.
//
// Its list holds a CellList, whose cells have a text, and something around it that catches touches, so that a tap
// elsewhere closes it.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class CellList;
class UiText;

class DropDown : public UiPart, public IPointerClick
{
public:
    static void Describe(Fields<DropDown>& fields);

    // The player has chosen another one, by its place from 0.
    Signal<int> chosen;

    const std::vector<std::string>& GetOptions() const { return _options; }
    void SetOptions(std::vector<std::string> options);
    // Nobody is told.
    void SetChosen(int place);

    bool IsOpen() const { return _list && _list->IsActiveSelf(); }
    void SetOpen(bool isOpen);

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void Awake() override;
    void OnDisable() override;

private:
    void ShowOption(GameObject& cell, int place);
    int FindOption(const GameObject* touched) const;

    Ref<UiText> _shown;
    Ref<GameObject> _list;
    Ref<CellList> _cells;
    std::vector<std::string> _options;
    int _chosen = 0;
};
