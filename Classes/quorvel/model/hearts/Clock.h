#pragma once

#include "engine/base/Ref.h"
#include "muvex/utils/collections/OwnedListener.h"

#include <cstdint>
#include <string>

namespace engine {
class HttpClient;
class HttpResponse;
}  // namespace engine

namespace quorvel {

class ClockNetworkTimeAvailabilityListener {
public:
    virtual ~ClockNetworkTimeAvailabilityListener() = default;
    // The network's time, or the device's when that is not available.
    virtual void onNetworkTimeBecameAvailable(bool available, int64_t time) = 0;
};

// The time of day from a server, so that setting the device's clock forward wins nothing. All times are seconds since
// 1970. Its user says when the game comes to the front; after a longer absence it asks the server anew.
class Clock : public engine::Ref {
public:
    static std::string url;      // while empty, that of the settings
    static bool networkEnabled;  // off: every question fails at once

    void setActive(bool active);
    bool isActive() const { return active_; }

    static int64_t getLocalTime();
    int64_t getNetworkTime() const;  // 0 while it is not available
    bool isNetworkAvailable() const { return available_; }

    void reloadNetworkTime();
    void interrupt();  // the answer to the present question won't count
    void executeFetch();
    bool isFetching() const { return fetching_; }
    bool isInterrupted() const { return interrupted_; }
    int getFetchCount() const { return fetchCount_; }

    void success(int64_t networkTime);
    void fail();

    void registerNetworkTimeAvailabilityListener(engine::Ref* owner, ClockNetworkTimeAvailabilityListener* listener);
    void unregister(engine::Ref* owner);
    std::size_t getListenerCount() const { return listeners_.size(); }

    void onHttpRequestCompleted(engine::HttpClient* client, engine::HttpResponse* response);  // null: there was none

private:
    void notify(int64_t time);
    void readAnswer(const std::string& body);

    muvex::OwnedListenerVector<ClockNetworkTimeAvailabilityListener> listeners_;
    int64_t lastActivityChange_ = 0;
    bool active_ = false;
    int64_t localTimeAtSync_ = 0;
    int64_t networkTimeAtSync_ = 0;
    bool available_ = false;
    bool fetching_ = false;
    bool interrupted_ = false;
    int fetchCount_ = 0;
};

}  // namespace quorvel
