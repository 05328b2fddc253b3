// The local game server and the client's services against it, as the game composes them, on a port of their own.
#pragma once

#include "engine/base/Scope.hpp"
#include "game/services/server/AuthenticationService.hpp"
#include "game/services/server/NakamaUserPropertiesService.hpp"
#include "server/GameServer.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/ReservedPort.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

// For whatever the machine's own clock limits: longer than a busy machine takes for anything.
constexpr std::chrono::seconds LongTime{600};

// Hears every request, and can answer in the server's place.
class OverheardHttp : public IHttp
{
public:
    Promise<HttpAnswer> Send(HttpRequest request) override
    {
        const std::string path = request.url.substr(request.url.find('/', 8));
        paths.push_back(path.substr(0, path.find('?')));
        lastBody = request.body;
        request.timeout = LongTime.count();
        if (answers.empty())
            return http.Send(std::move(request));
        const auto answer = Promise<HttpAnswer>::Resolved(answers.front());
        answers.pop_front();
        return answer;
    }
    std::size_t Count(std::string_view path) const { return static_cast<std::size_t>(std::ranges::count(paths, path)); }

    ByHand<Http> http;
    std::vector<std::string> paths;
    std::string lastBody;
    std::deque<HttpAnswer> answers;
};

class TestDevice : public IDevice
{
public:
    std::string GetUniqueId() const override { return "n/a"; }
    std::string GetSystemLanguage() const override { return "English"; }
    const Product& GetProduct() const override { return _product; }
    bool OpenLink(const std::string&) override { return false; }
    bool SetClipboard(const std::string&) override { return false; }

private:
    const Product _product{"Test", "1.2.3"};
};

struct ServerAndClient
{
    static constexpr const char* Login = "/v2/account/authenticate/device";
    static constexpr const char* Refresh = "/v2/account/session/refresh";

    ServerAndClient()
    {
        StartServer();
        StartClient();
    }
    ~ServerAndClient()
    {
        client.reset();
        http.http.Dispose();
    }

    void StartServer()
    {
        server.reset();
        GameServerSettings settings{port, folder / "server", balance, "key", {}};
        settings.sessions = {60, 3600, [this] {
                                 return serverTime.load();
                             }};
        settings.patience = {LongTime, LongTime};
        server = std::make_unique<GameServer>(std::move(settings));
    }

    // As after a restart of the game.
    void StartClient(const std::string& key = "key")
    {
        NakamaSettings settings;
        settings.SetUrl("http://" + key + "@127.0.0.1:" + std::to_string(port));
        StartClient(settings);
    }
    void StartClient(const NakamaSettings& settings)
    {
        client.reset();
        http.http.Take(mainThread.worker);
        client = std::make_unique<Scope>();
        client->BindExisting<Worker>(mainThread.worker);
        client->BindExisting<Clocks>(mainThread.clocks);
        client->BindExisting<DelayedCalls>(mainThread.calls);
        client->BindExisting<IHttp>(http);
        client->BindExisting<IDevice>(device);
        client->Make<Preferences>(folder / "preferences.json");
        client->Make<Secrets>(folder / "secrets.json");
        client->Make<NakamaClient>(settings);
        client->Bind<PersistentDeviceInfo>();
        client->Bind<DeviceIdAuthentication>();
        client->Bind<NakamaAuthenticationService>();
        client->Bind<NakamaUserPropertiesService>();
        client->Compose();
        http.paths.clear();
    }

    template <class T>
    T& Get()
    {
        return client->Get<T>();
    }
    // Lets time pass until it is settled, and throws what it was rejected with.
    template <class T>
    auto Await(const Promise<T>& promise)
    {
        return mainThread.Await(promise).Result();
    }

    TemporaryFolder folder;
    std::filesystem::path balance = std::filesystem::path(SOURCE_FOLDER) / "content/config";
    std::atomic<std::int64_t> serverTime = 1797961587; // years before the client's clock: devices are set wrong
    const ReservedPort reserved;
    const int port = reserved.Get();
    std::unique_ptr<GameServer> server;
    TestDevice device;
    MainThread mainThread;
    OverheardHttp http;
    std::unique_ptr<Scope> client;
};
