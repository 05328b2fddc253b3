// A port for a server that starts later, or ends and starts again: the system gives it to nobody else meanwhile.
#pragma once

#include <arpa/inet.h>
#include <cerrno>
#include <sys/socket.h>
#include <system_error>
#include <unistd.h>

class ReservedPort
{
public:
    ReservedPort() : _socket(::socket(AF_INET, SOCK_STREAM, 0))
    {
        const int yes = 1;
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        auto* const any = reinterpret_cast<sockaddr*>(&address);
        if (::setsockopt(_socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes) != 0 || ::bind(_socket, any, size) != 0 ||
            ::getsockname(_socket, any, &size) != 0)
            throw std::system_error(errno, std::generic_category(), "no port for the test's server");
        _port = ntohs(address.sin_port);
    }
    ~ReservedPort() { ::close(_socket); }
    ReservedPort(const ReservedPort&) = delete;
    ReservedPort& operator=(const ReservedPort&) = delete;

    int Get() const { return _port; }

private:
    int _socket;
    int _port = 0;
};
