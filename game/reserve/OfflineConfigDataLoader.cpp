#include "game/reserve/OfflineConfigDataLoader.hpp"

#include "game/config/BalanceDocument.hpp"

Failure OfflineConfigDataLoader::Load(const NakamaDataLoader::Accept& accept)
{
    return LoadVariant(_selector->Select(), accept);
}

Failure OfflineConfigDataLoader::LoadVariant(const std::string& name, const NakamaDataLoader::Accept& accept)
{
    const auto tables = Files::Below(_folder, name);
    if (!tables)
        return "there is no variant \"" + name + "\"";
    Problems problems;
    const auto document = JoinBalanceTables(*tables, problems);
    if (!document)
        return problems.ToText();
    Failure failure = accept(*document, name);
    if (!failure)
        _tracker->SetCurrentConfig(name);
    return failure;
}
