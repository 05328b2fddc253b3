#include "game/services/server/NakamaUserPropertiesService.hpp"

#include "engine/base/Json.hpp"

namespace
{
struct UpdateRequest
{
    std::string path;
    std::string data;
    ReadPermission readPermission;
    WritePermission writePermission;

    static void Describe(Fields<UpdateRequest>& fields)
    {
        fields.Add<&UpdateRequest::path>("Path");
        fields.Add<&UpdateRequest::data>("Data");
        fields.Add<&UpdateRequest::readPermission>("ReadPermission");
        fields.Add<&UpdateRequest::writePermission>("WritePermission");
    }
};

struct ReadRequest
{
    std::string path;
    std::string userId;

    static void Describe(Fields<ReadRequest>& fields)
    {
        fields.Add<&ReadRequest::path>("Path");
        fields.Add<&ReadRequest::userId>("UserId");
    }
};

struct ReadResponse
{
    std::string value;

    static void Describe(Fields<ReadResponse>& fields) { fields.Add<&ReadResponse::value>("Value"); }
};

struct AddTargetingParametersRequest
{
    std::string data;

    static void Describe(Fields<AddTargetingParametersRequest>& fields)
    {
        fields.Add<&AddTargetingParametersRequest::data>("Data");
    }
};
} // namespace

Promise<> NakamaUserPropertiesService::Update(std::string path, std::string text, ReadPermission read,
                                              WritePermission write)
{
    return Call("UserPropertiesUpdate", ToJson(UpdateRequest{path, text, read, write}, Dialect::Record));
}

Promise<std::optional<std::string>> NakamaUserPropertiesService::Read(std::string path, std::string userId)
{
    const auto ensured = _server->EnsureAuthentication();
    const NakamaSession session = co_await ensured;
    if (userId.empty())
        userId = session.userId;
    const auto asked = _server->CallProcedure("UserPropertiesRead", ToJson(ReadRequest{path, userId}, Dialect::Record));
    const std::string answer = co_await asked;

    ReadResponse response;
    Problems problems;
    if (!FromJson(answer, response, problems))
        throw std::runtime_error("the game server's answer cannot be understood: " + problems.ToText());
    co_return response.value.empty() ? std::nullopt : std::optional(std::move(response.value));
}

Promise<> NakamaUserPropertiesService::Delete(std::string collection, std::string key)
{
    return _server->DeleteStorageObject(std::move(collection), std::move(key));
}

Promise<> NakamaUserPropertiesService::UpdateCountry()
{
    return Call("UserPropertiesUpdateCountry", {});
}

Promise<> NakamaUserPropertiesService::AddTargetingParameters(std::string parameters)
{
    return Call("UserPropertiesAddTargetingParams",
                ToJson(AddTargetingParametersRequest{std::move(parameters)}, Dialect::Record));
}

Promise<> NakamaUserPropertiesService::Call(std::string name, std::optional<std::string> payload)
{
    const auto answered = _server->CallProcedure(std::move(name), std::move(payload));
    co_await answered;
}
