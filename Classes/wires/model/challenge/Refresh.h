#pragma once

#include "muvex/model/core/vars/Cancellable.h"

#include <functional>
#include <string>

namespace wires::challenge {

constexpr int MINIMUM_SCORE = 6;  // of a run that is worth a challenge
constexpr float REFRESH_SECONDS = 60;

// The one next time at which a side of the challenge client looks whether there is something to do. It ends with its
// owner, as do the answers that the owner waits for.
class Refresh {
public:
    Refresh(std::string what, std::function<void()> refresh) : what_(std::move(what)), refresh_(std::move(refresh)) {}
    ~Refresh();

    void schedule(bool force, float seconds);  // without force, one that is under way stays

    // The answer's text, and whether the request failed; the answer says whether all went well.
    void send(const std::string& url, int method, const std::string& body,
              std::function<bool(const std::string& text, bool failed)> onAnswer);

private:
    std::string what_;  // for the log
    std::function<void()> refresh_;
    engine::RefPtr<muvex::Cancellable> timer_;
    engine::RefPtr<muvex::Cancellable> request_;
};

}  // namespace wires::challenge
