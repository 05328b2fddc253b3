#include "engine/platform/Http.hpp"

#include "tests/support/MainThread.hpp"

#include <gtest/gtest.h>
#include <httplib.h>

namespace
{
struct HttpTest : testing::Test
{
    HttpTest() { http.Construct(mainThread.worker); }
    ~HttpTest() override { http.Dispose(); }

    HttpAnswer Ask(HttpRequest request)
    {
        const auto asked = http.Send(std::move(request));
        return mainThread.Await(asked).Result();
    }

    MainThread mainThread;
    Http http;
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
