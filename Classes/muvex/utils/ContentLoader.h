#pragma once

#include "engine/math/Rect.h"

#include <string>

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

namespace muvex {

// Pictures by name. A name is looked up in the loaded sprite sheets first and is a picture file otherwise.
class ContentLoader {
public:
    static engine::Texture* loadTexture(const std::string& path);     // null and a line in the log when it fails
    static engine::Texture* tryLoadTexture(const std::string& path);  // the same without the line

    // In design units. The rectangle is the one within the sheet.
    static engine::Size getTextureSize(const std::string& name);
    static engine::Size getContentSize(const std::string& name);
    static engine::Rect getTextureRect(const std::string& name);

    static bool init(engine::Sprite* sprite, const std::string& name);
    static void reinit(engine::Sprite* sprite, const std::string& name);  // a new picture for a sprite in use

    static std::string getAudio(const std::string& path) { return path; }
};

}  // namespace muvex
