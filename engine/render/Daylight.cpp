#include "engine/render/Daylight.hpp"

void Daylight::Describe(Fields<Daylight>& fields)
{
    fields.Add<&Daylight::sun>("sun");
    fields.Add<&Daylight::edgeTint>("edgeTint");
}
