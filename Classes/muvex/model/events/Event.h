#pragma once

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

namespace muvex {

// Something that happened in the game, told to everybody who listens for its id.
class Event : public engine::Ref {
public:
    static int ON_INPUT_TAP;

    Event(int id, engine::Ref* sender) : id_(id), sender_(sender) {}

    int getId() const { return id_; }
    engine::Ref* getSender() const { return sender_; }  // may be null; often a boxed number. See senderOf().

private:
    int id_;
    engine::Ref* sender_;  // not kept alive: senders announce their own end from their destructors
};

// The sender of an event whose id always comes from the same kind; null, with an assertion line, for any other.
template <class Sender>
Sender* senderOf(const Event* event, const engine::SourcePlace& where = engine::SourcePlace::current()) {
    auto* sender = dynamic_cast<Sender*>(event->getSender());
    if (!sender) engine::assertion(where);
    return sender;
}

}  // namespace muvex
