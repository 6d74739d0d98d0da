#pragma once

#include "muvex/utils/network/HttpRequestHolder.h"
#include "muvex/utils/network/RefWrapper.h"

#include <map>

namespace muvex {

// Asks a server something and hands the answer to the game, unless the screen that asked has gone meanwhile.
//
//     networkhelper::newrequest()->url(address)->node(this)->callbackString([this](auto& text, bool failed) { …
//     })->send();
class networkhelper {
public:
    // The numbers that games use.
    enum Method { GET = 0, POST = 1, PUT = 2, DELETE = 3, NONE = 4 };

    static networkhelper* helper();
    static networkhelper* newrequest();
    static bool ispendingbytag(const std::string& tag);  // sent and not answered yet
    static void clearCache();

    networkhelper* url(const std::string& url);
    networkhelper* method(int method);  // for the next `send`; GET without it
    networkhelper* body(const std::string& body);
    networkhelper* tag(const std::string& tag);
    networkhelper* cache();  // pictures and lists that came once under this tag are shown at once

    // Who waits for the answer: a node, for as long as it has a parent, or whatever the function says.
    networkhelper* node(engine::Node* node);
    networkhelper* existencefunc(std::function<bool()> exists);
    networkhelper* addmemoryassociation(engine::Ref* object);  // kept alive until the answer

    // One of these. The last one counts.
    networkhelper* callbackRaw(RawHttpRequestHolderCallback::Function function);
    networkhelper* callbackString(StringHttpRequestHolderCallback::Function function);
    networkhelper* callbackImage(ImageHttpRequestHolderCallback::Function function);
    networkhelper* callbackPromo(PromoHttpRequestHolderCallback::Function function);

    void send();
    bool openwindow();  // shows the address in the player's browser instead

private:
    friend class HttpRequestHolder;

    networkhelper() = default;

    HttpRequestHolder* request();
    bool answerFromCache(const HttpRequestHolder& request) const;
    void remember(const HttpRequestHolder& request);
    void forget(HttpRequestHolder* request);

    AtomicRef<HttpRequestHolder*> request_;  // under construction
    std::vector<AtomicRef<HttpRequestHolder*>> pending_;
    std::map<std::string, AtomicRef<engine::Texture*>> images_;  // by tag, like the lists
    std::map<std::string, AtomicRef<RefWrapper<PromoList>*>> promos_;
    int method_ = GET;
    std::string body_;
};

}  // namespace muvex
