// Shows what the engine can do, a page for each facility. A page is a template "page-NAME" and, where it must do
// something, a component of its own.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/ui/Pointer.hpp"

class CellList;
class Templates;

class Gallery : public Component
{
public:
    static void Describe(Fields<Gallery>& fields);

    // False if there is none of that name.
    bool ShowPage(const std::string& name);

protected:
    void Awake() override;

private:
    void ShowLink(GameObject& cell, int number);

    Needed<Templates> _templates;
    std::vector<std::string> _pages;
    Ref<CellList> _links;
    Ref<GameObject> _list, _stage;
    Ref<GameObject> _page;
};

// A tap shows the page that its object is named after.
class PageLink : public Component, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent& event) override;
};

// What a page has said last, a line each.
class SaidLines
{
public:
    explicit SaidLines(std::size_t most) : _most(most) {}
    // All of them, with the new one at the end.
    std::string Add(const std::string& line);

private:
    std::size_t _most;
    std::vector<std::string> _lines;
};

// Tells in the text beside it what happens to the widgets of its canvas.
class Reporter : public Component
{
protected:
    void Start() override;

private:
    void Say(const GameObject& who, const std::string& what);
};
