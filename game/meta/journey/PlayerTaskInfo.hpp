// A task that the player is at, and how far he is with it.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "game/config/rows/JourneyRows.hpp"

class PlayerTaskInfo
{
public:
    PlayerTaskInfo(const PlayerTaskRow& row, int progress, bool isClaimed)
        : _row(row), _progress(progress), _isClaimed(isClaimed)
    {}

    const PlayerTaskRow& GetRow() const { return _row; }
    const IBindableProperty<int>& GetProgress() const { return _progress; }
    const IBindableProperty<bool>& IsClaimed() const { return _isClaimed; }
    bool IsComplete() const { return _progress.GetValue() >= _row.trackValue; }
    bool IsReadyToClaim() const { return IsComplete() && !_isClaimed.GetValue(); }
    // Below 0 for a task that measures more than it asks for.
    int GetPendingProgress() const { return _row.trackValue - _progress.GetValue(); }

    void SetProgress(int progress) { _progress.SetValue(progress); }
    void Claim() { _isClaimed.SetValue(true); }

private:
    const PlayerTaskRow& _row;
    BindableProperty<int> _progress;
    BindableProperty<bool> _isClaimed;
};
