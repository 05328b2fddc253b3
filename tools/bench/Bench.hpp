// What `bench` measures: one function for each workload, listed in BenchMain.cpp. Each gives its samples in
// milliseconds. Compare them with those of the bare libraries in the same go: machines change speed by the minute.
#pragma once

#include "engine/base/FunctionRef.hpp"

#include <string>
#include <vector>

using Samples = std::vector<double>;

// Says what the samples from here on belong to, so that the table can name the slowest frame.
void NameNext(const Samples& samples, const std::string& name);

// Calls `step(frame)` for 60 frames to warm up, then for 300 more or four seconds.
Samples MeasureFrames(FunctionRef<void(int frame)> step);

Samples MeasureCreatures(int count);
Samples MeasureNearPaths(int count);
Samples MeasureAnyPaths(int count);
Samples MeasurePopup(int count);
Samples MeasureHerd(int count);
Samples MeasureLeave(int count);
Samples MeasureQuiet(int);
Samples MeasureEvents(int count);
Samples MeasureJsonValues(int);
Samples MeasureTables(int);
Samples MeasureSprites(int count);
Samples MeasureStart(int count);
Samples MeasureSave(int);
Samples MeasureRide(int countries);
Samples MeasureEnter(int count);
Samples MeasureOpen(int);
Samples MeasureMemory(int count);
Samples MeasureFirst(int);
