#include "engine/platform/Http.hpp"

#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"

#include <gtest/gtest.h>
#include <httplib.h>

#include <atomic>

namespace
{
struct HttpTest : testing::Test
{
    HttpTest() { http.Take(mainThread.worker); }
    ~HttpTest() override { http.Dispose(); }

    HttpAnswer Ask(HttpRequest request)
    {
        const auto asked = http.Send(std::move(request));
        return mainThread.Await(asked).Result();
    }

    MainThread mainThread;
    ByHand<Http> http;
};

// Runs a server on a thread of its own.
class Running
{
public:
    explicit Running(httplib::Server& server) : _server(server)
    {
        port = server.bind_to_any_port("127.0.0.1");
        _thread = std::thread([&server] { server.listen_after_bind(); });
        while (!server.is_running())
            std::this_thread::yield();
    }
    ~Running()
    {
        _server.stop();
        _thread.join();
    }
    std::string At(const std::string& scheme) const { return scheme + "://127.0.0.1:" + std::to_string(port); }

    int port;

private:
    httplib::Server& _server;
    std::thread _thread;
};

// Answers its only client with headers that never end, so many at a time.
class EndlessHeaders
{
public:
    explicit EndlessHeaders(std::size_t atOnce, std::chrono::milliseconds pause)
    {
        _socket = ::socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address = {};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        ::bind(_socket, reinterpret_cast<sockaddr*>(&address), size);
        ::listen(_socket, 1);
        ::getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        _thread = std::thread([this, atOnce, pause] {
            const int client = ::accept(_socket, nullptr, nullptr);
            const timeval patience{1, 0}; // with a client that no longer reads
            ::setsockopt(client, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
            std::string next = "HTTP/1.1 200 OK\r\n", some;
            for (std::size_t i = 0; i < atOnce; ++i)
                some += "a: b\r\n";
            for (ssize_t size = 0; (size = ::send(client, next.data(), next.size(), MSG_NOSIGNAL)) > 0; next = some)
            {
                sent += static_cast<std::size_t>(size);
                std::this_thread::sleep_for(pause);
            }
            ::close(client);
        });
    }
    ~EndlessHeaders()
    {
        _thread.join();
        ::close(_socket);
    }

    std::string url;
    std::atomic<std::size_t> sent = 0;

private:
    int _socket;
    std::thread _thread;
};

// A certificate that nobody vouches for.
struct OwnCertificate
{
    OwnCertificate() : key(EVP_RSA_gen(2048)), certificate(X509_new())
    {
        ASN1_INTEGER_set(X509_get_serialNumber(certificate), 1);
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_NAME* const name = X509_get_subject_name(certificate);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1,
                                   -1, 0);
        X509_set_issuer_name(certificate, name);
        X509_sign(certificate, key, EVP_sha256());
    }
    ~OwnCertificate()
    {
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
    EVP_PKEY* key;
    X509* certificate;
};
} // namespace

TEST_F(HttpTest, CarriesMethodHeadersAndBodyBothWays)
{
    httplib::Server server;
    const auto tell = [](const httplib::Request& request, httplib::Response& response) {
        response.status = 418;
        response.set_content(request.method + " " + request.target + " " + request.get_header_value("X-Key") + " " +
                                 request.body,
                             "text/plain");
    };
    server.Get(".*", tell);
    server.Post(".*", tell);
    server.Put(".*", tell);
    const Running running(server);
    for (const std::string method : {"GET", "POST", "PUT"})
    {
        const HttpAnswer answer =
            Ask({method, running.At("http") + "/a%20b?c=%2F", method == "GET" ? "" : "body", {{"X-Key", "k"}}});
        EXPECT_EQ(answer.status, 418);
        EXPECT_EQ(answer.body, method + " /a%20b?c=%2F k " + (method == "GET" ? "" : "body"));
    }
}

TEST_F(HttpTest, PlainHttpStaysOnThisMachine)
{
    for (const char* const url :
         {"http://example.invalid/", "http://127.0.0.1.example.invalid/", "http://127.0.0.1@example.invalid/",
          "http://localhost.example.invalid/", "ftp://127.0.0.1/", "127.0.0.1/", "", "http://127.0.0.1/ a\r\nX: y"})
    {
        const HttpAnswer answer = Ask({"GET", url});
        EXPECT_FALSE(answer.HasArrived());
        EXPECT_NE(answer.failure.find("not a secure address"), std::string::npos) << url << ": " << answer.failure;
    }
}

TEST_F(HttpTest, ACertificateThatNobodyVouchesForIsRefused)
{
    const OwnCertificate own;
    httplib::SSLServer server(own.certificate, own.key);
    bool hasHeard = false;
    server.Get(".*", [&](const httplib::Request&, httplib::Response&) { hasHeard = true; });
    const Running running(server);
    const HttpAnswer answer = Ask({"GET", running.At("https") + "/", "", {{"Authorization", "secret"}}});
    EXPECT_FALSE(answer.HasArrived());
    EXPECT_FALSE(hasHeard);
}

TEST_F(HttpTest, HeadersWithoutEndAreCutOff)
{
    EndlessHeaders drops(1, std::chrono::milliseconds(5));
    EXPECT_FALSE(Ask({"GET", drops.url, "", {}, 0.3}).HasArrived()) << "each drop comes in time, the whole never";
    EndlessHeaders flood(10000, std::chrono::milliseconds(0));
    EXPECT_FALSE(Ask({"GET", flood.url, "", {}, 3600}).HasArrived());
    EXPECT_LT(flood.sent, 100u << 20);
}

TEST_F(HttpTest, ServersThatAreSilentOrGoneAreAnswersToo)
{
    httplib::Server silent; // takes connections, but never looks at them
    const std::string url = "http://127.0.0.1:" + std::to_string(silent.bind_to_any_port("127.0.0.1"));
    EXPECT_FALSE(Ask({"GET", url, "", {}, 0.05}).HasArrived());
    for (const char* const nowhere : {"http://127.0.0.1:1/", "http://127.0.0.1:99999999999/", "http://127.0.0.1:x/"})
        EXPECT_NE(Ask({"GET", nowhere}).failure, "") << nowhere;

    // The end of the game does not wait for it either.
    const auto asked = http.Send({"GET", url, "", {}, 3600});
    http.Dispose();
    EXPECT_FALSE(mainThread.Await(asked).Result().HasArrived());
}
