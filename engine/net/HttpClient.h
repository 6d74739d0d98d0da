#pragma once

#include "engine/base/RefPtr.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class HttpClient;
class HttpResponse;

class HttpRequest : public Ref {
public:
    enum class Type { Get = 0, Post = 1, Put = 2, Delete = 3 };
    using Callback = std::function<void(HttpClient*, HttpResponse*)>;

    static HttpRequest* create();

    void setUrl(std::string url) { url_ = std::move(url); }
    const std::string& getUrl() const { return url_; }
    void setRequestType(Type type) { type_ = type; }
    Type getRequestType() const { return type_; }
    void setRequestData(std::string body) { body_ = std::move(body); }
    const std::string& getRequestData() const { return body_; }
    void setTag(std::string tag) { tag_ = std::move(tag); }
    const std::string& getTag() const { return tag_; }
    void setTimeLimit(float seconds) { timeLimit_ = seconds; }  // for all of it, however steadily bytes come
    float getTimeLimit() const { return timeLimit_; }
    void setResponseCallback(Callback callback) { callback_ = std::move(callback); }
    const Callback& getResponseCallback() const { return callback_; }

private:
    std::string url_;
    Type type_ = Type::Get;
    std::string body_;
    std::string tag_;
    float timeLimit_ = 60;
    Callback callback_;
};

class HttpResponse : public Ref {
public:
    HttpRequest* getHttpRequest() const { return request_; }
    bool isSucceed() const { return succeeded_; }     // an answer with status 200 to 299 came
    long getResponseCode() const { return status_; }  // 0 when no answer came
    const std::string& getResponseData() const { return body_; }
    const std::string& getErrorBuffer() const { return error_; }

private:
    friend class HttpClient;
    RefPtr<HttpRequest> request_;
    bool succeeded_ = false;
    long status_ = 0;
    std::string body_;
    std::string error_;
};

// Sends requests on a thread of its own; each is answered exactly once, on the main thread. Only http and
// https; 10 s to connect, 15 s to read, a minute in all; answers over 16 MB are refused.
class HttpClient {
public:
    static HttpClient& get();
    HttpClient();
    ~HttpClient();

    void send(HttpRequest* request);

private:
    struct Worker;
    std::shared_ptr<Worker> worker_;  // answers on their way look whether it is still there
};

}  // namespace engine
