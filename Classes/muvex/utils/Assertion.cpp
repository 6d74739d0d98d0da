/*
 * Hands the place of a failed check to the engine's log.
 */
#include "muvex/utils/Assertion.h"

#include "engine/base/Log.h"

namespace muvex {

void Assertion::fail(const Place& place) { engine::assertion(place); }

}  // namespace muvex
