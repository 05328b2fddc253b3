#include "engine/behaviour/Parameter.hpp"

#include "engine/base/Log.hpp"

namespace
{
bool IsNumber(ValueKind kind)
{
    return kind == ValueKind::Bool || kind == ValueKind::Integer || kind == ValueKind::Float;
}

// A fraction is no whole number; every other number stands for any.
bool CanStandFor(const ValueType& wanted, const ValueType& given)
{
    if (!IsNumber(wanted.kind) || !IsNumber(given.kind))
        return *wanted.type == *given.type;
    return wanted.kind != ValueKind::Integer || given.kind != ValueKind::Float;
}
} // namespace

const Field* RecordFields::Find(const std::string& path, const ValueType& wanted, const JsonValue& json,
                                JsonReader& reader)
{
    const auto dot = path.find('.');
    const ClassRegistry* const classes = reader.GetContext().classes;
    const RecordType* const record = classes ? classes->FindRecord(path.substr(0, dot)) : nullptr;
    const Field* const field = record ? FindField(record->fields(), path.substr(dot + 1)) : nullptr;
    if (!field || field->key != path.substr(dot + 1))
        reader.Fail(json, "names nothing that creatures have");
    else if (!CanStandFor(wanted, *field->type))
        reader.Fail(json, "is of another type");
    else
        return field;
    return nullptr;
}

const void* RecordFields::FindValue(const Field& field, const std::string& path, const Blackboard& blackboard)
{
    const void* const record = blackboard.FindRecord(path.substr(0, path.find('.')));
    if (!record)
        Log::Warning("A behaviour asks for \"${}\", which its creature does not have.", path);
    return record ? field.In(record) : nullptr;
}

double RecordFields::ToNumber(const Field& field, const void* value)
{
    if (field.type->kind == ValueKind::Float)
        return field.type->As<FloatType>().size == sizeof(float)
                   ? static_cast<double>(*static_cast<const float*>(value))
                   : *static_cast<const double*>(value);
    if (field.type->kind == ValueKind::Bool)
        return *static_cast<const bool*>(value) ? 1 : 0;
    const auto& type = field.type->As<IntegerType>();
    return static_cast<double>(LoadInteger(value, type.size, type.isSigned));
}
