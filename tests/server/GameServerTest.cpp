#include "server/GameServer.hpp"

#include "engine/base/Encoding.hpp"
#include "server/RequestBody.hpp"
#include "tests/support/ServerAndClient.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <fstream>
#include <future>
#include <gtest/gtest.h>
#include <httplib.h>
#include <set>

namespace
{
struct Heard : Answer
{
    std::string Get(const char* member) const
    {
        Problems problems;
        const auto document = JsonDocument::Parse(body, problems);
        const JsonValue value = document ? document->GetRoot().Find(member) : JsonValue();
        return value.Is(JsonKind::Number) ? std::to_string(static_cast<int>(value.GetNumber()))
                                          : std::string(value.GetText("(none)"));
    }
};

// What a client is told in the middle of a token.
std::string Claim(const std::string& token, const char* name)
{
    const auto from = token.find('.') + 1;
    return Heard{200, Encoding::FromBase64Url(token.substr(from, token.rfind('.') - from)).value_or(""), {}}.Get(name);
}

struct GameServerTest : testing::Test
{
    GameServerTest()
    {
        std::filesystem::create_directory(folder / "balance");
        std::ofstream(folder / "balance/horses.json") << R"({ "Duchess": { "speed": 2.5, "order": 100000 } } // fast)";
        Start();
    }

    void Start()
    {
        server.reset();
        GameServerSettings settings{0, folder / "data", folder / "balance", "key", {}};
        settings.sessions = {60, 3600, [this] {
                                 return now.load();
                             }};
        settings.patience = {LongTime, LongTime};
        server = std::make_unique<GameServer>(std::move(settings));
    }

    Heard Ask(const std::string& method, const std::string& path, const std::string& authorization,
              const std::string& body = {})
    {
        httplib::Client client("127.0.0.1", server->GetPort());
        client.set_read_timeout(LongTime);
        httplib::Request request;
        request.method = method;
        request.path = path;
        request.body = body;
        if (!authorization.empty())
            request.set_header("Authorization", authorization);
        const auto result = client.send(request);
        return result ? Heard{result->status, result->body, result->get_header_value("WWW-Authenticate")} : Heard();
    }

    Heard LogIn(const std::string& device, const std::string& query = "?create=true")
    {
        return Ask("POST", "/v2/account/authenticate/device" + query,
                   "Basic a2V5Og==", "{\"id\":" + Quoted(device) + ",\"vars\":{\"lang\":\"en\"}}");
    }

    Heard Rpc(const std::string& token, const std::string& name, const std::string& payload)
    {
        return Ask("POST", "/v2/rpc/" + name, "Bearer " + token, Quoted(payload));
    }

    // Gives the connection, on which that is sent.
    int Call(std::string_view words) const
    {
        sockaddr_in address = {};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        address.sin_port = htons(static_cast<std::uint16_t>(server->GetPort()));
        const int connection = ::socket(AF_INET, SOCK_STREAM, 0);
        EXPECT_EQ(::connect(connection, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
        EXPECT_EQ(::send(connection, words.data(), words.size(), 0), static_cast<ssize_t>(words.size()));
        return connection;
    }

    std::set<std::string> Files() const
    {
        std::set<std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.GetPath()))
            if (entry.is_regular_file())
                files.insert(entry.path().lexically_relative(folder.GetPath()));
        return files;
    }

    const TemporaryFolder folder;
    std::atomic<std::int64_t> now = 1797961587;
    std::unique_ptr<GameServer> server;
};
} // namespace

