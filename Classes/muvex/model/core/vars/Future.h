#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <functional>
#include <utility>

namespace muvex {

// Something that ends once, finished or cancelled, and then calls back.
class Future : public engine::Ref {
public:
    static Future* create(std::function<void()> onDone) {
        auto* future = autoreleased(new Future);
        future->onDone_ = std::move(onDone);
        return future;
    }

    // Both are false when it was done already.
    virtual bool cancel() { return end(true); }
    virtual bool finish() { return end(false); }
    virtual bool isDone() const { return done_; }
    virtual bool isCancelled() const { return cancelled_; }

private:
    bool end(bool cancelled) {
        if (done_) return false;
        const AtomicRef<Future*> alive(this);
        done_ = true;
        cancelled_ = cancelled;
        if (const auto onDone = std::exchange(onDone_, nullptr)) onDone();
        return true;
    }

    bool done_ = false;
    bool cancelled_ = false;
    std::function<void()> onDone_;
};

}  // namespace muvex
