#include "game/core/popups/PopupService.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Log.hpp"
#include "engine/input/InputActions.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/Backstage.hpp"
#include "game/core/popups/BasePopup.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"

void PopupService::Initialize()
{
    _events->Take<&PopupService::OnRequestPopup>(this);
    _events->Take<&PopupService::OnHoldPopups>(this);
    _holds.changed.AddListener<&PopupService::OpenNext>(this);
    ListenTo<ScreenTransitionFinishedEvent>(*_events, *this, &PopupService::OpenNext);
    _events->AddListener<&PopupService::OnInputStateChanged>(this);
    InputActionSet& keys = _actions->GetSet("Editor");
    keys.SetEnabled(true);
    keys.GetAction("ClosePopup").performed.AddListener<&PopupService::CloseTopmost>(this);
}

void PopupService::OnInputStateChanged(const InputStateChangedEvent& event)
{
    if (event.inputType == InputType::Editor)
        _actions->GetSet("Editor").SetEnabled(event.isEnabled);
}

void PopupService::Dispose()
{
    const auto gone = std::make_exception_ptr(OwnerIsGone());
    for (const RequestPopupEvent& request : std::exchange(_waiting, {}))
        request.hidden.Reject(gone);
    for (const Entry& entry : std::exchange(_entries, {}))
        entry.request.hidden.Reject(gone);
}

bool PopupService::Entry::IsStaying() const
{
    return !popup || !popup->IsHiding();
}

bool PopupService::IsPopupActive(PopupId id) const
{
    return std::any_of(_entries.begin(), _entries.end(),
                       [id](const Entry& entry) { return id == PopupId::None || entry.request.popupId == id; });
}

void PopupService::CloseTopmost()
{
    const auto topmost = std::find_if(_entries.rbegin(), _entries.rend(), std::mem_fn(&Entry::IsStaying));
    if (topmost != _entries.rend() && topmost->popup)
        topmost->popup->Close();
}

void PopupService::OnRequestPopup(const RequestPopupEvent& request)
{
    if (Refuse(request))
        return;
    if (std::find(_waiting.begin(), _waiting.end(), request) == _waiting.end())
        _waiting.push_back(request);
    OpenNext();
}

bool PopupService::Refuse(const RequestPopupEvent& request) const
{
    const bool isOpen = std::any_of(_entries.begin(), _entries.end(), [&](const Entry& entry) {
        return entry.request.popupId == request.popupId && entry.IsStaying();
    });
    if (isOpen)
        request.hidden.Reject("The popup " + std::string(NameOf(request.popupId)) + " is open already.");
    return isOpen;
}

void PopupService::OpenNext()
{
    while (!_isMaking && !_transitions->IsInTransition() && !_holds.IsHeld() && !_waiting.empty())
    {
        const RequestPopupEvent request = std::move(_waiting.front());
        _waiting.pop_front();
        if (!Refuse(request))
            Open(request).IgnoreErrors();
    }
}

Promise<> PopupService::Open(RequestPopupEvent request)
{
    _isMaking = true;
    _entries.push_back({request, nullptr});
    do
    {
        const Promise<> nextFrame = _calls->NextFrame();
        co_await nextFrame;
    } while (_templates->ReadAhead(GetPopupTemplate(request.popupId)));
    Ref<BasePopup> popup;
    try
    {
        popup = &Make(request);
        SlicedWork additions(popup->TakeAdditions());
        while (popup && !additions.GoOn())
        {
            const Promise<> nextFrame = _calls->NextFrame();
            co_await nextFrame;
        }
    }
    catch (...)
    {
        const auto error = std::current_exception();
        Log::Error("The popup {} did not open: {}", NameOf(request.popupId), ErrorText(error));
        if (Entry* const entry = Find(request))
        {
            if (entry->popup)
                entry->popup->GetObject().Destroy();
            _entries.erase(_entries.begin() + (entry - _entries.data()));
        }
        request.hidden.Reject(error);
    }
    const Promise<> ready = _backstage->Prepare(popup ? &popup->GetObject() : nullptr);
    co_await ready;
    if (popup)
        popup->Appear();
    _isMaking = false;
    OpenNext();
}

BasePopup& PopupService::Make(const RequestPopupEvent& request)
{
    const std::string name = GetPopupTemplate(request.popupId);
    if (!_templates->Has(name))
        throw std::runtime_error("There is no template \"" + name + "\".");
    RequestPopupEvent extra = request;
    Scope scope(&_root->GetScene().GetScope());
    scope.BindExisting<RequestPopupEvent>(extra);
    auto& popup = _templates->Create<BasePopup>(TemplateName(name), _root.Get(), {}, &scope);
    Find(request)->popup = &popup;
    popup.Show();
    return popup;
}

// A popup has gone, by itself or with its scene.
void PopupService::Remove(BasePopup& popup)
{
    const RequestPopupEvent request = popup.GetRequest();
    Entry* const entry = Find(request);
    if (!entry)
        return;
    _entries.erase(_entries.begin() + (entry - _entries.data()));
    popup.GetObject().Destroy();
    _events->Raise(PopupHiddenEvent{request.popupId});
    request.hidden.Resolve();
}

PopupService::Entry* PopupService::Find(const RequestPopupEvent& request)
{
    const auto found =
        std::find_if(_entries.begin(), _entries.end(), [&](const Entry& entry) { return entry.request == request; });
    return found == _entries.end() ? nullptr : &*found;
}
