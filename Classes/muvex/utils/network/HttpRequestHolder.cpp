/*
 * Turns finished HTTP requests into what the game asked for: the raw response, a text, a sprite or
 * a list of promos. The holder receives the completion and, if the request's owner still exists,
 * passes it to its callback, which decodes the body and calls the stored function. Text requests
 * report failures through a flag, whereas pictures and promos that fail call nothing. The last
 * step is to have the network helper forget the holder.
 */
#include "muvex/utils/network/HttpRequestHolder.h"

#include "engine/base/Log.h"
#include "engine/files/Image.h"
#include "engine/net/HttpClient.h"
#include "engine/render/Texture.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/json.h"
#include "muvex/utils/network/networkhelper.h"
#include "muvex/utils/render/spritehelper.h"

#include <rapidjson/document.h>

namespace muvex {

using engine::HttpClient;
using engine::HttpResponse;

namespace {

// Pixels. A few kilobytes of one colour can stand for a picture of any size.
constexpr int LARGEST_PICTURE_SIDE = 2048;

// Whether a server has answered, with whatever status.
bool answered(HttpResponse* response) {
    if (!response) return false;
    engine::log("response code: %ld", response->getResponseCode());
    // Code 0 stands for no answer at all; a 404 is still an answer.
    if (response->getResponseCode() != 0) return true;
    engine::log("response failed");
    engine::log("error buffer: %s", response->getErrorBuffer().c_str());
    return false;
}

// A list of objects, or a single one.
PromoList promosOf(const rapidjson::Document& root) {
    // Members that are missing or no text become empty strings, and the entry is still listed.
    PromoList list;
    auto add = [&list](const rapidjson::Value& object) {
        if (!object.IsObject()) return;
        auto* promo = autoreleased(new PromoDefinition);
        promo->downloadUri = json::text(json::member(object, "downloadUri"));
        promo->name = json::text(json::member(object, "name"));
        promo->promoImageUri = json::text(json::member(object, "promoImageUri"));
        list.emplace_back(promo);
    };
    // Does nothing for an array, whose elements follow below. A root that is neither object nor
    // array leaves the list empty.
    add(root);
    if (root.IsArray()) {
        for (const auto& object : root.GetArray()) add(object);
    }
    return list;
}

}  // namespace

// Nothing is filtered here, so the function itself has to deal with a null or failed response.
void RawHttpRequestHolderCallback::handle(HttpClient* client, HttpResponse* response) { function_(client, response); }

void StringHttpRequestHolderCallback::handle(HttpClient*, HttpResponse* response) {
    // Has to come first, because the next line reads the error buffer of a response that did not
    // answer.
    if (!response) return function_("Unknown error", true);
    if (!answered(response)) return function_(response->getErrorBuffer(), true);
    // The body is handed over for other statuses too: a 404 passes its page together with true.
    function_(response->getResponseData(), response->getResponseCode() != 200);
}

ImageHttpRequestHolderCallback::ImageHttpRequestHolderCallback(Function function) : function_(std::move(function)) {}
ImageHttpRequestHolderCallback::~ImageHttpRequestHolderCallback() = default;

void ImageHttpRequestHolderCallback::handle(HttpClient*, HttpResponse* response) {
    if (!answered(response)) return;
    const std::string& body = response->getResponseData();
    // The status is not looked at, so the body of an error page gets here too and has to fail in
    // the decoder.
    const engine::Image image = engine::decodePng(engine::Bytes(body.begin(), body.end()), LARGEST_PICTURE_SIDE);
    if (image.empty())
        return engine::log("%s: no picture, or too large a one", response->getHttpRequest()->getUrl().c_str());
    texture_ = engine::Texture::create(image);
    if (texture_) show(texture_);
}

void ImageHttpRequestHolderCallback::show(engine::Texture* texture) const {
    function_(spritehelper::newsprite()->init(texture)->get());
}

void PromoHttpRequestHolderCallback::handle(HttpClient*, HttpResponse* response) {
    if (!answered(response)) return;
    const std::string& body = response->getResponseData();
    rapidjson::Document root;
    // The iterative parser keeps its own stack, so deeply nested input cannot exhaust the call
    // stack.
    if (root.Parse<rapidjson::kParseIterativeFlag>(body.data(), body.size()).HasParseError()) return;
    list_ = promosOf(root);
    // A valid document without promos still reaches the function, with an empty list.
    show(list_);
}

void HttpRequestHolder::onGameImageRequestCompleted(HttpClient* client, HttpResponse* response) {
    // Forgetting may drop the last other reference to this holder while the method is still
    // running.
    const AtomicRef<HttpRequestHolder*> alive(this);
    if (isRequestOwnerStillExist() && Assertion::make(callback != nullptr)) {
        callback->handle(client, response);
        networkhelper::helper()->remember(*this);
    }
    // Done even when the owner is gone and the callback was skipped, so that no finished request
    // stays registered.
    networkhelper::helper()->forget(this);
}

}  // namespace muvex
