#include "server/Listener.hpp"

#include <chrono>
#include <httplib.h>
#include <poll.h>

namespace
{
// The limit is for what travels; packed bodies may be larger inside, within reason.
constexpr std::size_t LargestBody = 262144;
constexpr std::size_t LargestUnpacked = 16 * LargestBody;
// Of one request, with its headers.
constexpr std::size_t LargestRequest = 2 * LargestBody;
constexpr auto LongestRequest = std::chrono::seconds(5);
constexpr auto LongestPause = std::chrono::seconds(1); // between two requests of a client
constexpr std::size_t MostClients = 64;                // at one time; others wait

// What one client sends and is sent. Each request has its time as a whole, so that nobody holds a thread by sending it
// in drops, and all end with the server.
class Connection : public httplib::Stream
{
public:
    Connection(int socket, const std::atomic<bool>& isEnding) : _socket(socket), _isEnding(isEnding) {}

    // False if the client asks for nothing more.
    bool BeginRequest()
    {
        _latest = Clock::now() + LongestPause;
        if (_from == _to && !Wait(POLLIN))
            return false;
        _latest = Clock::now() + LongestRequest;
        _received = 0;
        return true;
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
        return Wait(POLLOUT) ? ::send(_socket, from, size, MSG_NOSIGNAL | MSG_DONTWAIT) : -1;
    }
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return _socket; }

private:
    using Clock = std::chrono::steady_clock;

    bool Wait(short event) const
    {
        constexpr int MillisecondsBetweenLooks = 20;
        while (!_isEnding && Clock::now() < _latest)
        {
            pollfd waiting{_socket, event, 0};
            if (::poll(&waiting, 1, MillisecondsBetweenLooks) > 0)
                return true;
        }
        return false;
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
    const std::atomic<bool>& _isEnding;
    Clock::time_point _latest;
    std::size_t _received = 0;
    char _buffer[4096];
    std::size_t _from = 0, _to = 0; // what was received and not read yet
};

class PatientServer : public httplib::Server
{
public:
    std::atomic<bool> isEnding = false;

private:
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
        Connection connection(socket, isEnding);
        bool isClosed = false;
        while (!isClosed && connection.BeginRequest())
            if (!Process(*this, connection, isClosed))
                break;
        ::shutdown(socket, SHUT_RDWR);
        ::close(socket);
        return true;
    }
};

Call ReadBody(const httplib::Request& request, const httplib::ContentReader& reader)
{
    Call call;
    if (!request.has_header("Content-Length") && !request.has_header("Transfer-Encoding"))
        return call;
    const std::size_t most = request.has_header("Content-Encoding") ? LargestUnpacked : LargestBody;
    call.isTooLarge = std::strtoull(request.get_header_value("Content-Length").c_str(), nullptr, 10) > LargestBody;
    const bool isWhole = reader([&](const char* data, std::size_t size) {
        call.isTooLarge = call.isTooLarge || call.body.size() + size > most;
        if (!call.isTooLarge)
            call.body.append(data, size);
        return !call.isTooLarge;
    });
    if (!isWhole && !call.isTooLarge)
        call.body = "(damaged)"; // which is no JSON
    return call;
}
} // namespace

struct Listener::Library
{
    PatientServer http;
};

Listener::Listener(int port, Respond respond)
    : _library(std::make_unique<Library>()), _respond(std::move(respond)), _port(Bind(port))
{
    const auto answer = [this](const httplib::Request& request, httplib::Response& response, Call call = {}) {
        call.method = request.method;
        call.path = request.path;
        call.authorization = request.get_header_value("Authorization");
        call.options.insert(request.params.begin(), request.params.end());
        const Answer answer = _respond(call);
        response.status = answer.status;
        response.set_content(answer.body, "application/json");
        if (!answer.challenge.empty())
            response.set_header("WWW-Authenticate", answer.challenge);
    };
    const auto withBody = [answer](const httplib::Request& request, httplib::Response& response,
                                   const httplib::ContentReader& reader) {
        answer(request, response, ReadBody(request, reader));
    };
    httplib::Server& http = _library->http;
    http.Post(".*", withBody).Put(".*", withBody).Patch(".*", withBody).Delete(".*", withBody);
    http.Get(".*", answer).Options(".*", answer);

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
        return new httplib::ThreadPool(MostClients);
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
