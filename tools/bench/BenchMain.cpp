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
#include <stdexcept>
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
    enum class Runs
    {
        Once,
        Starts, // measured from the start of a process of its own
        Frames  // nearly the same frames in every run: what is slow in one alone is the machine's
    } runs = Runs::Once;
};
constexpr Workload Workloads[] = {
    {"creatures", 200, MeasureCreatures, "1 x"},
    {"creatures", 1000, MeasureCreatures, "0.95 x"},
    {"creatures", 3000, MeasureCreatures, "0.8 x"},
    {"paths_near", 200, MeasureNearPaths, "0.9 x"},
    {"paths_any", 200, MeasureAnyPaths, "0.5 x"},
    {"sprites", 1000, MeasureSprites, "1.3 x"},
    {"sprites", 10000, MeasureSprites, "2 x"},
    {"start", 20, MeasureStart, "1.25 x", Workload::Runs::Starts},
    {"first", 1, MeasureFirst, "1.25 x start", Workload::Runs::Starts},
    {"ui", 300, MeasurePopup, "0.5 x"},
    {"ride", 4, MeasureRide, "worst 2", Workload::Runs::Frames},
    {"enter", 8, MeasureEnter, "worst 4", Workload::Runs::Frames},
    {"open", 1, MeasureOpen, "worst 2", Workload::Runs::Frames},
    {"memory", 12, MeasureMemory, "last 64 MB"},
    {"herd", 1000, MeasureHerd, "0.5, worst 4", Workload::Runs::Frames},
    {"herd", 10000, MeasureHerd, "1, worst 4", Workload::Runs::Frames},
    {"leave", 10000, MeasureLeave, "worst 4", Workload::Runs::Frames},
    {"quiet", 1, MeasureQuiet, "0"},
    {"events", 10, MeasureEvents, "1"},
    {"json_values", 1, MeasureJsonValues, "1.2 x"},
    {"tables", 1, MeasureTables, "1.2 x json"},
    {"save", 1, MeasureSave, "1"},
};

// Where in the samples a part of them begins, and its name: a level, a popup.
struct PartStart
{
    std::size_t first;
    std::string name;
};
std::vector<PartStart> PartStarts;

struct Part
{
    std::string name;
    Samples samples;

    double GetWorst() const { return samples.empty() ? 0 : *std::ranges::max_element(samples); }
};

// Without names, all samples are one part.
std::vector<Part> InParts(const Samples& samples)
{
    if (PartStarts.empty())
        return {{"", samples}};
    std::vector<Part> parts;
    for (std::size_t i = 0; i < PartStarts.size(); ++i)
    {
        const std::size_t end = i + 1 < PartStarts.size() ? PartStarts[i + 1].first : samples.size();
        parts.push_back({PartStarts[i].name, {samples.data() + PartStarts[i].first, samples.data() + end}});
    }
    return parts;
}

// In a process of its own, which says them as for a script.
std::vector<Part> MeasureApart(const Workload& workload, const std::string& environment = {})
{
    const std::string program = std::filesystem::canonical("/proc/self/exe").string();
    const std::string command = environment + " BENCH=" + std::string(workload.name) +
                                " N=" + std::to_string(workload.count) + " '" + program + "'";
    const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), pclose);
    Samples samples;
    if (output && std::fscanf(output.get(), "SAMPLES") == 0)
        for (double sample = 0; std::fscanf(output.get(), "%lf", &sample) == 1;)
            samples.push_back(sample);
    PartStarts.clear();
    std::size_t first = 0;
    for (char name[64]; output && std::fscanf(output.get(), " FROM %zu %63s", &first, name) == 2;)
        PartStarts.push_back({first, name});
    return InParts(samples);
}

// A start is measured by whoever starts: T0_MS is the Unix time in milliseconds at that moment.
std::vector<Part> MeasureStarts(const Workload& workload)
{
    constexpr int Starts = 10;
    Samples samples;
    for (int i = 0; i < Starts; ++i)
        if (const Samples start = MeasureApart(workload, "T0_MS=$(date +%s%3N)").front().samples; !start.empty())
            samples.push_back(start.front());
    return {{"", samples}};
}

