// The record could be written again, after a PlayerDataNotSavedEvent.
#pragma once

struct PlayerDataSavedAgainEvent
{
};
