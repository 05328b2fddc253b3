#include "game/services/server/NakamaDataLoader.hpp"

#include "engine/base/Encoding.hpp"
#include "engine/base/Hash.hpp"
#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "game/config/BalanceDocument.hpp"
#include "game/contracts/IInternetReachabilityService.hpp"

namespace
{
constexpr const char* ContentKey = "NakamaGameConfigurationModule_Content";
constexpr const char* ChecksumKey = "NakamaGameConfigurationModule_Checksum";
constexpr const char* VariantKey = "NakamaGameConfigurationModule_Id";
constexpr const char* TestKey = "NakamaGameConfigurationModule_Ab";
constexpr const char* BuiltInVariant = "Default";

// Many times the size of ours; a packed bomb ends here.
constexpr std::size_t LargestDocument = 32 << 20;

struct ResponseBody
{
    bool isCompressed = false;
    std::string text; // base64

    static void Describe(Fields<ResponseBody>& fields)
    {
        fields.Add<&ResponseBody::isCompressed>("Compressed");
        fields.Add<&ResponseBody::text>("Body");
    }

    std::optional<std::string> Decode() const
    {
        auto bytes = Encoding::FromBase64(text);
        if (bytes && isCompressed)
            bytes = Encoding::Gunzip(*bytes, LargestDocument);
        return bytes ? std::optional(std::string(Utf8::WithoutByteOrderMark(*bytes))) : std::nullopt;
    }
};
} // namespace

struct NakamaDataLoader::Response
{
    std::string variant;
    std::string test;
    std::string hash;
    ResponseBody body;

    static void Describe(Fields<Response>& fields)
    {
        fields.Add<&Response::variant>("ConfigId");
        fields.Add<&Response::test>("AbTest");
        fields.Add<&Response::hash>("Hash");
        fields.Add<&Response::body>("Body");
    }
};

NakamaDataLoader::NakamaDataLoader(std::filesystem::path cache, std::filesystem::path builtIn)
    : _cache(std::move(cache)), _builtIn(std::move(builtIn))
{}

Promise<> NakamaDataLoader::Load(Accept accept)
{
    const auto asked = Ask();
    const std::optional<Response> response = co_await asked;
    const bool isNew = response && response->hash != _cache.GetText(ChecksumKey);
    if ((isNew && UseResponse(*response, accept)) || UseCache(accept))
        co_return;
    if (const Failure failure = UseBuiltIn(accept))
        throw StartFailure(StartTrouble::GameDamaged, "No balance can be used, not even the game's own: " + *failure);
}

// Nothing if the server cannot be asked; the game goes on without it.
Promise<std::optional<NakamaDataLoader::Response>> NakamaDataLoader::Ask()
{
    std::map<std::string, std::string> request{{"type", "client"}, {"version", _device->GetProduct().version}};
    if (const std::string known = _cache.GetText(ChecksumKey); !known.empty())
        request["hash"] = known;
    try
    {
        const auto called = _server->CallProcedure("get_config", ToJson(request, Dialect::Record));
        const std::string answer = co_await called;
        Response response;
        Problems problems;
        if (FromJson(answer, response, problems))
            co_return response;
        Log::Warning("The game server's balance cannot be understood: {}", problems.ToText());
    }
    catch (const std::exception& error)
    {
        Log::Warning("The game server does not give its balance: {}", error.what());
    }
    co_return std::nullopt;
}

bool NakamaDataLoader::UseResponse(const Response& response, const Accept& accept)
{
    const auto document = response.body.Decode();
    const Failure failure = document ? accept(*document, response.variant) : Failure("it is damaged");
    if (failure)
        Log::Error("The balance '{}' of the game server is not used: {}", response.variant, *failure);
    else
        Keep(*document, response.hash, response.variant, response.test);
    return !failure;
}

bool NakamaDataLoader::UseCache(const Accept& accept)
{
    if (!_cache.Has(ContentKey))
        return false;
    const std::string variant = _cache.GetText(VariantKey);
    if (const Failure failure = accept(_cache.GetText(ContentKey), variant))
    {
        Log::Error("The stored balance '{}' is dropped: {}", variant, *failure);
        for (const char* const key : {ContentKey, ChecksumKey, VariantKey, TestKey})
            _cache.Delete(key);
        _cache.Tick();
        return false;
    }
    _tracker->SetCurrentConfig(variant);
    return true;
}

Failure NakamaDataLoader::UseBuiltIn(const Accept& accept)
{
    Problems problems;
    const auto document = JoinBalanceTables(_builtIn, problems);
    if (!document)
        return problems.ToText();
    Failure failure = accept(*document, BuiltInVariant);
    if (!failure)
        Keep(*document, std::to_string(static_cast<std::uint32_t>(HashOf(*document))), BuiltInVariant, "");
    return failure;
}

void NakamaDataLoader::Keep(const std::string& document, const std::string& checksum, const std::string& variant,
                            const std::string& test)
{
    _cache.SetText(ContentKey, document);
    _cache.SetText(ChecksumKey, checksum);
    _cache.SetText(VariantKey, variant);
    _cache.SetText(TestKey, test);
    _cache.Tick();
    _tracker->SetCurrentConfig(variant);
}
