#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>
#include <functional>
#include <string>
#include <thread>

// Answers requests one after the other with what `answer` makes of them; nothing for an empty answer.
class TinyServer {
public:
    explicit TinyServer(std::function<std::string(const std::string& request)> answer)
        : answer(std::move(answer)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), length);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &length);
        port = ntohs(address.sin_port);
        listen(listener, 8);
        thread = std::thread([this] { Serve(); });
    }
    ~TinyServer() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
    }
    std::string Address(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(port) + path;
    }

private:
    void Serve() {
        while (true) {
            int client = accept(listener, nullptr, nullptr);
            if (client < 0) return;
            std::string request(65536, '\0');
            request.resize(
                static_cast<size_t>(std::max<ssize_t>(0, recv(client, request.data(), request.size(), 0))));
            std::string reply = answer(request);
            if (reply.empty()) recv(client, request.data(), 1, 0);   // until the other side gives up
            send(client, reply.data(), reply.size(), MSG_NOSIGNAL);
            close(client);
        }
    }

    std::function<std::string(const std::string&)> answer;
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    int port = 0;
    std::thread thread;
};

inline std::string Ok(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
           "\r\n\r\n" + body;
}
