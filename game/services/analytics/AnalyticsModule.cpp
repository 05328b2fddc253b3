#include "game/services/analytics/AnalyticsModule.hpp"

#include "game/services/consent/UserConsentModule.hpp"

void AnalyticsModule::Construct()
{
    _settings = &_assets->Get<AnalyticsModuleSettings>();
}

void AnalyticsModule::Start()
{
    if (_isInitialized)
        return;
    _queue->Load();
    _parameters = LoadUserData<InstallParameters>(*_preferences, [this](InstallParameters& fresh) {
        const std::string earlier = _preferences->GetText(InstallParameters::ConversionData::Key);
        Problems problems;
        fresh.conversion.exists = !earlier.empty() && FromJson(earlier, fresh.conversion, problems);
    });
    _events->AddListener<&AnalyticsModule::OnTracked>(this);
    _events->AddListener<&AnalyticsModule::OnRevenue>(this);
    _events->AddListener<&AnalyticsModule::OnAdRevenue>(this);
    _attribution->attributionChanged.AddListener<&AnalyticsModule::OnAttributionChanged>(this);
    const bool mayKnowDevice = _consent->MayPersonalise();
    if (_settings->enableAmplitude)
        _provider->Start({_settings->amplitudeApiKey,
                          _sessions->GetUserData().deviceId,
                          {{"city", _settings->trackCity},
                           {"ip_address", _settings->trackIPAddress},
                           {"idfv", _settings->trackIDFV},
                           {"idfa", _settings->trackIDFA && mayKnowDevice},
                           {"country", _settings->trackCountry},
                           {"carrier", _settings->trackCarrier},
                           {"adid", _settings->trackAdvertisingId && mayKnowDevice}},
                          _settings->enableAmplitudeLogs});
    _hasWaitedEnough = !_attribution->IsEnabled();
    _calls->In(*this, Clock::Real, std::floor(_settings->maxWaitForInstallParameters),
               [this] { _hasWaitedEnough = true; });
    _attribution->Start();
    _sessions->StartSession();
    _isInitialized = true;
}

// --- events on their way

// Those that come while no session is open wait for the first one within the next.
void AnalyticsModule::OnTracked(const TrackedEvent& event)
{
    if (!_sessions->HasOpenSession())
        return _beforeSession.push_back(event);
    Track(event);
    for (const TrackedEvent& held : std::exchange(_beforeSession, {}))
        Track(held);
}

void AnalyticsModule::Track(const TrackedEvent& event)
{
    _outgoing = event;
    _user.Clear();
    _trackers->ForEach([this](ATracker& tracker) {
        tracker.OnBeforeTrackEvent(_outgoing.eventName);
        tracker.PopulateExtraEventData(_outgoing.eventName, _outgoing.eventData);
        tracker.Populate(_user);
    });
    if (MaySend() && _queue->IsEmpty())
        Send(_outgoing, _user);
    else
        _queue->Add(_outgoing, _user);
}

void AnalyticsModule::Send(const TrackedEvent& event, EventData& user)
{
    if (event.endPoint == ETrackingEndpoint::ADJUST)
        return _attribution->TrackEvent(event.eventName, event.eventData, _sessions->GetDaysAfterInstall());
    if (event.endPoint == ETrackingEndpoint::FIREBASE && _settings->enableFirebase)
        return _audience->TrackEvent(event.eventName, event.eventData);
    if (event.endPoint != ETrackingEndpoint::AMPLITUDE || !_settings->enableAmplitude)
        return;
    _parameters.Populate(user);
    _provider->LogEvent(event.eventName, event.eventData, user);
}

void AnalyticsModule::Tick()
{
    if (!_isInitialized)
        return;
    _sessions->UpdateTimeSpentInGame(_clocks->GetDelta(Clock::Game));
    if (!_queue->IsEmpty() && MaySend())
    {
        TrackedEvent event;
        EventData user;
        if (_queue->TakeOldest().Restore(event, user))
            Send(event, user);
    }
    _queue->Save();
}

void AnalyticsModule::OnRevenue(const TrackedRevenueEvent& event)
{
    if (_settings->enableAmplitude)
        _provider->LogRevenue(event.itemId, event.quantity, static_cast<double>(event.priceInUsd));
}

void AnalyticsModule::OnAdRevenue(const TrackedAdRevenueEvent& event)
{
    if (event.endPoint == ETrackingEndpoint::ADJUST)
        _attribution->TrackAdRevenue(event.revenue, event.adRevenueNetwork, event.adRevenueUnit,
                                     event.adRevenuePlacement);
}

void AnalyticsModule::OnAttributionChanged(const Attribution& attribution)
{
    _sessions->OnInstallParametersReceived();
    _parameters.Update(attribution);
    _preferences->SetText(InstallParameters::Key, ToJson(_parameters, Dialect::Record));
}

const EventData& AnalyticsModule::GetAllUserData()
{
    _user.Clear();
    if (!_isInitialized)
    {
        Log::Error("Analytics Module needs to be initialized!");
        return _user;
    }
    _trackers->ForEach([this](const ATracker& tracker) { tracker.Populate(_user); });
    _parameters.Populate(_user);
    return _user;
}

// --- the player leaves and comes back

bool AnalyticsModule::IsInterrupted()
{
    bool isInterrupted = false;
    _trackers->ForEach([&](const ATracker& tracker) { isInterrupted |= tracker.GetInterruptionToken().isActive; });
    return isInterrupted;
}

void AnalyticsModule::Upload()
{
    if (_settings->enableAmplitude)
        _provider->Upload();
}

void AnalyticsModule::OnPause(bool isPaused)
{
    if (std::exchange(_isPaused, isPaused) == isPaused)
        return;
    const bool isInterrupted = IsInterrupted();
    if (!isPaused && !isInterrupted)
        _sessions->ResumeSession();
    _trackers->ForEach([=](ATracker& tracker) { tracker.OnApplicationPause(isPaused); });
    if (isPaused && !isInterrupted)
    {
        _sessions->PauseSession();
        Upload();
    }
}

void AnalyticsModule::OnApplication(ApplicationNotice notice)
{
    if (!_isInitialized)
        return;
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Resume)
        OnPause(notice == ApplicationNotice::Pause);
    if (notice == ApplicationNotice::Quit)
    {
        if (_isPaused && !IsInterrupted())
            _sessions->EndAbandonedSession();
        if (_sessions->HasOpenSession())
            _sessions->EndSession();
        Upload();
    }
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Quit)
    {
        _queue->SaveNow();
        _preferences->Flush();
    }
}
