/*
 * Brings the engine's basic types into the game's namespace and adds short forms for colours,
 * texts and sounds.
 */
#pragma once

#include "engine/base/Containers.h"
#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/stringhelper.h"

#include <string>

// The few words that every part of the game uses.
namespace dranbe {

using engine::Node;
using engine::Rect;
using engine::RefPtr;
using engine::RefVector;
using engine::Size;
using engine::Vec2;

using engine::rgb;
// The colour and its opacity come separately: rgba(0xFFFFFF, 128) is white at about half strength.
constexpr engine::ColorRgba rgba(int hex, int alpha = 255) { return engine::ColorRgba(rgb(hex), alpha); }

inline std::string localised(const std::string& key) { return muvex::stringhelper::get("level", key); }
inline muvex::audiohelper* playSound(const std::string& path) { return muvex::audiohelper::play(path, false, true); }

}  // namespace dranbe
