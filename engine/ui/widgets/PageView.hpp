// Pages side by side (or one below the other) that snap: whatever the finger does, one of them comes to rest in the
// middle. The pages are the children of the content, which is usually a Stack.
#pragma once

#include "engine/ui/widgets/ScrollView.hpp"

class PageView : public ScrollView
{
public:
    PageView();

    // The player, or SetPage, has begun to move it; another page is nearest to the middle; it has come to rest.
    Signal<> changeStarted;
    Signal<int> pageChanged;
    Signal<int> changeEnded;

    int GetPage() const { return _page; }
    int CountPages() const;
    // With Travel::AtOnce no signal is sent: for the first page.
    void SetPage(int page, Travel travel = Travel::Gliding);

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnWheel(float turns) override { SetPage(_page + (turns > 0 ? -1 : 1)); }

protected:
    Vector2 FindRest(Vector2 place) const override;
    void OnLetGo(Vector2 speed) override;
    void OnRested() override;

private:
    // Calls `visit(number, middle)` for each page, with its middle in the space of the content.
    template <class Visit>
    void ForEachPage(Visit visit) const;
    int FindNearest() const;
    void Begin();
    void Change(int page);

    int _page = 0;
    int _startPage = 0; // when the finger took it
    bool _isChanging = false;
};
