// Lists of ids in which each stands once: what was opened, seen, bought.
#pragma once

#include <algorithm>
#include <vector>

template <class T>
bool Contains(const std::vector<T>& list, const T& id)
{
    return std::find(list.begin(), list.end(), id) != list.end();
}

// False if it was there already, or is no id at all: None, or an empty text.
template <class T>
bool AddOnce(std::vector<T>& list, const T& id)
{
    if (id == T() || Contains(list, id))
        return false;
    list.push_back(id);
    return true;
}
