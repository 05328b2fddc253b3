#include "samples/ListPage.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"
#include "game/ui/RowCell.hpp"

void LongList::Describe(Fields<LongList>& fields)
{
    fields.Add<&LongList::_icons>("icons", NotEmpty());
}

void LongList::Awake()
{
    auto& list = GetObject().Get<CellList>();
    list.cellShown.AddListener<&LongList::ShowEntry>(this);
    list.SetCount(Count);
}

void LongList::ShowEntry(GameObject& cell, int number)
{
    cell.SetName("Entry" + std::to_string(number + 1));
    cell.Get<RowCell>().Show(_icons[static_cast<std::size_t>(number) % _icons.size()].name,
                             "Entry " + std::to_string(number + 1), std::to_string((number + 1) * 5) + " coins");
}

void BringButton::Describe(Fields<BringButton>& fields)
{
    fields.Add<&BringButton::_list>("list");
    fields.Add<&BringButton::_number>("number", AtLeast(1), AtMost(LongList::Count));
}

void BringButton::Awake()
{
    GetObject().Get<Button>().tapped.AddListener<&BringButton::Bring>(this);
}

void BringButton::Bring()
{
    _list->GetObject().FindInParents<ScrollView>()->BringIntoView(_list->GetRectTransform(),
                                                                  _list->GetCellBox(_number - 1));
}
