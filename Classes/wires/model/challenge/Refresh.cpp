/*
 * Gives its owner one timer and one request that can be cancelled. schedule() lets the timer call
 * the owner's function; send() passes the answer to the owner's callback and logs the outcome with
 * the time it took. The destructor cancels both, since those functions may refer to the owner.
 */
#include "wires/model/challenge/Refresh.h"

#include "engine/base/Log.h"
#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/network/networkhelper.h"

namespace wires::challenge {

using muvex::timehelper;

Refresh::~Refresh() {
    if (timer_) timer_->cancel();
    if (request_) request_->cancel();
}

void Refresh::schedule(bool force, float seconds) {
    if (timer_ && !timer_->isDone() && !force) return;
    if (timer_) timer_->cancel();
    engine::log("Scheduling %s", what_.c_str());
    timer_ = muvex::EventScheduler::scheduleFunction(refresh_, seconds);
}

void Refresh::send(const std::string& url, int method, const std::string& body,
                   std::function<bool(const std::string&, bool)> onAnswer) {
    // A new handle replaces the former one, which the destructor then no longer reaches, so an
    // owner should have one request under way at a time.
    request_ = muvex::Cancellable::create();
    std::string what = what_;
    what[0] = static_cast<char>(std::toupper(what[0]));
    const auto answered = [what, onAnswer, since = timehelper::getActiveMillis()](const std::string& text,
                                                                                  bool failed) {
        const char* result = onAnswer(text, failed) ? "success" : "failure";
        engine::log("%s complete: %s. Took %dms", what.c_str(), result,
                    static_cast<int>(timehelper::getActiveMillis() - since));
    };
    // The check captures the handle and not this, so it doesn't depend on the Refresh being alive.
    muvex::networkhelper::newrequest()
        ->url(url)
        ->method(method)
        ->body(body)
        ->existencefunc([request = request_] { return !request->isDone(); })
        ->callbackString(answered)
        ->send();
}

}  // namespace wires::challenge
