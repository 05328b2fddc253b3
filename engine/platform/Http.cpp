#include "engine/platform/Http.hpp"

#include "engine/base/Hold.hpp"
#include "engine/base/Worker.hpp"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <httplib.h>
#include <netinet/tcp.h>
#include <set>
#include <thread>

namespace
{
constexpr std::size_t LargestAnswer = 64 << 20;
constexpr std::uint64_t LargestHead = 1 << 20; // of an answer: its headers

// What has arrived on a connection. How much the library's tcp_info has of what the system tells differs from version
// to version; in the system's own, this stands at the same place for good.
std::uint64_t CountReceived(int socket)
{
    constexpr std::size_t Place = 128; // in bytes
    std::uint64_t told[Place / sizeof(std::uint64_t) + 1] = {};
    socklen_t size = sizeof told;
    ::getsockopt(socket, IPPROTO_TCP, TCP_INFO, told, &size);
    return told[Place / sizeof(std::uint64_t)];
}

// Ends an exchange whose answer comes too late, or begins with headers without end. The library limits only each single
// wait, and calls us back only once the headers are complete.
class Watch
{
public:
    Watch(httplib::Client& client, std::chrono::steady_clock::time_point latest)
        : _thread([this, &client, latest](const std::stop_token& isOver) {
              while (!isOver.stop_requested())
              {
                  if (std::chrono::steady_clock::now() >= latest || (!hasHead && CountReceived(socket) > LargestHead))
                      client.stop();
                  std::unique_lock lock(_mutex);
                  _ended.wait_for(lock, isOver, std::chrono::milliseconds(10), [] { return false; });
              }
          })
    {}

    std::atomic<bool> hasHead = false;
    std::atomic<int> socket = -1;

private:
    std::mutex _mutex;
    std::condition_variable_any _ended;
    std::jthread _thread;
};

struct Address
{
    std::string server; // "https://example.com:8443"
    std::string path;
    bool isAllowed = false;
};

bool IsLoopback(std::string_view host)
{
    return host == "localhost" || host == "[::1]" ||
           (host.starts_with("127.") && host.find_first_not_of("0123456789.") == std::string_view::npos);
}

Address Split(const std::string& url)
{
    const auto start = url.find("://");
    if (start == std::string::npos)
        return {};
    const auto end = std::min(url.find_first_of("/?#", start + 3), url.size());
    const std::string authority = url.substr(start + 3, end - start - 3);
    const auto port = authority.find(':', authority.starts_with('[') ? authority.find(']') : 0);

    const std::string_view scheme = std::string_view(url).substr(0, start);
    const bool isPlain = std::ranges::all_of(url, [](unsigned char letter) { return letter > ' ' && letter < 127; });
    Address address{url.substr(0, end), url.substr(end)};
    if (!address.path.starts_with('/'))
        address.path.insert(0, "/");
    address.isAllowed = isPlain && (scheme == "https" || (scheme == "http" && IsLoopback(authority.substr(0, port))));
    return address;
}
} // namespace

struct Http::Exchanges
{
    std::mutex mutex;
    std::condition_variable hasEnded;
    std::set<httplib::Client*> running;
    bool isStopping = false;

    bool Begin(httplib::Client& client)
    {
        const std::lock_guard lock(mutex);
        if (!isStopping)
            running.insert(&client);
        return !isStopping;
    }
    void End(httplib::Client& client)
    {
        const std::lock_guard lock(mutex);
        running.erase(&client);
        hasEnded.notify_all();
    }
    void StopAll()
    {
        std::unique_lock lock(mutex);
        isStopping = true;
        while (!running.empty())
        {
            for (httplib::Client* client : running)
                client->stop();
            // One that had not begun to send when it was told to stop has to be told again.
            hasEnded.wait_for(lock, std::chrono::milliseconds(10));
        }
    }

    HttpAnswer Exchange(const HttpRequest& request, const Address& address)
    {
        httplib::Client client(address.server);
        const auto timeout = std::chrono::duration<double>(request.timeout);
        client.set_connection_timeout(timeout);
        client.set_read_timeout(timeout);
        client.set_write_timeout(timeout);
        client.set_url_encode(false);

        HttpAnswer answer;
        httplib::Request wire;
        wire.method = request.method;
        wire.path = address.path;
        wire.body = request.body;
        wire.headers.insert(request.headers.begin(), request.headers.end());
        wire.content_receiver = [&](const char* data, std::size_t size, std::uint64_t, std::uint64_t) {
            answer.body.append(data, size);
            return answer.body.size() <= LargestAnswer;
        };
        if (!Begin(client))
            return {0, {}, "the game is ending"};
        const Hold running([&] { End(client); });
        Watch watch(client, std::chrono::steady_clock::now() +
                                std::chrono::duration_cast<std::chrono::steady_clock::duration>(timeout));
        client.set_socket_options([&watch](int socket) { watch.socket = socket; });
        wire.response_handler = [&watch](const httplib::Response&) {
            watch.hasHead = true;
            return true;
        };
        const httplib::Result result = client.send(wire);
        if (!result)
            return {0, {}, "no answer from " + address.server + " (" + httplib::to_string(result.error()) + ")"};
        answer.status = result->status;
        return answer;
    }
};

void Http::Dispose()
{
    if (_exchanges)
        _exchanges->StopAll();
}

Promise<HttpAnswer> Http::Send(HttpRequest request)
{
    const Address address = Split(request.url);
    if (!address.isAllowed)
        return Promise<HttpAnswer>::Resolved({0, {}, "not a secure address: " + request.url});
    if (!_exchanges)
        _exchanges = std::make_shared<Exchanges>();
    return _worker->Run(*this, [exchanges = _exchanges, request = std::move(request), address]() -> HttpAnswer {
        try
        {
            return exchanges->Exchange(request, address);
        }
        catch (const std::exception& error) // such as a port that is no number
        {
            return {0, {}, error.what()};
        }
    });
}