TEST_F(GameServerTest, RefusesAsRecorded)
{
    const std::string token = LogIn("device-1797961587-0001").Get("token");
    const std::string bearer = "Bearer " + token;
    const std::string login = "/v2/account/authenticate/device";
    const std::string device = R"({"id":"device-1797961587-0002"})";
    const struct
    {
        const char* what;
        std::string method, path, authorization, body;
        int status;
        const char* code;
        const char* message;
    } cases[] = {
        {"wrong key", "POST", login, "Basic eDo=", device, 401, "16", "Server key invalid"},
        {"no key", "POST", login, "", device, 401, "16", "Server key required"},
        {"unknown device", "POST", login + "?create=false", "Basic a2V5Og==", device, 404, "5",
         "User account not found."},
        {"no device", "POST", login, "Basic a2V5Og==", "{}", 400, "3", "Device ID is required."},
        {"short device", "POST", login, "Basic a2V5Og==", R"({"id":"short"})", 400, "3",
         "Device ID invalid, must be 10-128 bytes."},
        {"taken name", "POST", login + "?username=" + Claim(token, "usn"), "Basic a2V5Og==", device, 409, "6",
         "Username is already in use."},
        {"access token to refresh", "POST", "/v2/account/session/refresh",
         "Basic a2V5Og==", "{\"token\":\"" + token + "\"}", 401, "16", "Refresh token invalid or expired."},
        {"damaged token", "POST", "/v2/rpc/get_config", bearer + "x", "\"{}\"", 401, "16", "Auth token invalid"},
        {"lower-case scheme", "POST", "/v2/rpc/get_config", "bearer " + token, "\"{}\"", 401, "16",
         "Auth token invalid"},
        {"no token", "POST", "/v2/rpc/get_config", "", "\"{}\"", 401, "16", "Auth token or HTTP key required"},
        {"no token, no procedure", "POST", "/v2/session/logout", "", "{}", 401, "16", "Auth token required"},
        {"unknown procedure", "POST", "/v2/rpc/no_such_thing", bearer, "\"{}\"", 404, "5", "RPC function not found"},
        {"too large", "POST", "/v2/rpc/get_config", bearer, std::string(262145, ' '), 400, "3",
         "http: request body too large"},
        {"absent object", "PUT", "/v2/storage/delete", bearer, R"({"object_ids":[{"collection":"user","key":"x"}]})",
         400, "3", "Storage delete rejected - not found, version check failed, or permission denied."},
        {"unknown path", "GET", "/v2/nothing", "", "", 404, "5", "Not Found"},
        {"unknown method", "DELETE", "/v2/rpc/get_config", bearer, "", 404, "5", "Not Found"},
    };
    for (const auto& [what, method, path, authorization, body, status, code, message] : cases)
    {
        const Heard answer = Ask(method, path, authorization, body);
        EXPECT_EQ(answer.status, status) << what;
        EXPECT_EQ(answer.Get("code"), code) << what;
        EXPECT_EQ(answer.Get("message"), message) << what;
        EXPECT_EQ(answer.challenge, status == 401 && !path.starts_with("/v2/rpc/") ? message : "") << what;
    }
    for (const std::string body : {"{\"Path\":1}", "[]", "{", "\"\xff\"", "null"})
        EXPECT_EQ(Ask("POST", "/v2/rpc/UserPropertiesRead", bearer, body).status, 400) << body;
}

TEST_F(GameServerTest, ADeviceKeepsItsAccountAndItsTokens)
{
    const Heard first = LogIn("device-1797961587-0001");
    const std::string token = first.Get("token"), refresh = first.Get("refresh_token");
    EXPECT_NE(first.body.find("\"created\":true"), std::string::npos);
    EXPECT_EQ(Claim(token, "usn").size(), 10u);
    EXPECT_EQ(Claim(token, "exp"), "1797961647");

    Start();
    const Heard second = LogIn("device-1797961587-0001");
    EXPECT_EQ(second.body.find("created"), std::string::npos);
    EXPECT_EQ(Claim(second.Get("token"), "uid"), Claim(token, "uid"));
    EXPECT_EQ(Rpc(token, "GET_CONFIG", "{}").status, 200) << "the keys are kept, too";

    now += 61;
    EXPECT_EQ(Rpc(token, "get_config", "{}").status, 401);
    const std::string renewal = "{\"token\":\"" + refresh + "\"}";
    const Heard renewed = Ask("POST", "/v2/account/session/refresh", "Basic a2V5Og==", renewal);
    EXPECT_EQ(Claim(renewed.Get("token"), "tid"), Claim(token, "tid"));
    EXPECT_EQ(Ask("GET", "/v2/rpc/get_config", "Bearer " + renewed.Get("token")).status, 200);
}

TEST_F(GameServerTest, LoggingOutTakesBackWhatIsSentOrAll)
{
    const std::string one = LogIn("device-1797961587-0001").Get("token");
    const std::string two = LogIn("device-1797961587-0001").Get("token");
    const std::string other = LogIn("device-1797961587-0002").Get("token");
    EXPECT_EQ(Ask("POST", "/v2/session/logout", "Bearer " + two, "{\"token\":\"" + one + "\"}").body, "{}");
    EXPECT_EQ(Rpc(one, "get_config", "{}").status, 401);
    EXPECT_EQ(Rpc(two, "get_config", "{}").status, 200);

    EXPECT_EQ(Ask("POST", "/v2/session/logout", "Bearer " + two, "{}").status, 200);
    EXPECT_EQ(Rpc(two, "get_config", "{}").status, 401);
    EXPECT_EQ(Rpc(LogIn("device-1797961587-0001").Get("token"), "get_config", "{}").status, 200)
        << "in the same second";
    EXPECT_EQ(Rpc(other, "get_config", "{}").status, 200);
}

