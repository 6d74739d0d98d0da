#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/network/PromoDefinition.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class HttpClient;
class HttpResponse;
class Node;
class Texture;
}  // namespace engine

namespace muvex {

using PromoList = std::vector<AtomicRef<PromoDefinition*>>;

// What happens with an answer. One kind for each form in which games want it.
class HttpRequestHolderCallback : public engine::Ref {
public:
    virtual void handle(engine::HttpClient* client, engine::HttpResponse* response) = 0;
};

// The answer as it came; null when there is none.
class RawHttpRequestHolderCallback : public HttpRequestHolderCallback {
public:
    using Function = std::function<void(engine::HttpClient*, engine::HttpResponse*)>;
    explicit RawHttpRequestHolderCallback(Function function) : function_(std::move(function)) {}
    void handle(engine::HttpClient* client, engine::HttpResponse* response) override;

private:
    Function function_;
};

// The text of the answer, and whether it failed: true for everything but status 200.
class StringHttpRequestHolderCallback : public HttpRequestHolderCallback {
public:
    using Function = std::function<void(const std::string& text, bool failed)>;
    explicit StringHttpRequestHolderCallback(Function function) : function_(std::move(function)) {}
    void handle(engine::HttpClient* client, engine::HttpResponse* response) override;

private:
    Function function_;
};

// A sprite that shows the downloaded picture. Not called when there is none.
class ImageHttpRequestHolderCallback : public HttpRequestHolderCallback {
public:
    using Function = std::function<void(engine::Node* sprite)>;
    explicit ImageHttpRequestHolderCallback(Function function);
    ~ImageHttpRequestHolderCallback() override;
    void handle(engine::HttpClient* client, engine::HttpResponse* response) override;

    void show(engine::Texture* texture) const;  // calls the function with a new sprite
    engine::Texture* texture() const { return texture_; }

private:
    Function function_;
    AtomicRef<engine::Texture*> texture_;  // of the last download
};

// The games that a list recommends. Not called when the answer is no JSON.
class PromoHttpRequestHolderCallback : public HttpRequestHolderCallback {
public:
    using Function = std::function<void(const PromoList&)>;
    explicit PromoHttpRequestHolderCallback(Function function) : function_(std::move(function)) {}
    void handle(engine::HttpClient* client, engine::HttpResponse* response) override;

    void show(const PromoList& list) const { function_(list); }
    const PromoList& list() const { return list_; }

private:
    Function function_;
    PromoList list_;  // as last downloaded
};

// One request on its way. It keeps what it needs alive, and drops the answer once nobody waits for it.
class HttpRequestHolder : public engine::Ref {
public:
    AtomicRef<HttpRequestHolderCallback*> callback;
    std::string tag;
    std::string url;
    bool useCache = false;
    std::function<bool()> ownerTest;  // empty: somebody always waits
    std::vector<AtomicRef<engine::Ref*>> associated;

    bool isRequestOwnerStillExist() const { return !ownerTest || ownerTest(); }
    void onGameImageRequestCompleted(engine::HttpClient* client, engine::HttpResponse* response);
};

}  // namespace muvex
