/*
 * Builds HTTP requests through chained calls on one shared object, sends them and keeps downloaded
 * pictures and promo lists for later requests. The setters fill the request under construction,
 * while method and body wait in the helper itself until `send` takes them. `send` first tries the
 * cache if the request allows it; on a miss the request joins the pending list and goes to the
 * HTTP client, whose answer comes back through the request's own completion method. `remember`
 * fills the two maps that `answerFromCache` reads, both with the tag as key.
 */
#include "muvex/utils/network/networkhelper.h"

#include "engine/app/Application.h"
#include "engine/net/HttpClient.h"
#include "engine/render/Texture.h"
#include "engine/scene/Node.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/nodehelper.h"

#include <algorithm>
#include <utility>

namespace muvex {

namespace {

// 8 << 20 is 8,388,608 pixels, which makes 32 MB at four bytes each. Two pictures of 2048 × 2048
// just fit.
constexpr int MOST_REMEMBERED_PIXELS = 8 << 20;  // 32 MB

int pixelsOf(const engine::Texture* texture) { return texture->getPixelsWide() * texture->getPixelsHigh(); }

}  // namespace

// Never destroyed: at the very end of the program the graphics card no longer takes back the pictures it keeps.
networkhelper* networkhelper::helper() {
    static auto* helper = new networkhelper;
    return helper;
}

networkhelper* networkhelper::newrequest() {
    helper()->request_ = autoreleased(new HttpRequestHolder);
    return helper();
}

bool networkhelper::ispendingbytag(const std::string& tag) {
    const auto& pending = helper()->pending_;
    return std::any_of(pending.begin(), pending.end(), [&](const auto& request) { return request->tag == tag; });
}

// Lets a chain begin with a setter on `helper()`: without the request made here, the setter would
// write through null.
HttpRequestHolder* networkhelper::request() {
    if (!request_) newrequest();
    return request_;
}

networkhelper* networkhelper::url(const std::string& url) {
    request()->url = url;
    return this;
}

networkhelper* networkhelper::method(int method) {
    method_ = method;
    return this;
}

networkhelper* networkhelper::body(const std::string& body) {
    body_ = body;
    return this;
}

networkhelper* networkhelper::tag(const std::string& tag) {
    request()->tag = tag;
    return this;
}

networkhelper* networkhelper::cache() {
    request()->useCache = true;
    return this;
}

// The test replaces one that was set earlier, whereas memory associations add up.
networkhelper* networkhelper::node(engine::Node* node) {
    addmemoryassociation(node);
    return existencefunc(nodehelper::set(node)->getDefaultExistanceFunction());
}

networkhelper* networkhelper::existencefunc(std::function<bool()> exists) {
    request()->ownerTest = std::move(exists);
    return this;
}

networkhelper* networkhelper::addmemoryassociation(engine::Ref* object) {
    request()->associated.emplace_back(object);
    return this;
}

networkhelper* networkhelper::callbackRaw(RawHttpRequestHolderCallback::Function function) {
    request()->callback = autoreleased(new RawHttpRequestHolderCallback(std::move(function)));
    return this;
}

networkhelper* networkhelper::callbackString(StringHttpRequestHolderCallback::Function function) {
    request()->callback = autoreleased(new StringHttpRequestHolderCallback(std::move(function)));
    return this;
}

networkhelper* networkhelper::callbackImage(ImageHttpRequestHolderCallback::Function function) {
    request()->callback = autoreleased(new ImageHttpRequestHolderCallback(std::move(function)));
    return this;
}

networkhelper* networkhelper::callbackPromo(PromoHttpRequestHolderCallback::Function function) {
    request()->callback = autoreleased(new PromoHttpRequestHolderCallback(std::move(function)));
    return this;
}

void networkhelper::send() {
    // The builder is emptied before anything can return or call the game. A function that is
    // answered from the cache may therefore start a new chain on this same helper.
    const int method = std::exchange(method_, NONE);
    std::string body = std::exchange(body_, {});
    const AtomicRef<HttpRequestHolder*> request = std::exchange(request_, {});
    if (!Assertion::make(request != nullptr) || !request->isRequestOwnerStillExist()) return;
    engine::keepForFrame(request);
    // A hit calls the game's function before `send` returns, and such a request never counts as
    // pending.
    if (request->useCache && answerFromCache(*request)) return;

    // Listed before it goes out, so that `forget` can find it however early the answer comes.
    pending_.push_back(request);
    auto* sent = engine::HttpRequest::create();
    sent->setUrl(request->url);
    // After the first `send` the field holds NONE, which stands for "nothing chosen" and becomes
    // GET here.
    sent->setRequestType(static_cast<engine::HttpRequest::Type>(method == NONE ? GET : method));
    if (!body.empty()) sent->setRequestData(std::move(body));
    sent->setTag(request->tag);
    // The captured reference keeps the request alive for as long as this callback exists, even
    // after `forget` has dropped it from the list.
    sent->setResponseCallback([request](engine::HttpClient* client, engine::HttpResponse* response) {
        request->onGameImageRequestCompleted(client, response);
    });
    engine::HttpClient::get().send(sent);
}

// False means that the request has to go out. Raw and string callbacks end there each time, since
// their answers are not kept.
bool networkhelper::answerFromCache(const HttpRequestHolder& request) const {
    Assertion::make(!request.tag.empty());
    if (auto* promo = dynamic_cast<PromoHttpRequestHolderCallback*>(request.callback.get())) {
        const auto known = promos_.find(request.tag);
        if (known == promos_.end()) return false;
        promo->show(PromoList(known->second->value));  // a copy: the game may ask again meanwhile
        return true;
    }
    if (auto* image = dynamic_cast<ImageHttpRequestHolderCallback*>(request.callback.get())) {
        const auto known = images_.find(request.tag);
        if (known == images_.end()) return false;
        image->show(known->second);
        return true;
    }
    return false;
}

// An empty promo list is not stored, so the next request for it asks the server again. The
// `useCache` flag is not looked at here.
void networkhelper::remember(const HttpRequestHolder& request) {
    if (auto* promo = dynamic_cast<PromoHttpRequestHolderCallback*>(request.callback.get())) {
        if (!promo->list().empty()) promos_[request.tag] = RefWrapper<PromoList>::create(promo->list());
    }
    if (auto* image = dynamic_cast<ImageHttpRequestHolderCallback*>(request.callback.get())) {
        if (!image->texture()) return;
        int pixels = pixelsOf(image->texture());
        for (const auto& [tag, texture] : images_) pixels += pixelsOf(texture);
        // With 6,000,000 pixels remembered and 3,000,000 new ones the sum passes the limit, so all
        // old pictures go and only the new one stays. A single picture above the limit is still
        // kept.
        if (pixels > MOST_REMEMBERED_PIXELS) images_.clear();  // they can be asked for again
        images_[request.tag] = image->texture();
    }
}

void networkhelper::clearCache() {
    helper()->images_.clear();
    helper()->promos_.clear();
}

// Erasing drops the list's reference, which may be the last, so a caller that goes on using the
// request must hold its own.
void networkhelper::forget(HttpRequestHolder* request) {
    const auto it = std::find(pending_.begin(), pending_.end(), request);
    if (it != pending_.end()) pending_.erase(it);
}

bool networkhelper::openwindow() {
    // Ends the chain as `send` does, but uses only the address: neither the callback nor the owner
    // test is called.
    const AtomicRef<HttpRequestHolder*> request = std::exchange(request_, {});
    auto* application = engine::Application::get();
    return Assertion::make(request && application) && application->openUrl(request->url);
}

}  // namespace muvex
