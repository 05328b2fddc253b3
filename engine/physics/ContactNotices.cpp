#include "engine/physics/ContactNotices.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Promise.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/ContactListener.hpp"

namespace
{
void TellComponents(GameObject& object, const Contact& contact, bool isEnter)
{
    const Ref<GameObject> ref(&object);
    const Ref<Collider> own(&contact.own), other(&contact.other);
    for (std::size_t i = 0; ref && own && other && i < object.GetComponents().size(); ++i)
    {
        Component& component = *object.GetComponents()[i];
        auto* const listener = component.GetClass().As<ContactListener>(component);
        if (!listener)
            continue;
        try
        {
            isEnter ? listener->OnContactEnter(contact) : listener->OnContactExit(contact);
        }
        catch (...)
        {
            Log::Error("{} on \"{}\" failed to answer a contact: {}", component.GetClass().name, object.GetPath(),
                       ErrorText(std::current_exception()));
        }
    }
}

void TellSide(Collider& own, Collider& other, bool isEnter)
{
    GameObject& object = own.GetObject();
    if (object.IsDying())
        return;
    const Ref<Body> body(own.GetBody());
    TellComponents(object, {own, other}, isEnter);
    if (body && &body->GetObject() != &object)
        TellComponents(body->GetObject(), {own, other}, isEnter);
}
} // namespace

bool Contact::IsSolid() const
{
    return !own.IsTrigger() && !other.IsTrigger();
}

void ContactNotices::Change(Collider& a, Collider& b, int change)
{
    Collider* older = &a;
    Collider* younger = &b;
    if (older->_number > younger->_number)
        std::swap(older, younger);
    const std::uint64_t pair = std::uint64_t{older->_number} << 32 | younger->_number;
    if (a._fixtures.size() > 1 || b._fixtures.size() > 1)
    {
        int& pieces = _touchingPieces[pair];
        const int before = std::exchange(pieces, pieces + change);
        if (pieces == 0)
            _touchingPieces.erase(pair);
        if (std::max(before, before + change) > 1)
            return;
    }
    _waiting.push_back({pair, older, younger, change});
}

void ContactNotices::TellAll()
{
    if (_waiting.empty() || !_told.empty())
        return;
    _told.swap(_waiting);
    std::sort(_told.begin(), _told.end(), [](const Notice& x, const Notice& y) { return x.pair < y.pair; });
    for (std::size_t i = 0; i < _told.size(); ++i)
    {
        if (i + 1 < _told.size() && _told[i].pair == _told[i + 1].pair)
            _told[i + 1].change += std::exchange(_told[i], {}).change;
        else
            Tell(std::exchange(_told[i], {}));
    }
    _told.clear();
}

void ContactNotices::TellLast(Collider& leaving)
{
    for (auto* const notices : {&_told, &_waiting})
        for (std::size_t i = 0; i < notices->size(); ++i)
            if (const Notice& notice = (*notices)[i]; notice.a == &leaving || notice.b == &leaving)
                Tell(Take(notice.pair));
}

ContactNotices::Notice ContactNotices::Take(std::uint64_t pair)
{
    Notice taken;
    for (auto* const notices : {&_told, &_waiting})
        for (Notice& notice : *notices)
            if (notice.a && notice.pair == pair)
            {
                const int before = taken.change;
                taken = std::exchange(notice, {});
                taken.change += before;
            }
    return taken;
}

void ContactNotices::Tell(const Notice& notice)
{
    if (!notice.a || notice.change == 0)
        return;
    const Ref<Collider> a(notice.a), b(notice.b);
    TellSide(*notice.a, *notice.b, notice.change > 0);
    if (a && b)
        TellSide(*notice.b, *notice.a, notice.change > 0);
}
