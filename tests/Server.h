/*
 * Answers HTTP requests on a loopback port, from a thread of its own. The constructor binds and
 * listens before that thread starts, so a test can connect as soon as the object exists. The
 * answer function runs on the server's thread, so data that it shares with the test needs a lock
 * or an atomic.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <functional>
#include <string>
#include <thread>

// A web server on this machine. It answers one request after the other with what the function says: everything
// behind "HTTP/1.1 ".
class Server {
public:
    explicit Server(std::function<std::string(const std::string& request)> answer) : answer_(std::move(answer)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        auto* plain = reinterpret_cast<sockaddr*>(&address);
        // The port is still 0 here, which lets the system pick a free one; getsockname() then
        // writes the choice into address.
        if (bind(listener_, plain, length) || listen(listener_, 64) || getsockname(listener_, plain, &length))
            std::abort();
        port = ntohs(address.sin_port);
        thread_ = std::thread([this] { serve(); });
    }
    ~Server() {
        // Wakes the thread from accept(), which then fails and ends the loop. Closing comes after
        // the join, so that the thread never uses a closed descriptor.
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
    }
    std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

    static std::string page(const std::string& body, const std::string& status = "200 OK") {
        return status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    int port = 0;

private:
    void serve() {
        for (int peer; (peer = accept(listener_, nullptr, nullptr)) >= 0; close(peer)) {
            const std::string answer = "HTTP/1.1 " + answer_(readRequest(peer));
            for (std::size_t sent = 0; sent < answer.size();) {
                // send() may take only a part, hence the loop. Without the flag, a peer that has
                // hung up would end the whole test program with a signal.
                const ssize_t count = send(peer, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
                if (count <= 0) break;
                sent += static_cast<std::size_t>(count);
            }
        }
    }

    static std::string readRequest(int peer) {
        std::string request;
        char block[4096];
        while (true) {
            const auto head = request.find("\r\n\r\n");
            const auto length = request.find("Content-Length: ");
            const auto body = length == request.npos ? 0 : std::stoul(request.substr(length + 16));
            // Complete with the blank line and the body behind it: a head that ends at 50 and a
            // length of 10 need 64 bytes.
            if (head != request.npos && request.size() >= head + 4 + body) return request;
            const ssize_t count = recv(peer, block, sizeof block, 0);
            if (count <= 0) return request;
            request.append(block, static_cast<std::size_t>(count));
        }
    }

    std::function<std::string(const std::string&)> answer_;
    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread_;
};
