#include "engine/ui/widgets/DropDown.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/ScrollView.hpp"

void DropDown::Describe(Fields<DropDown>& fields)
{
    fields.Add<&DropDown::_shown>("shown");
    fields.Add<&DropDown::_list>("list");
    fields.Add<&DropDown::_cells>("cells");
    fields.Add<&DropDown::_options>("options");
    fields.Add<&DropDown::_chosen>("chosen", AtLeast(0));
}

void DropDown::Awake()
{
    _cells->cellShown.AddListener<&DropDown::ShowOption>(this);
    SetOpen(false);
    SetChosen(_chosen);
}

void DropDown::OnDisable()
{
    SetOpen(false);
    UiPart::OnDisable();
}

void DropDown::SetOptions(std::vector<std::string> options)
{
    _options = std::move(options);
    SetChosen(std::clamp(_chosen, 0, std::max(static_cast<int>(_options.size()) - 1, 0)));
    SetOpen(false);
}

void DropDown::SetChosen(int place)
{
    _chosen = place;
    _shown->SetText(static_cast<std::size_t>(place) < _options.size() ? _options[static_cast<std::size_t>(place)] : "");
}

void DropDown::SetOpen(bool isOpen)
{
    _list->SetActive(isOpen);
    if (!isOpen)
        return;
    _cells->SetCount(static_cast<int>(_options.size()));
    if (auto* const view = _cells->GetObject().FindInParents<ScrollView>())
        view->BringIntoView(_cells->GetRectTransform(), _cells->GetCellBox(_chosen), Travel::AtOnce);
}

void DropDown::ShowOption(GameObject& cell, int place)
{
    const std::string& option = _options[static_cast<std::size_t>(place)];
    cell.SetName(option);
    if (auto* const text = cell.FindInChildren<UiText>())
        text->SetText(option);
}

// The option that lies there; where none does, the one that is chosen.
int DropDown::FindOption(const GameObject* touched) const
{
    for (int place = 0; touched && place < static_cast<int>(_options.size()); ++place)
        if (const GameObject* const cell = _cells->FindCell(place); cell && touched->IsWithin(*cell))
            return place;
    return _chosen;
}

void DropDown::OnPointerClick(const PointerEvent& event)
{
    if (!CanvasGroup::IsInteractable(GetObject()))
        return;
    const int option = IsOpen() ? FindOption(event.target) : _chosen;
    SetOpen(!IsOpen());
    if (option == _chosen)
        return;
    SetChosen(option);
    chosen.Notify(option);
}
