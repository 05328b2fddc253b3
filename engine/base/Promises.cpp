#include "engine/base/Promises.hpp"

Promise<> InSequence(const Owner&, std::vector<std::function<Promise<>()>> steps)
{
    for (const auto& step : steps)
    {
        const Promise<> done = step();
        co_await done;
    }
}

Promise<> WhenAllSettled(const std::vector<Promise<>>& promises)
{
    Promise<> all;
    if (promises.empty())
        all.Resolve();
    const auto left = std::make_shared<std::size_t>(promises.size());
    for (const auto& promise : promises)
        promise.IgnoreErrors().WhenSettled([all, left] {
            if (--*left == 0)
                all.Resolve();
        });
    return all;
}
