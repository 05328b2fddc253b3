// An advertising id of this machine's own, made once. Its owner's decision on tracking comes from the script; an answer
// that he gave on a sheet is kept.
#pragma once

#include "engine/platform/phone/IAdvertisingId.hpp"

class PhoneScript;
class Preferences;

class SandboxAdvertisingId : public IAdvertisingId
{
public:
    bool IsTrackingAllowed() const override;
    void RequestTracking(PhoneAnswer<bool> answer) override;
    void Get(PhoneAnswer<std::string> answer) override;

private:
    Needed<PhoneScript> _script;
    Needed<Preferences> _preferences;
};
