#include "engine/net/HttpClient.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/frame/MainThreadQueue.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

using namespace engine;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace {

// Answers one request after the other, by its path; whatever else is asked for comes back word by word.
class Server {
public:
    Server() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t length = sizeof address;
        auto* plain = reinterpret_cast<sockaddr*>(&address);
        if (bind(listener_, plain, length) || listen(listener_, 64) || getsockname(listener_, plain, &length))
            std::abort();
        port = ntohs(address.sin_port);
        thread_ = std::thread([this] { serve(); });
    }
    ~Server() {
        shutdown(listener_, SHUT_RDWR);
        thread_.join();
        close(listener_);
    }
    std::string url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

    int port = 0;

private:
    void serve() {
        for (int peer; (peer = accept(listener_, nullptr, nullptr)) >= 0; close(peer)) {
            const std::string request = readRequest(peer);
            const std::string answer = "HTTP/1.1 " + answerTo(request);
            for (std::size_t sent = 0; sent < answer.size();) {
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
            if (head != request.npos && request.size() >= head + 4 + body) return request;
            const ssize_t count = recv(peer, block, sizeof block, 0);
            if (count <= 0) return request;
            request.append(block, static_cast<std::size_t>(count));
        }
    }

    static std::string withBody(const std::string& status, const std::string& body) {
        return status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    }

    static std::string answerTo(const std::string& request) {
        const auto asks = [&](const char* path) { return request.find(path) != request.npos; };
        if (asks("/missing")) return withBody("404 Not Found", "nothing here");
        if (asks("/moved")) return "302 Found\r\nConnection: close\r\nLocation: /new?from=moved\r\n\r\n";
        if (asks("/trap")) return "302 Found\r\nConnection: close\r\nLocation: file:///etc/hostname\r\n\r\n";
        if (asks("/cut")) return "200 OK\r\nConnection: close\r\nContent-Length: 100\r\n\r\nhalf";
        if (asks("/flood")) return withBody("200 OK", std::string(17 << 20, 'x'));
        return withBody("200 OK", request);
    }

    int listener_ = socket(AF_INET, SOCK_STREAM, 0);
    std::thread thread_;
};

class HttpClientTest : public testing::Test {
protected:
    ~HttpClientTest() override { AutoreleasePool::drain(); }

    HttpRequest* ask(const std::string& url, HttpRequest::Type type = HttpRequest::Type::Get, std::string body = "") {
        HttpRequest* request = HttpRequest::create();
        request->setUrl(url);
        request->setRequestType(type);
        request->setRequestData(std::move(body));
        request->setResponseCallback([this](HttpClient* from, HttpResponse* response) {
            EXPECT_EQ(from, client.get());
            answers.emplace_back(response);
        });
        client->send(request);
        return request;
    }

    // The answers come over a real connection, so this waits for them.
    HttpResponse& answer() {
        const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (answers.empty() && std::chrono::steady_clock::now() < deadline) {
            MainThreadQueue::run();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (answers.empty()) throw std::runtime_error("no answer");
        last = answers.front();
        answers.erase(answers.begin());
        return *last;
    }

    Server server;
    std::unique_ptr<HttpClient> client = std::make_unique<HttpClient>();
    std::vector<RefPtr<HttpResponse>> answers;
    RefPtr<HttpResponse> last;
};

}  // namespace

TEST_F(HttpClientTest, SendsEveryKindOfRequest) {
    using Type = HttpRequest::Type;
    const std::string binary("\0&=ä\n", 6);
    struct Case {
        Type type;
        std::string body;
        const char* firstLine;
    };
    for (const auto& [type, body, firstLine] : {Case{Type::Get, "", "GET /a?b=c HTTP"},
                                                {Type::Post, binary, "POST /a?b=c HTTP"},
                                                {Type::Post, "", "POST "},
                                                {Type::Put, "new", "PUT /a?b=c HTTP"},
                                                {Type::Delete, "", "DELETE /a?b=c HTTP"}}) {
        HttpRequest* request = ask(server.url("/a?b=c"), type, body);
        HttpResponse& response = answer();
        EXPECT_EQ(response.getHttpRequest(), request);
        EXPECT_TRUE(response.isSucceed()) << response.getErrorBuffer();
        EXPECT_EQ(response.getResponseCode(), 200);
        EXPECT_THAT(response.getResponseData(), testing::StartsWith(firstLine));
        EXPECT_THAT(response.getResponseData(), testing::EndsWith("\r\n\r\n" + body));
    }
    HttpRequest* request = HttpRequest::create();
    request->setUrl(server.url("/"));
    request->setHeaders({"X-Player: one", "Accept: text/plain"});
    request->setResponseCallback([this](HttpClient*, HttpResponse* response) { answers.emplace_back(response); });
    client->send(request);
    EXPECT_THAT(answer().getResponseData(), AllOf(HasSubstr("X-Player: one\r\n"), HasSubstr("Accept: text/plain\r\n")));
}

TEST_F(HttpClientTest, FailuresAreAnsweredToo) {
    struct Case {
        std::string url;
        long status;
        std::string body;
    };
    int closedPort;
    {
        Server gone;
        closedPort = gone.port;
    }
    const Case cases[] = {
        {server.url("/missing"), 404, "nothing here"},
        {"http://127.0.0.1:" + std::to_string(closedPort), 0, ""},
        {server.url("/cut"), 0, ""},
        {server.url("/flood"), 0, ""},
        {server.url("/trap"), 0, ""},
        {"file:///etc/hostname", 0, ""},
        {"no address", 0, ""},
        {"", 0, ""},
    };
    for (const auto& [url, status, body] : cases) {
        ask(url);
        HttpResponse& response = answer();
        EXPECT_FALSE(response.isSucceed()) << url;
        EXPECT_EQ(response.getResponseCode(), status) << url;
        EXPECT_EQ(response.getResponseData(), body) << url;
        EXPECT_NE(response.getErrorBuffer(), "") << url;
    }
    ask(server.url("/moved"));
    EXPECT_THAT(answer().getResponseData(), HasSubstr("GET /new?from=moved"));
}

TEST_F(HttpClientTest, AnswersComeOnceAndNotAfterTheClientHasGone) {
    for (int i = 0; i < 20; ++i) ask(server.url("/" + std::to_string(i)));
    std::set<std::string> seen;
    for (int i = 0; i < 20; ++i) seen.insert(answer().getHttpRequest()->getUrl());
    EXPECT_EQ(seen.size(), 20u);

    const RefPtr<HttpRequest> late = ask(server.url("/late"));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));  // its answer is probably waiting for the next frame
    ask(server.url("/later"));
    client.reset();
    MainThreadQueue::run();
    AutoreleasePool::drain();
    EXPECT_TRUE(answers.empty());
    EXPECT_EQ(late->getReferenceCount(), 1u);
}
