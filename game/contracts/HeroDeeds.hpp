// What the hero does, for whoever counts it.
#pragma once

// He began to sprint.
struct SprintPerformedEvent
{
};
