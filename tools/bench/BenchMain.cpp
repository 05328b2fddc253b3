// Usage: BENCH=creatures N=1000 bench      prints the samples of one workload on one line
//        bench                             runs all and prints a table
#include "tools/bench/Bench.hpp"

#include "engine/base/Memory.hpp"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <numeric>
#include <string_view>

namespace
{
struct Workload
{
    std::string_view name;
    int count;
    Samples (*measure)(int count);
};
constexpr Workload Workloads[] = {
    {"creatures", 200, MeasureCreatures},
    {"creatures", 1000, MeasureCreatures},
    {"creatures", 3000, MeasureCreatures},
    {"paths_near", 200, MeasureNearPaths},
    {"paths_any", 200, MeasureAnyPaths},
    {"sprites", 1000, MeasureSprites},
    {"sprites", 10000, MeasureSprites},
    {"start", 20, MeasureStart},
    {"ui", 300, MeasurePopup},
    {"herd", 1000, MeasureHerd},
    {"quiet", 1, MeasureQuiet},
    {"json_values", 1, MeasureJsonValues},
    {"tables", 1, MeasureTables},
    {"save", 1, MeasureSave},
};

void PrintRow(const Workload& workload, Samples samples)
{
    std::sort(samples.begin(), samples.end());
    const double sum = std::accumulate(samples.begin(), samples.end(), 0.0);
    std::printf("%-14s %6d %10.4f %10.4f %10.4f\n", workload.name.data(), workload.count, samples[samples.size() / 2],
                sum / static_cast<double>(samples.size()), samples.back());
}

int MeasureOne(std::string_view name, const char* count)
{
    const auto found = std::find_if(std::begin(Workloads), std::end(Workloads),
                                    [&](const Workload& workload) { return workload.name == name; });
    if (found == std::end(Workloads))
    {
        std::fprintf(stderr, "There is no workload \"%s\".\n", std::string(name).c_str());
        return 1;
    }
    std::printf("SAMPLES");
    for (const double sample : found->measure(count ? std::atoi(count) : found->count))
        std::printf(" %.4f", sample);
    std::printf("\n");
    return 0;
}
} // namespace

Samples MeasureFrames(FunctionRef<void(int frame)> step)
{
    using Clock = std::chrono::steady_clock;
    using Milliseconds = std::chrono::duration<double, std::milli>;
    Samples samples;
    const auto start = Clock::now();
    auto last = start;
    for (int frame = 0; samples.size() < 300 && (samples.size() < 20 || Milliseconds(last - start).count() < 4000);
         ++frame)
    {
        step(frame);
        const auto now = Clock::now();
        if (frame >= 60)
            samples.push_back(Milliseconds(now - last).count());
        last = now;
    }
    return samples;
}

int main()
{
    KeepFreedMemory(); // as the game does
    if (const char* const name = std::getenv("BENCH"))
        return MeasureOne(name, std::getenv("N"));
    std::printf("%-14s %6s %10s %10s %10s\n", "ms", "N", "median", "mean", "worst");
    for (const Workload& workload : Workloads)
        PrintRow(workload, workload.measure(workload.count));
    return 0;
}
