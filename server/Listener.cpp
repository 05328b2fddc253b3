#include "server/Listener.hpp"

#include <httplib.h>

namespace
{
// The limit is for what travels; packed bodies may be larger inside, within reason.
constexpr std::size_t LargestBody = 262144;
constexpr std::size_t LargestUnpacked = 16 * LargestBody;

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
    httplib::Server http;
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
    _library->http.stop();
    _thread.join();
}

int Listener::Bind(int port)
{
    httplib::Server& http = _library->http;
    http.set_payload_max_length(LargestBody);
    http.set_keep_alive_timeout(1); // idle connections hold up the end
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
