// Shows notifications by the desktop's own notice service while the game runs in the background, and keeps a list of
// all that are due, for people to read. What is due after the game has ended stays on the list.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/platform/phone/INotificationCenter.hpp"

#include <filesystem>

class IDevice;
class PhoneScript;

class SandboxNotificationCenter : public INotificationCenter, public Owner
{
public:
    // As many as the stricter of the phones take.
    static constexpr std::size_t MostScheduled = 64;

    explicit SandboxNotificationCenter(std::filesystem::path list) : _list(std::move(list)) {}

    void AddChannel(const std::string& id, const std::string& name, const std::string& description,
                    PhoneAnswer<bool> answer) override;
    void RequestPermission(PhoneAnswer<NotificationPermission> answer) override;
    bool Schedule(const Notification& notification) override;
    void CancelAll() override;

private:
    void ShowDue();
    void WaitForNext();
    void Save() const;

    const std::filesystem::path _list;
    std::vector<Notification> _scheduled; // the next one first
    DelayedCall _next;
    Needed<PhoneScript> _script;
    Needed<IDevice> _device;
    Needed<const Clocks> _clocks;
    Needed<DelayedCalls> _calls;
};
