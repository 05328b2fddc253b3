// The server's ear: takes requests on the machine's own loopback address and carries back what it is told to answer.
#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <thread>

struct Call
{
    std::string method;
    std::string path;
    std::string authorization;
    std::map<std::string, std::string> options; // after the question mark
    std::string body;
    std::string fault; // of how it was sent: then it is refused, whatever it asks for
};

struct Answer
{
    int status = 200;
    std::string body;      // JSON
    std::string challenge; // of an answer to someone who must log in first
};

// How long a client may take before it is left alone. A test on a busy machine gives it more.
struct Patience
{
    std::chrono::seconds request{5}; // to send all of one
    std::chrono::seconds pause{1};   // between two of them
};

class Listener
{
public:
    using Respond = std::function<Answer(const Call&)>;

    // Answers from here on, on threads of its own, until it is destroyed. Port 0 is any free one; throws if the port is
    // taken.
    Listener(int port, const Patience& patience, Respond respond);
    ~Listener();

    int GetPort() const { return _port; }

private:
    struct Library;
    int Bind(int port);

    const std::unique_ptr<Library> _library;
    const Respond _respond;
    const int _port;
    std::thread _thread;
};
