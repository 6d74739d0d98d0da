/*
 * Sends real requests to small servers in the same process and checks what comes back through the
 * callback. The client's answers are delivered when MainThreadQueue runs; ask() makes the callback
 * store each one, and answer() runs the queue until one is there and hands out the oldest. The
 * server repeats unknown requests as its page, so a test can read in the response what was really
 * sent. The later tests cover failures, redirects, a client destroyed with work under way, and the
 * time limit.
 */
#include "engine/net/HttpClient.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/frame/MainThreadQueue.h"
#include "tests/Patience.h"
#include "tests/Server.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <chrono>
#include <future>
#include <thread>

using namespace engine;
using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace {

// Answers by path; whatever else is asked for comes back word by word.
std::string answerTo(const std::string& request) {
    // Searches the whole request, not only its first line, so a path inside a body or query would
    // match too.
    const auto asks = [&](const char* path) { return request.find(path) != request.npos; };
    if (asks("/missing")) return Server::page("nothing here", "404 Not Found");
    // The new address holds "=moved" but not "/moved", so the second request is echoed instead of
    // being redirected again.
    if (asks("/moved")) return "302 Found\r\nConnection: close\r\nLocation: /new?from=moved\r\n\r\n";
    if (asks("/trap")) return "302 Found\r\nConnection: close\r\nLocation: file:///etc/hostname\r\n\r\n";
    // Promises 100 bytes, sends 4 and closes, so the client can tell that the page is incomplete.
    if (asks("/cut")) return "200 OK\r\nConnection: close\r\nContent-Length: 100\r\n\r\nhalf";
    if (asks("/flood")) return Server::page(std::string(17 << 20, 'x'));
    return Server::page(request);
}

class HttpClientTest : public testing::Test {
protected:
    // The members still exist while this body runs. Afterwards they go in reverse order, the
    // client before the server it talks to.
    ~HttpClientTest() override { AutoreleasePool::drain(); }

    HttpRequest* ask(const std::string& url, HttpRequest::Type type = HttpRequest::Type::Get, std::string body = "") {
        HttpRequest* request = HttpRequest::create();
        request->setUrl(url);
        request->setRequestType(type);
        request->setRequestData(std::move(body));
        // The RefPtr in the list keeps the response beyond the callback.
        request->setResponseCallback([this](HttpClient* from, HttpResponse* response) {
            EXPECT_EQ(from, client.get());
            answers.emplace_back(response);
        });
        client->send(request);
        return request;
    }

    // The answers come over a real connection, so this waits for them.
    HttpResponse& answer() {
        // Running the queue is what lets callbacks happen while this waits. The exception ends the
        // test before front() is called on an empty list.
        if (!waitPatiently([this] { return !answers.empty(); }, MainThreadQueue::run))
            throw std::runtime_error("no answer");
        // Holds the answer after it leaves the list; the returned reference is good until the next
        // call of answer().
        last = answers.front();
        answers.erase(answers.begin());
        return *last;
    }

    Server server{answerTo};
    std::unique_ptr<HttpClient> client = std::make_unique<HttpClient>();
    std::vector<RefPtr<HttpResponse>> answers;
    RefPtr<HttpResponse> last;
};

}  // namespace

TEST_F(HttpClientTest, SendsEveryKindOfRequest) {
    using Type = HttpRequest::Type;
    // The length is given because the text starts with a zero byte, at which a plain C string
    // would end. The umlaut takes two of the six bytes.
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
        // The blank line ends the headers, so this proves that the body arrives unchanged and that
        // nothing follows it.
        EXPECT_THAT(response.getResponseData(), testing::EndsWith("\r\n\r\n" + body));
    }
}

TEST_F(HttpClientTest, FailuresAreAnsweredToo) {
    struct Case {
        std::string url;
        long status;
        std::string body;
    };
    int closedPort;
    {
        // This server is gone at the end of the block, which leaves a port number where nobody
        // should be listening.
        Server gone(answerTo);
        closedPort = gone.port;
    }
    // Only the 404 is a complete answer, so it keeps its status and page. The others report status
    // 0 and no data, even where part of a page had arrived.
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
}

TEST_F(HttpClientTest, WhatIsSentArrivesBehindARedirect) {
    ask(server.url("/moved"));
    EXPECT_THAT(answer().getResponseData(), HasSubstr("GET /new?from=moved"));
    // Many clients turn a POST into a GET at a 302; here method and body must both survive.
    ask(server.url("/moved"), HttpRequest::Type::Post, "a long run");
    EXPECT_THAT(answer().getResponseData(),
                AllOf(HasSubstr("POST /new?from=moved"), testing::EndsWith("\r\n\r\na long run")));
}

TEST_F(HttpClientTest, AnswersComeOnceAndNotAfterTheClientHasGone) {
    for (int i = 0; i < 20; ++i) ask(server.url("/" + std::to_string(i)));
    // Answers may come in any order, hence a set. Twenty different addresses from twenty answers
    // mean that none came twice and none is missing.
    std::set<std::string> seen;
    for (int i = 0; i < 20; ++i) seen.insert(answer().getHttpRequest()->getUrl());
    EXPECT_EQ(seen.size(), 20u);

    const RefPtr<HttpRequest> late = ask(server.url("/late"));
    std::this_thread::sleep_for(std::chrono::milliseconds(20));  // its answer is probably waiting for the next frame
    ask(server.url("/later"));
    // One answer is probably queued and another request probably still under way; neither may
    // reach the callback now.
    client.reset();
    MainThreadQueue::run();
    AutoreleasePool::drain();
    EXPECT_TRUE(answers.empty());
    // Only this test's own RefPtr is left: the client, the queue and the pool have let go of the
    // request.
    EXPECT_EQ(late->getReferenceCount(), 1u);
}

TEST_F(HttpClientTest, ARequestEndsAtItsTimeLimit) {
    // Declared before the server, so it outlives the handler that waits on it. get_future() works
    // once, so the handler can serve a single request.
    std::promise<void> givenUp;
    Server slow([&](const std::string&) {
        givenUp.get_future().wait_for(std::chrono::seconds(10));
        return Server::page("at last");
    });
    HttpRequest* request = HttpRequest::create();
    request->setUrl(slow.url("/"));
    request->setTimeLimit(0.05f);
    request->setResponseCallback([this](HttpClient*, HttpResponse* response) { answers.emplace_back(response); });
    client->send(request);
    EXPECT_FALSE(answer().isSucceed());
    // Lets the handler finish now instead of after its ten seconds.
    givenUp.set_value();
}
