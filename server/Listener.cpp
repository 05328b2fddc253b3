#include "server/Listener.hpp"

#include <atomic>
#include <chrono>
#include <cstring>
#include <httplib.h>
#include <mutex>
#include <poll.h>
#include <set>

namespace
{
// The limit is for what travels; packed bodies may be larger inside, within reason.
constexpr std::size_t LargestBody = 262144;
constexpr std::size_t LargestUnpacked = 16 * LargestBody;
// Of one request, with its headers.
constexpr std::size_t LargestRequest = 2 * LargestBody;
constexpr std::size_t MostClients = 64; // at one time; more, and the idlest has to go
constexpr std::size_t SpareThreads = 8; // for who comes until it has gone

// What one client sends and is sent. Each request has its time as a whole, so that nobody holds a thread by sending it
// in drops, and all end with the server.
class Connection : public httplib::Stream
{
public:
    using Clock = std::chrono::steady_clock;

    Connection(int socket, const Patience& patience, const std::atomic<bool>& isEnding)
        : _socket(socket), _patience(patience), _isEnding(isEnding)
    {}

    // Since when nothing has come from it that it should send. The latest time there is while it need not.
    Clock::time_point GetIdleSince() const { return _idleSince; }
    // From another thread: others want to be heard.
    void TurnAway()
    {
        _isTurnedAway = true;
        _idleSince = Clock::time_point::max();
    }

    // False if the client asks for nothing more. After a refusal nobody knows where the next request begins.
    bool BeginRequest()
    {
        if (_isRefused)
            return false;
        _latest = Clock::now() + _patience.pause;
        if (_from == _to && !Wait(POLLIN))
            return false;
        _latest = Clock::now() + _patience.request;
        _received = 0;
        return true;
    }
    // What a refused client still sends is taken, within reason: else the system takes back the answer unread.
    void End()
    {
        ::shutdown(_socket, SHUT_WR);
        _latest = Clock::now() + _patience.pause;
        while (_isRefused && Receive())
            continue;
    }

    bool is_readable() const override { return _from < _to || Wait(POLLIN); }
    bool is_writable() const override { return Wait(POLLOUT); }
    ssize_t read(char* to, std::size_t size) override
    {
        if (_from == _to && !Receive())
            return -1;
        size = std::min(size, _to - _from);
        std::memcpy(to, _buffer + _from, size);
        _from += size;
        return static_cast<ssize_t>(size);
    }
    ssize_t write(const char* from, std::size_t size) override
    {
        _isRefused = _isRefused || std::string_view(from, size).starts_with("HTTP/1.1 4");
        return Wait(POLLOUT) ? ::send(_socket, from, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return _socket; }

private:
    bool Wait(short event) const
    {
        constexpr int MillisecondsBetweenLooks = 20;
        _idleSince = event == POLLIN ? Clock::now() : Clock::time_point::max();
        bool isReady = false;
        while (!isReady && !_isEnding && !_isTurnedAway && Clock::now() < _latest)
        {
            pollfd waiting{_socket, event, 0};
            isReady = ::poll(&waiting, 1, MillisecondsBetweenLooks) > 0;
        }
        _idleSince = Clock::time_point::max();
        return isReady;
    }
    bool Receive()
    {
        const ssize_t size =
            _received < LargestRequest && Wait(POLLIN) ? ::recv(_socket, _buffer, sizeof _buffer, 0) : 0;
        if (size <= 0)
            return false;
        _received += static_cast<std::size_t>(size);
        _from = 0;
        _to = static_cast<std::size_t>(size);
        return true;
    }

    const int _socket;
    const Patience& _patience;
    const std::atomic<bool>& _isEnding;
    std::atomic<bool> _isTurnedAway = false;
    mutable std::atomic<Clock::time_point> _idleSince = Clock::time_point::max();
    bool _isRefused = false;
    Clock::time_point _latest;
    std::size_t _received = 0;
    char _buffer[4096];
    std::size_t _from = 0, _to = 0; // what was received and not read yet
};

class PatientServer : public httplib::Server
{
public:
    explicit PatientServer(const Patience& patience) : _patience(patience) {}

    std::atomic<bool> isEnding = false;

private:
    // Who comes when all places are taken gets that of whoever has been silent the longest.
    class Presence
    {
    public:
        Presence(PatientServer& server, Connection& connection) : _server(server), _connection(connection)
        {
            const std::lock_guard lock(_server._mutex);
            auto& others = _server._connections;
            const auto idlest = std::ranges::min_element(others, {}, &Connection::GetIdleSince);
            if (others.size() >= MostClients && (*idlest)->GetIdleSince() != Connection::Clock::time_point::max())
                (*idlest)->TurnAway();
            others.insert(&_connection);
        }
        ~Presence()
        {
            const std::lock_guard lock(_server._mutex);
            _server._connections.erase(&_connection);
        }

    private:
        PatientServer& _server;
        Connection& _connection;
    };
    const Patience _patience;
    std::mutex _mutex;
    std::set<Connection*> _connections;