TEST_F(GameServerTest, PlayersReadAndWriteTheirOwnDataOnly)
{
    const std::string mine = LogIn("device-1797961587-0001").Get("token");
    const std::string other = LogIn("device-1797961587-0002").Get("token");
    const auto read = [&](const std::string& token, const std::string& path, const std::string& user) {
        const Heard answer =
            Rpc(token, "UserPropertiesRead", "{\"Path\":\"" + path + "\",\"UserId\":\"" + user + "\"}");
        return Heard{200, answer.Get("payload"), {}}.Get("Value");
    };
    const std::string record = R"({"coins":5,"name":"Ä \"B\""})";
    const auto write = [&](const std::string& path, int readPermission) {
        return Rpc(mine, "UserPropertiesUpdate",
                   "{\"Path\":\"" + path + "\",\"Data\":" + Quoted(record) +
                       ",\"ReadPermission\":" + std::to_string(readPermission) + ",\"WritePermission\":1}");
    };
    ASSERT_EQ(write("user/PlayerData", 1).status, 200);
    ASSERT_EQ(write("user/Card", 2).status, 200);
    Start();
    EXPECT_EQ(read(mine, "user/PlayerData", ""), record);
    for (const char* const place : {"data", "data/players"})
        EXPECT_EQ(std::filesystem::status(folder / place).permissions(), std::filesystem::perms::owner_all) << place;
    EXPECT_EQ(read(mine, "user/Nothing", ""), "");
    EXPECT_EQ(read(other, "user/PlayerData", Claim(mine, "uid")), "") << "private";
    EXPECT_EQ(read(other, "user/Card", Claim(mine, "uid")), record) << "public";

    const auto before = Files();
    for (const std::string path : {"../accounts", "user/../x", "user/..", "/etc/passwd", "user//x", "user/a/b", "user",
                                   "user/.hidden", "us er/x", "user/x\\u0000y", ""})
    {
        EXPECT_EQ(write(path, 1).status, 400) << path;
        EXPECT_EQ(read(mine, path, ""), "(none)") << path;
    }
    for (const std::string& user : std::vector<std::string>{".", "..", "../players/" + Claim(mine, "uid")})
        EXPECT_EQ(read(mine, "user/PlayerData", user), "(none)") << user;
    EXPECT_EQ(Files(), before);
}

TEST_F(GameServerTest, SlowClientsHoldUpNeitherOthersNorTheEnd)
{
    std::vector<int> slow;
    for (int i = 0; i < 100; ++i)
        slow.push_back(Call("POST "));
    EXPECT_EQ(LogIn("device-1797961587-0001").status, 200);
    const auto end = std::async(std::launch::async, [this] { server.reset(); });
    EXPECT_EQ(end.wait_for(LongTime / 2), std::future_status::ready) << "it waits for what they may take";
    std::ranges::for_each(slow, ::close);
}

// Whoever can put words into a body must not put requests into the mouth of its sender.
TEST_F(GameServerTest, TheRestOfARefusedRequestIsNoOtherOne)
{
    const std::string hidden = "GET /healthcheck HTTP/1.1\r\nHost: x\r\n\r\n",
                      hiddenSize = std::to_string(hidden.size());
    const struct
    {
        const char* what;
        std::string head, body;
    } cases[] = {{"length and chunks", "POST /x HTTP/1.1\r\nContent-Length: 3\r\nTransfer-Encoding: chunked",
                  "0\r\n\r\n" + hidden},
                 {"two lengths", "POST /x HTTP/1.1\r\nContent-Length: 0\r\nContent-Length: " + hiddenSize, hidden},
                 {"no number", "POST /x HTTP/1.1\r\nContent-Length: +" + hiddenSize, hidden},
                 {"too large", "POST /x HTTP/1.1\r\nContent-Length: 300000", hidden},
                 {"a body where none belongs", "GET /healthcheck HTTP/1.1\r\nContent-Length: " + hiddenSize, hidden},
                 {"no request", "Howdy", hidden}};
    for (const auto& [what, head, body] : cases)
    {
        const int connection = Call(head + "\r\nHost: x\r\n\r\n" + body);
        std::string heard(65536, ' ');
        const ssize_t size = ::recv(connection, heard.data(), heard.size(), MSG_WAITALL); // until the server closes it
        heard.resize(static_cast<std::size_t>(std::max<ssize_t>(size, 0)));
        ::close(connection);
        EXPECT_TRUE(heard.starts_with("HTTP/1.1 400")) << what << ": " << heard;
        EXPECT_EQ(heard.find("HTTP/1.1", 1), std::string::npos) << what << ": " << heard;
    }
}

TEST_F(GameServerTest, HandsOutTheBalanceOnce)
{
    ExpectLog("The balance cannot be handed out");
    const std::string token = LogIn("device-1797961587-0001").Get("token");
    const auto ask = [&](const std::string& hash) {
        return Heard{
            200, Rpc(token, "get_config", "{\"type\":\"client\",\"hash\":\"" + hash + "\"}").Get("payload"), {}};
    };
    const auto body = [](const Answer& answer) {
        Problems problems;
        const auto document = JsonDocument::Parse(answer.body, problems);
        return std::string(document->GetRoot().Find("Body").Find("Body").GetText());
    };
    const Heard first = ask("");
    EXPECT_EQ(first.Get("ConfigId"), "Default");
    const std::string packed = Encoding::FromBase64(body(first)).value_or("");
    EXPECT_EQ(Encoding::Gunzip(packed), R"({"horses":{"Duchess":{"id":"Duchess","speed":2.5,"order":100000}}})");
    EXPECT_EQ(body(ask(first.Get("Hash"))), "") << "the client has it";

    std::ofstream(folder / "balance/horses.json") << "{ broken";
    EXPECT_EQ(Rpc(token, "get_config", "{}").status, 500);
}
