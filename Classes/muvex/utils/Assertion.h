#pragma once

#include "engine/base/SourcePlace.h"

#include <string_view>

namespace muvex {

// A state that should not occur leaves one error line in the log, with the place in the source, and play goes on.
class Assertion {
public:
    using Place = engine::SourcePlace;

    // Returns the condition, so that a caller can carry on differently:
    // if (!Assertion::make(count > 0)) return;
    static bool make(bool condition, const Place& place = Place::current()) {
        if (!condition) fail(place);
        return condition;
    }
    // The message is for the reader of the source; the log names the place.
    static bool make(bool condition, std::string_view, const Place& place = Place::current()) {
        return make(condition, place);
    }

    static void fail(const Place& place = Place::current());
};

}  // namespace muvex
