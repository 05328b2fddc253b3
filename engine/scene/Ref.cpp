#include "engine/scene/Ref.hpp"

#include <deque>
#include <stdexcept>
#include <string>
#include <vector>

namespace
{
// Records are never given back to the system, so that a reference may always look at its own.
struct Records
{
    std::deque<Referable::LifeRecord> all;
    std::vector<Referable::LifeRecord*> free;
};
Records& GetRecords()
{
    static Records* const records = new Records; // outlives every static object
    return *records;
}
} // namespace

Referable::LifeRecord* Referable::GetLifeRecord() const
{
    if (!_record)
    {
        Records& records = GetRecords();
        if (records.free.empty())
            _record = &records.all.emplace_back();
        else
        {
            _record = records.free.back();
            records.free.pop_back();
        }
    }
    return _record;
}

Referable::~Referable()
{
    if (!_record)
        return;
    ++_record->generation;
    GetRecords().free.push_back(_record);
}

void ThrowGone(std::string_view caller)
{
    constexpr std::string_view Before = "T = ";
    const std::string_view type = caller.substr(caller.find(Before) + Before.size());
    throw std::logic_error("The " + std::string(type.substr(0, type.find_first_of(";]"))) +
                           " that is used here is gone, or was never set.");
}
