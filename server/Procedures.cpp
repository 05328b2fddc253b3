#include "server/Procedures.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "game/config/BalanceDocument.hpp"
#include "server/RequestBody.hpp"

#include <openssl/sha.h>

namespace
{
// What the procedures are asked with, but for the text that some of them store.
struct Request
{
    std::string hash;
    std::string path;
    std::string userId;

    static void Describe(Fields<Request>& fields)
    {
        fields.Add<&Request::hash>("hash");
        fields.Add<&Request::path>("Path");
        fields.Add<&Request::userId>("UserId");
    }
};

std::string Digest(const std::string& text)
{
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), digest);
    return Encoding::ToHex({reinterpret_cast<const char*>(digest), sizeof digest});
}
} // namespace

std::string Procedures::Call(std::string_view name, const Claims& player, const std::string& payload) const
{
    const auto is = [name](std::string_view known) {
        return Text::EqualsIgnoringCase(name, known);
    };
    if (is("get_config"))
        return GetConfig(ReadBody<Request>(payload).hash);
    if (is("UserPropertiesRead"))
    {
        const auto request = ReadBody<Request>(payload);
        const std::string& owner = request.userId.empty() ? player.userId : request.userId;
        return "{\"Value\":" + Quoted(_storage.Read(player.userId, owner, request.path).value_or("")) + "}";
    }
    if (is("UserPropertiesUpdate"))
        _storage.Write(player.userId, ReadBody<Request>(payload).path, ReadBody<StoredText>(payload));
    else if (is("UserPropertiesAddTargetingParams"))
        _storage.Write(player.userId, "targeting/Parameters", ReadBody<StoredText>(payload));
    else if (!is("UserPropertiesUpdateCountry")) // players of this machine are where the machine is
        throw RequestError{ErrorCode::NotFound, "RPC function not found"};
    return "";
}

std::string Procedures::GetConfig(const std::string& knownHash) const
{
    Problems problems;
    const auto document = JoinBalanceTables(_balanceFolder, problems);
    if (!document)
    {
        Log::Error("The balance cannot be handed out:\n{}", problems.ToText());
        throw RequestError{ErrorCode::Internal, "The configuration cannot be read."};
    }
    const std::string hash = Digest(*document);
    const std::string body = hash == knownHash ? "" : Encoding::ToBase64(Encoding::Gzip(*document));
    return R"({"ConfigId":"Default","AbTest":"","Hash":")" + hash + R"(","Body":{"Compressed":true,"Body":")" + body +
           R"("}})";
}
