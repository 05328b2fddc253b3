// Promises taken together: one after another, or all at once.
#pragma once

#include "engine/base/Promise.hpp"

// Calls the steps one after another, each when the one before it has resolved. Rejected by the first that is.
Promise<> InSequence(const Owner& owner, std::vector<std::function<Promise<>()>> steps);

// Resolves when each of them is settled, in whatever way.
Promise<> WhenAllSettled(const std::vector<Promise<>>& promises);
