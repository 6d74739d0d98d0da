#pragma once

#include "muvex/model/events/EventDispatcher.h"

namespace muvex {

// For an owner that listens for many events. A function may take the event or not. The owner deletes its listeners when
// it goes, as always.
//
//     const ListenAs on{this};
//     on(Board::ON_ROW_FULL, [this] { cheer(); });
struct ListenAs {
    engine::Ref* owner;

    void operator()(int id, EventDispatcher::Callback react) const {
        EventDispatcher::registerListener(id, owner, std::move(react));
    }
    void operator()(int id, std::function<void()> react) const {
        (*this)(id, [react = std::move(react)](Event*) { react(); });
    }
};

}  // namespace muvex