// Frame by frame the least that it took. How long a cover stays closed hangs on the painters: a part with another
// number of frames counts as a whole, as in the run with the least bad frame.
std::vector<Part> MeasureFrameByFrame(const Workload& workload)
{
    constexpr int Runs = 4;
    std::vector<Part> best = MeasureApart(workload); // it paints what later ones find ready
    for (int run = 1; run < Runs; ++run)
    {
        const std::vector<Part> parts = MeasureApart(workload);
        for (std::size_t i = 0; i < std::min(best.size(), parts.size()); ++i)
            if (Samples& least = best[i].samples; parts[i].samples.size() == least.size())
                std::ranges::transform(parts[i].samples, least, least.begin(),
                                       [](double a, double b) { return std::min(a, b); });
            else if (parts[i].GetWorst() < best[i].GetWorst())
                best[i] = parts[i];
    }
    return best;
}

std::vector<Part> Measure(const Workload& workload)
{
    PartStarts.clear();
    switch (workload.runs)
    {
    case Workload::Runs::Starts:
        return MeasureStarts(workload);
    case Workload::Runs::Frames:
        return MeasureFrameByFrame(workload);
    default:
        return InParts(workload.measure(workload.count));
    }
}

void PrintRow(const Workload& workload, const std::vector<Part>& parts)
{
    Samples samples;
    for (const Part& part : parts)
        samples.insert(samples.end(), part.samples.begin(), part.samples.end());
    if (samples.empty())
        return void(std::printf("%-12s %6d failed\n", workload.name.data(), workload.count));
    const double last = samples.back();
    std::sort(samples.begin(), samples.end());
    const double sum = std::accumulate(samples.begin(), samples.end(), 0.0);
    std::printf("%-12s %6d %10.4f %10.4f %10.4f %10.4f   %-14s", workload.name.data(), workload.count,
                samples[samples.size() / 2], sum / static_cast<double>(samples.size()), samples.back(), last,
                workload.target.data());
    const Part& worst = *std::ranges::max_element(parts, {}, &Part::GetWorst);
    if (!worst.name.empty())
        std::printf(" %s, frame %td", worst.name.c_str(),
                    std::ranges::max_element(worst.samples) - worst.samples.begin() + 1);
    std::printf("\n");
}

// What a run writes lies in a folder of its own, so that several can measure at once. The processes that it starts
// share the folder: they find the pictures that the first has painted.
class RunFolder
{
public:
    RunFolder()
    {
        constexpr const char* Variable = "BENCH_FOLDER";
        if (const char* const given = std::getenv(Variable))
        {
            setenv("TMPDIR", given, 1);
            return;
        }
        _path = (std::filesystem::temp_directory_path() / "dustmere-bench-XXXXXX").string();
        if (!::mkdtemp(_path.data()))
            throw std::runtime_error("No folder can be made at " + _path);
        setenv(Variable, _path.c_str(), 1);
        setenv("TMPDIR", _path.c_str(), 1);
    }
    RunFolder(const RunFolder&) = delete;
    RunFolder& operator=(const RunFolder&) = delete;
    ~RunFolder()
    {
        std::error_code error;
        if (!_path.empty())
            std::filesystem::remove_all(_path, error);
    }

private:
    std::string _path; // empty if somebody else made it
};

constexpr const char* Help = "bench [NAME...]          measures these workloads, or all, and prints a table\n"
                             "BENCH=NAME N=1000 bench  prints the samples of one on a line, for scripts\n"
                             "BENCH_FOLDER=FOLDER      keeps painted pictures there, as a player has them from the "
                             "second start on\n\nWorkloads:";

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
    const bool isStart = found->runs == Workload::Runs::Starts && !std::getenv("T0_MS");
    for (const double sample :
         isStart ? MeasureStarts(*found).front().samples : found->measure(count ? std::atoi(count) : found->count))
        std::printf(" %.4f", sample);
    std::printf("\n");
    for (const auto& [first, name] : PartStarts)
        std::printf("FROM %zu %s\n", first, name.c_str());
    return 0;
}
} // namespace

void NameNext(const Samples& samples, const std::string& name)
{
    PartStarts.push_back({samples.size(), name});
}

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
    const RunFolder folder;
    KeepFreedMemory(); // as the game does
    if (const char* const name = std::getenv("BENCH"))
        return MeasureOne(name, std::getenv("N"));
    std::printf("%-12s %6s %10s %10s %10s %10s   %-14s %s\n", "ms", "N", "median", "mean", "worst", "last", "target",
                "worst in");
    for (const Workload& workload : Workloads)
        if (names.empty() || std::ranges::count(names, workload.name))
            PrintRow(workload, Measure(workload));
    return 0;
}
