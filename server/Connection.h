// One client of the server behind sockets. It has to send its request within a time, and then to take the answer within
// as long again: a few that trickle would keep all others out.
#pragma once

#include <httplib.h>
#include <poll.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <string>
#include <utility>

class Connection : public httplib::Stream {
public:
    using Time = std::chrono::steady_clock;

    Connection(socket_t socket, Time::duration patience) : _socket(socket), _patience(patience) {}
    ~Connection() override {
        shutdown(_socket, SHUT_RDWR);
        close(_socket);
    }

    bool is_readable() const override { return _next < _filled || Ready(POLLIN); }
    bool is_writable() const override { return Ready(POLLOUT); }

    ssize_t read(char* to, size_t size) override {
        if (_next == _filled) {  // heads are asked for by the byte
            const ssize_t count = Ready(POLLIN) ? recv(_socket, _buffer.data(), _buffer.size(), 0) : -1;
            if (count <= 0) return count;
            _next = 0, _filled = size_t(count);
        }
        const size_t taken = std::min(size, _filled - _next);
        std::copy_n(_buffer.data() + _next, taken, to);
        _next += taken;
        return ssize_t(taken);
    }

    ssize_t write(const char* from, size_t size) override {
        if (!std::exchange(_answering, true)) _end = Time::now() + _patience;
        for (size_t sent = 0; sent < size;) {
            const ssize_t count =
                Ready(POLLOUT) ? send(_socket, from + sent, size - sent, MSG_DONTWAIT | MSG_NOSIGNAL) : -1;
            if (count < 0) return -1;
            sent += size_t(count);
        }
        return ssize_t(size);
    }

    // Nobody asks where a client sits: all are on this device.
    void get_remote_ip_and_port(std::string&, int&) const override {}
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return _socket; }

private:
    bool Ready(short event) const {
        const auto left = std::chrono::ceil<std::chrono::milliseconds>(_end - Time::now());
        pollfd waiting = {_socket, event, 0};
        return left.count() > 0 && poll(&waiting, 1, int(left.count())) > 0;
    }

    socket_t _socket;
    Time::duration _patience;
    Time::time_point _end = Time::now() + _patience;
    bool _answering = false;
    std::array<char, 4096> _buffer;
    size_t _next = 0, _filled = 0;  // what has come and was not asked for yet
};
