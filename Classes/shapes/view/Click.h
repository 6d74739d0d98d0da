#pragma once

#include "muvex/audio/audiohelper.h"

namespace shapes {

// Of a button of either game.
inline void playClickSound() { muvex::audiohelper::play("audio/click.mp3", false, true)->volume(0.3f); }

}  // namespace shapes
