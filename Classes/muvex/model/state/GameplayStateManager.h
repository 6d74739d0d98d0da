#pragma once

#include "engine/base/Ref.h"

namespace muvex {

// A place in the session for a game's own play state; the framework only keeps it alive.
class GameplayStateManager : public engine::Ref {};

}  // namespace muvex
