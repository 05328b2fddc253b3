#include "engine/scene/Ref.hpp"

#include <deque>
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