    // Newer versions of the library also want to know who talks to whom.
    template <class Server>
    static bool Process(Server& server, Connection& connection, bool& isClosed)
    {
        if constexpr (requires { server.process_request(connection, true, isClosed, nullptr); })
            return server.process_request(connection, server.isEnding, isClosed, nullptr);
        else
            return server.process_request(connection, "127.0.0.1", 0, "127.0.0.1", 0, server.isEnding, isClosed,
                                          nullptr);
    }
    bool process_and_close_socket(socket_t socket) override
    {
        Connection connection(socket, _patience, isEnding);
        const Presence presence(*this, connection);
        bool isClosed = false;
        while (!isClosed && connection.BeginRequest())
            if (!Process(*this, connection, isClosed))
                break;
        connection.End();
        ::close(socket);
        return true;
    }
};

// How long a body is has to be said in one way only: else its rest could pass for another request.
bool IsLengthClear(const httplib::Request& request, bool mayHaveBody)
{
    const std::size_t lengths = request.get_header_value_count("Content-Length");
    const std::size_t chunks = request.get_header_value_count("Transfer-Encoding");
    const std::string length = request.get_header_value("Content-Length");
    if (!mayHaveBody)
        return chunks == 0 && (lengths == 0 || (lengths == 1 && length == "0"));
    return lengths + chunks <= 1 && length.find_first_not_of("0123456789") == std::string::npos &&
           (chunks == 0 || request.get_header_value("Transfer-Encoding") == "chunked");
}

Call ReadBody(const httplib::Request& request, const httplib::ContentReader& reader)
{
    constexpr const char* TooLarge = "http: request body too large";
    Call call;
    if (!IsLengthClear(request, true))
        call.fault = "http: it is not clear where the request ends";
    else if (std::strtoull(request.get_header_value("Content-Length").c_str(), nullptr, 10) > LargestBody)
        call.fault = TooLarge;
    if (!call.fault.empty() || (!request.has_header("Content-Length") && !request.has_header("Transfer-Encoding")))
        return call;
    const std::size_t most = request.has_header("Content-Encoding") ? LargestUnpacked : LargestBody;
    const bool isWhole = reader([&](const char* data, std::size_t size) {
        if (call.body.size() + size > most)
            call.fault = TooLarge;
        else
            call.body.append(data, size);
        return call.fault.empty();
    });
    if (!isWhole && call.fault.empty())
        call.fault = "http: request body damaged";
    return call;
}
} // namespace

struct Listener::Library
{
    explicit Library(const Patience& patience) : http(patience) {}
    PatientServer http;
};

Listener::Listener(int port, const Patience& patience, Respond respond)
    : _library(std::make_unique<Library>(patience)), _respond(std::move(respond)), _port(Bind(port))
{
    const auto answer = [this](const httplib::Request& request, httplib::Response& response, Call call) {
        call.method = request.method;
        call.path = request.path;
        call.authorization = request.get_header_value("Authorization");
        call.options.insert(request.params.begin(), request.params.end());
        const Answer answer = _respond(call);
        response.status = answer.status;
        response.set_content(answer.body, "application/json");
        if (!answer.challenge.empty())
            response.set_header("WWW-Authenticate", answer.challenge);
        if (answer.status >= 400)
            response.set_header("Connection", "close");
    };
    const auto withoutBody = [answer](const httplib::Request& request, httplib::Response& response) {
        Call call;
        if (!IsLengthClear(request, false))
            call.fault = "http: this request has no body";
        answer(request, response, std::move(call));
    };
    const auto withBody = [answer](const httplib::Request& request, httplib::Response& response,
                                   const httplib::ContentReader& reader) {
        answer(request, response, ReadBody(request, reader));
    };
    httplib::Server& http = _library->http;
    http.Post(".*", withBody).Put(".*", withBody).Patch(".*", withBody).Delete(".*", withBody);
    http.Get(".*", withoutBody).Options(".*", withoutBody);

    _thread = std::thread([&http] { http.listen_after_bind(); });
    while (!http.is_running())
        std::this_thread::yield();
}

Listener::~Listener()
{
    _library->http.isEnding = true;
    _library->http.stop();
    _thread.join();
}

int Listener::Bind(int port)
{
    httplib::Server& http = _library->http;
    http.set_payload_max_length(LargestBody);
    http.new_task_queue = [] {
        return new httplib::ThreadPool(MostClients + SpareThreads);
    };
    // By default two servers could share a port, and clients would reach either.
    http.set_socket_options([](int socket) {
        const int yes = 1;
        ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    constexpr const char* Loopback = "127.0.0.1";
    if (port == 0)
        port = http.bind_to_any_port(Loopback);
    else if (!http.bind_to_port(Loopback, port))
        throw std::runtime_error("Port " + std::to_string(port) + " is taken. Choose another, or 0 for any.");
    if (port < 0)
        throw std::runtime_error("No port is free.");
    return port;
}
