// An advertising id of this machine's own, made once. Its owner's decision on tracking comes from the script; an answer
// that he gave on a sheet is kept.
#pragma once

#include "engine/platform/phone/IAdvertisingId.hpp"

class PhoneScript;
class Preferences;

class SandboxAdvertisingId : public IAdvertisingId
{
public:
    void Construct(PhoneScript& script, Preferences& preferences);

    bool IsTrackingAllowed() const override;
    void RequestTracking(PhoneAnswer<bool> answer) override;
    void Get(PhoneAnswer<std::string> answer) override;

private:
    PhoneScript* _script = nullptr;
    Preferences* _preferences = nullptr;
};
