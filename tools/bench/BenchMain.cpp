// Measures the workloads that it is told, or all, and prints a table.
#include "tools/bench/Bench.hpp"

#include "engine/base/Memory.hpp"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <numeric>
#include <string>
#include <string_view>

namespace
{
struct Workload
{
    std::string_view name;
    int count;
    Samples (*measure)(int count);
    std::string_view target; // "x": times the same work done with the bare libraries
    bool isStart = false;    // measured from the start of a process of its own
};
constexpr Workload Workloads[] = {
    {"creatures", 200, MeasureCreatures, "1 x"},
    {"creatures", 1000, MeasureCreatures, "0.95 x"},
    {"creatures", 3000, MeasureCreatures, "0.8 x"},
    {"paths_near", 200, MeasureNearPaths, "0.9 x"},
    {"paths_any", 200, MeasureAnyPaths, "0.5 x"},
    {"sprites", 1000, MeasureSprites, "1.3 x"},
    {"sprites", 10000, MeasureSprites, "2 x"},
    {"start", 20, MeasureStart, "1.25 x", true},
    {"first", 1, MeasureFirst, "1.25 x start", true},
    {"ui", 300, MeasurePopup, "0.5 x"},
    {"ride", 4, MeasureRide, "worst 2"},
    {"enter", 8, MeasureEnter, "worst 4"},
    {"open", 1, MeasureOpen, "worst 2"},
    {"memory", 12, MeasureMemory, "last 64 MB"},
    {"herd", 1000, MeasureHerd, "0.5, worst 4"},
    {"herd", 10000, MeasureHerd, "1, worst 4"},
    {"leave", 10000, MeasureLeave, "worst 4"},
    {"quiet", 1, MeasureQuiet, "0"},
    {"events", 10, MeasureEvents, "1"},
    {"json_values", 1, MeasureJsonValues, "1.2 x"},
    {"tables", 1, MeasureTables, "1.2 x json"},
    {"save", 1, MeasureSave, "1"},
};

// A start is measured by whoever starts: T0_MS is the Unix time in milliseconds at that moment.
Samples MeasureStarts(const Workload& workload)
{
    constexpr int Starts = 10;
    const std::string program = std::filesystem::canonical("/proc/self/exe").string();
    Samples samples;
    for (int i = 0; i < Starts; ++i)
    {
        const std::string command = "T0_MS=$(date +%s%3N) BENCH=" + std::string(workload.name) + " '" + program + "'";
        const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), pclose);
        double sample = 0;
        if (output && std::fscanf(output.get(), "SAMPLES %lf", &sample) == 1)
            samples.push_back(sample);
    }
    return samples;
}

Samples Measure(const Workload& workload, int count)
{
    return workload.isStart && !std::getenv("T0_MS") ? MeasureStarts(workload) : workload.measure(count);
}

void PrintRow(const Workload& workload, Samples samples)
{
    if (samples.empty())
        return void(std::printf("%-12s %6d failed\n", workload.name.data(), workload.count));
    const double last = samples.back();
    std::sort(samples.begin(), samples.end());
    const double sum = std::accumulate(samples.begin(), samples.end(), 0.0);
    std::printf("%-12s %6d %10.4f %10.4f %10.4f %10.4f   %s\n", workload.name.data(), workload.count,
                samples[samples.size() / 2], sum / static_cast<double>(samples.size()), samples.back(), last,
                workload.target.data());
}

constexpr const char* Help = "bench [NAME...]          measures these workloads, or all, and prints a table\n"
                             "BENCH=NAME N=1000 bench  prints the samples of one on a line, for scripts\n\nWorkloads:";

const Workload* Find(std::string_view name)
{
    const auto found = std::ranges::find(Workloads, name, &Workload::name);
    if (found != std::end(Workloads))
        return found;
    std::fprintf(stderr, "There is no workload \"%s\". See --help.\n", std::string(name).c_str());
    return nullptr;
}

int PrintHelp()
{
    std::printf("%s", Help);
    std::string_view last;
    for (const Workload& workload : Workloads)
        if (std::exchange(last, workload.name) != workload.name)
            std::printf(" %s", workload.name.data());
    std::printf("\n");
    return 0;
}

int MeasureOne(std::string_view name, const char* count)
{
    const Workload* const found = Find(name);
    if (!found)
        return 1;
    std::printf("SAMPLES");
    for (const double sample : Measure(*found, count ? std::atoi(count) : found->count))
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

int main(int count, char** arguments)
{
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
        setenv("SDL_VIDEODRIVER", "offscreen", 0); // machines that only measure have no screen
    const std::vector<std::string_view> names(arguments + 1, arguments + count);
    if (std::ranges::count(names, "--help") || std::ranges::count(names, "-h"))
        return PrintHelp();
    if (!std::ranges::all_of(names, Find))
        return 1;
    KeepFreedMemory(); // as the game does
    if (const char* const name = std::getenv("BENCH"))
        return MeasureOne(name, std::getenv("N"));
    std::printf("%-12s %6s %10s %10s %10s %10s   %s\n", "ms", "N", "median", "mean", "worst", "last", "target");
    for (const Workload& workload : Workloads)
        if (names.empty() || std::ranges::count(names, workload.name))
            PrintRow(workload, Measure(workload, workload.count));
    return 0;
}
