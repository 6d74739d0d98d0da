/*
 * Derives the network's time from the device's clock and the offset found at the last sync. Coming
 * to the front asks the server again after a long absence; otherwise it repeats what is known.
 * success() and fail() take a new sync point and tell the listeners. One request runs at a time:
 * fetching_ bars a second, and interrupted_ has the running one's answer dropped and the question
 * put again.
 */
#include "quorvel/model/hearts/Clock.h"

#include "common/services/ServiceSettings.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/HttpClient.h"
#include "muvex/utils/json.h"

#include <charconv>
#include <optional>

namespace quorvel {

namespace json = muvex::json;

namespace {

constexpr int64_t SHORT_ABSENCE = 10;              // seconds
constexpr int64_t LATEST_TIME = int64_t{1} << 40;  // a server's time beyond this is none

std::string getServerAddress() {
    using common::ServiceSettings;
    return ServiceSettings::url("TimeHost",
                                "/?zone=America/Toronto&format=json&key=" + ServiceSettings::get("TimeKey"));
}

// The text must be a number from end to end: "-14400" gives -14400, while "-14400s", " 5" and an
// empty text give nothing, as does a number too large for int.
std::optional<int> wholeNumber(const rapidjson::Value* value) {
    if (!value || !value->IsString()) return {};
    const char* end = value->GetString() + value->GetStringLength();
    int number = 0;
    const auto [stop, error] = std::from_chars(value->GetString(), end, number);
    if (error != std::errc() || stop != end) return {};
    return number;
}

}  // namespace

std::string Clock::url;
bool Clock::networkEnabled = false;

int64_t Clock::getLocalTime() { return engine::Clock::date(); }

int64_t Clock::getNetworkTime() const {
    // If the device stood at 1000 when the server said 4600, then at 1030 this gives 4630.
    return available_ ? getLocalTime() + networkTimeAtSync_ - localTimeAtSync_ : 0;
}

void Clock::setActive(bool active) {
    if (active_ == active) return;
    active_ = active;
    const int64_t now = getLocalTime();
    // The last change starts at 0, so the first activation counts as a very long absence and asks
    // the server.
    const int64_t absence = now - std::exchange(lastActivityChange_, now);
    if (!active) return;
    if (absence > SHORT_ABSENCE) {
        reloadNetworkTime();
    } else if (available_) {
        // Moves the sync point to now with the offset unchanged, and tells the listeners without a
        // request.
        success(getNetworkTime());
    } else {
        fail();
    }
}

void Clock::reloadNetworkTime() {
    available_ = false;
    // With a request under way, executeFetch() below does nothing; this mark makes
    // onHttpRequestCompleted() drop the old answer and ask again.
    interrupt();
    executeFetch();
}

void Clock::interrupt() {
    if (fetching_) interrupted_ = true;
}

void Clock::executeFetch() {
    if (fetching_) return;
    fetching_ = true;
    ++fetchCount_;
    if (networkEnabled && url.empty()) url = getServerAddress();
    if (!networkEnabled || url.empty()) {
        // This tells the listeners before executeFetch() returns, not later as a real request
        // does.
        onHttpRequestCompleted(nullptr, nullptr);
        return;
    }
    auto* request = engine::HttpRequest::create();
    request->setUrl(url);
    request->setTag("time");
    // `alive` is never read: it is captured so that the clock has a ref for as long as the
    // callback exists.
    request->setResponseCallback(
        [this, alive = muvex::AtomicRef<Clock*>(this)](engine::HttpClient* client, engine::HttpResponse* response) {
            onHttpRequestCompleted(client, response);
        });
    engine::HttpClient::get().send(request);
}

void Clock::onHttpRequestCompleted(engine::HttpClient*, engine::HttpResponse* response) {
    // Cleared first, or the executeFetch() below would return at once.
    fetching_ = false;
    if (std::exchange(interrupted_, false)) {
        executeFetch();
        return;
    }
    if (!response || !networkEnabled) {
        fail();
        return;
    }
    engine::log("response code: %ld", response->getResponseCode());
    if (!response->isSucceed()) {
        engine::log("response failed");
        engine::log("error buffer: %s", response->getErrorBuffer().c_str());
        fail();
        return;
    }
    readAnswer(response->getResponseData());
}

void Clock::readAnswer(const std::string& body) {
    rapidjson::Document answer;
    answer.Parse<rapidjson::kParseIterativeFlag>(body.data(), body.size());  // however deep its brackets go
    if (answer.HasParseError()) {
        fail();
        return;
    }
    // An answer without a status says nothing about the time, not even that there is none.
    const auto* status = json::member(answer, "status");
    if (!status || !status->IsString()) return;

    // The zone's own time, and how far the zone is ahead of UTC.
    const auto* timestamp = json::member(answer, "timestamp");
    const auto offset = wholeNumber(json::member(answer, "gmtOffset"));
    if (json::text(status) == "OK" && timestamp && timestamp->IsInt64() && timestamp->GetInt64() > -LATEST_TIME &&
        timestamp->GetInt64() < LATEST_TIME && offset) {
        // A zone behind UTC has a negative offset: 1000000 with -14400 gives 1014400.
        success(timestamp->GetInt64() - *offset);
    } else {
        fail();
    }
}

void Clock::success(int64_t networkTime) {
    localTimeAtSync_ = getLocalTime();
    networkTimeAtSync_ = networkTime;
    available_ = true;
    notify(networkTime);
}

void Clock::fail() {
    localTimeAtSync_ = getLocalTime();
    available_ = false;
    notify(localTimeAtSync_);
}

void Clock::notify(int64_t time) {
    const auto listeners = listeners_;  // they may sign off meanwhile
    // A listener may call back into the clock and change available_; with the copy, the rest of
    // this round still hear a flag that fits `time`.
    const bool available = available_;
    for (const auto& entry : listeners) entry->listener->onNetworkTimeBecameAvailable(available, time);
}

void Clock::registerNetworkTimeAvailabilityListener(engine::Ref* owner,
                                                    ClockNetworkTimeAvailabilityListener* listener) {
    listeners_.pushBack(owner, listener);
}

void Clock::unregister(engine::Ref* owner) { listeners_.removeFirstOf(owner); }

}  // namespace quorvel
