#include "samples/ListPage.hpp"

#include "engine/ui/CellList.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/ScrollView.hpp"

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
    cell.FindChild("Content/Name")->Get<UiText>().SetText("Entry " + std::to_string(number + 1));
    cell.FindChild("Content/Note")->Get<UiText>().SetText(std::to_string((number + 1) * 5) + " coins");
    cell.FindChild("Content/Frame/Icon")
        ->Get<UiImage>()
        .SetSprite(_icons[static_cast<std::size_t>(number) % _icons.size()].name);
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
