// A window over the game: the shop, the workshop, a dialog. Its template is "popup-" and the name of its id; the
// service makes it when it is asked for (see Popups.hpp) and takes it away when it has gone.
//
//     class ShopPopup : public Popup<ShopPayload>
//     {
//     protected:
//         void OnShow() override { _list->Fill(GetPayload().offers); }
//     };
//     types.List<ShopPopup>();
//
// What it is told, its payload, is a described record, so that it can be read from a file, too (PopupPayload.hpp).
//
// While it is open, time stands still and the hero does nothing, unless its template says otherwise.
#pragma once

#include "engine/base/JsonReader.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Popups.hpp"

class PopupService;
class ITimeScaleService;

// How a popup comes and goes: another component of its object. Without one it is simply there, and gone.
class IPopupMotion
{
public:
    virtual ~IPopupMotion() = default;
    virtual void PlayShow() = 0;
    // Settles when it is out of sight.
    virtual Promise<> PlayHide() = 0;
};

std::string GetPopupTemplate(PopupId id);

class BasePopup : public Component
{
public:
    using Base = BasePopup;
    static void Describe(Fields<BasePopup>& fields);

    PopupId GetPopupId() const { return _request->popupId; }
    bool IsHiding() const { return _isHiding; }

    // Whether the player may close it now, by its button or the close key.
    virtual bool CanClose() const { return true; }
    // What both of them call.
    virtual void Close();
    // Ends it, whatever it says. Counts once.
    void Hide();

    // What it is to be told, from text; nothing for one that needs to be told nothing.
    virtual std::any ReadPayload(const JsonValue&, JsonReader&) const { return {}; }

protected:
    // Fills it, before it is first drawn. It may hide right away.
    virtual void OnShow() {}
    // It begins to go.
    virtual void OnHide() {}
    // Whether the game stands still until it is out of sight, and not only until it begins to go.
    virtual bool HoldsUntilGone() const { return false; }

    // Adds the cells of a longer list: before the popup is seen a few in each frame, later at once. `entries` is a copy
    // of its own.
    template <class Entries, class Add>
    void AddEach(Entries entries, Add add);

    const RequestPopupEvent& GetRequest() const { return *_request; }

private:
    friend class PopupService;
    void Construct() final;
    void OnDestroy() final;
    virtual void CheckPayload() const {}
    void Show();
    std::function<void()> TakeAdditions();
    void Appear(); // all of it is ready to be seen

    Needed<const RequestPopupEvent> _asked;
    Needed<PopupService> _service;
    Needed<EventManager> _events;
    Needed<ITimeScaleService> _timeScale;
    std::optional<RequestPopupEvent> _request;

    bool _freezesTime = true;
    bool _blocksPlayerInput = true;
    std::vector<HUDGroupId> _hidesHud{HUDGroupId::HUDWithoutCurrencies}; // money may fly to the purse

    std::vector<Hold> _holds; // what it keeps from the game while it is open
    bool _isHiding = false;
    bool _isSeen = false;
    std::vector<std::function<void()>> _additions; // what still has to be done before it is seen
};

template <class Entries, class Add>
void BasePopup::AddEach(Entries entries, Add add)
{
    auto addAll = [entries = std::move(entries), add = std::move(add)]() mutable {
        for (const auto& entry : entries)
        {
            {
                const HeldBreath held; // none is left half done
                add(entry);
            }
            Breathe(0);
        }
    };
    if (_isSeen)
        addAll();
    else
        _additions.emplace_back(std::move(addAll));
}

template <class Payload>
class Popup : public BasePopup
{
public:
    const Payload& GetPayload() const { return *std::any_cast<Payload>(&GetRequest().payload); }

    std::any ReadPayload(const JsonValue& json, JsonReader& reader) const final
    {
        Payload payload{};
        reader.Read(payload, json);
        return payload;
    }

private:
    void CheckPayload() const final
    {
        if (!std::any_cast<Payload>(&GetRequest().payload))
            throw std::logic_error("It needs a " + ClassName(typeid(Payload)) + " but was asked for with " +
                                   ClassName(GetRequest().payload.type()) + ".");
    }
};
