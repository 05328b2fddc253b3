// The services that know the player from outside the game: consent and statistics for the application's scope, and the
// question whether he likes the game for that of GameCommon.
#pragma once

class ClassRegistry;
class Scope;

// Before the phone's own services, which call into it.
void BindPhoneInboxes(Scope& scope);
void BindConsentAndAnalytics(Scope& scope);
void BindRateMe(Scope& scope);
void AddServiceSettings(ClassRegistry& classes);
