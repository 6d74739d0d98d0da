#pragma once

#include "engine/app/Run.h"
#include "tests/Patience.h"
#include "tests/Server.h"

#include <gtest/gtest.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <vector>

// A challenge server on this machine. It keeps the last upload and hands it to whoever asks, unless a test has told it
// to misbehave.
class ChallengeServer {
public:
    struct Request {
        std::string line;  // "PUT /v1/…"
        std::string body;
    };

    ~ChallengeServer() { hold(false); }

    std::string host() const { return server_.url(""); }
    std::vector<Request> requests() {
        const std::lock_guard lock(mutex_);
        return requests_;
    }

    // Everything behind "HTTP/1.1 ", for one request.
    void answerNextWith(const std::string& answer) {
        const std::lock_guard lock(mutex_);
        answers_.push_back(answer);
    }
    // While it holds, it reads a request and keeps the client waiting.
    void hold(bool on) {
        const std::lock_guard lock(mutex_);
        holds_ = on;
        released_.notify_all();
    }

    // Answers come by the wall clock, so the game's frames go slowly meanwhile.
    static void waitUntil(engine::Run& run, const std::function<bool()>& condition) {
        ASSERT_TRUE(waitPatiently(
            condition, [&] { run.frame(); }, 10));
    }

private:
    std::string answer(const std::string& text) {
        const Request request{text.substr(0, text.find(" HTTP/")), text.substr(text.find("\r\n\r\n") + 4)};
        std::unique_lock lock(mutex_);
        requests_.push_back(request);
        released_.wait(lock, [this] { return !holds_; });
        if (!answers_.empty()) {
            const std::string told = answers_.front();
            answers_.pop_front();
            return told;
        }
        if (!request.line.starts_with("PUT")) return Server::page(replay_);
        const std::string key = "\"gameData\":";
        const auto begin = request.body.find(key) + key.size();
        replay_ = request.body.substr(begin, request.body.size() - 1 - begin);
        return Server::page("");
    }

    std::mutex mutex_;
    std::condition_variable released_;
    bool holds_ = false;
    std::deque<std::string> answers_;
    std::vector<Request> requests_;
    std::string replay_ = "{}";
    Server server_{[this](const std::string& request) { return answer(request); }};
};
