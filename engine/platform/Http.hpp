// Requests to servers, off the main thread.
//
//     auto asked = http.Send({"GET", "https://example.com/news"});
//     const HttpAnswer answer = co_await asked;
//     if (!answer.HasArrived()) … answer.failure says why …
//
// A promise of an answer always resolves: no connection, a late server and a refused certificate are answers too.
// Addresses are https, with the server's certificate checked; plain http is for this machine's own loopback only.
// Redirections are not followed.
#pragma once

#include "engine/base/Promise.hpp"

#include <string>
#include <utility>
#include <vector>

class Worker;

struct HttpRequest
{
    std::string method; // "GET", "POST" or "PUT"
    std::string url;
    std::string body = {};
    std::vector<std::pair<std::string, std::string>> headers = {};
    double timeout = 15; // seconds for the whole exchange, on the machine's clock
};

struct HttpAnswer
{
    int status = 0; // 0 if no answer arrived
    std::string body = {};
    std::string failure = {};

    bool HasArrived() const { return status != 0; }
    bool IsSuccess() const { return status >= 200 && status < 300; }
};

class IHttp
{
public:
    virtual ~IHttp() = default;
    virtual Promise<HttpAnswer> Send(HttpRequest request) = 0;
};

class Http : public IHttp, public Owner
{
public:
    // Breaks off what is still under way, so that a silent server does not hold up the end of the game.
    void Dispose();

    Promise<HttpAnswer> Send(HttpRequest request) override;

private:
    // What the threads share. It lives as long as the last of them needs it.
    struct Exchanges;

    Needed<Worker> _worker;
    std::shared_ptr<Exchanges> _exchanges;
};
