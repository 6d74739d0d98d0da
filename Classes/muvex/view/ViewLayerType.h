#pragma once

namespace muvex {

// Names a layer of the gameplay view. Games add their own numbers beside these.
using ViewLayerType = int;

namespace viewlayer {
constexpr ViewLayerType CENTRED = 0;  // a world layer whose origin is the middle of the screen
constexpr ViewLayerType PLAIN = 1;    // drawn above the world, not moved by its camera
constexpr ViewLayerType WORLD = 2;    // where game objects go when nobody says otherwise
constexpr ViewLayerType NONE = 3;     // the answer for an object that is not in the view
}  // namespace viewlayer

}  // namespace muvex
