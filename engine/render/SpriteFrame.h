#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Rect.h"
#include "engine/render/Texture.h"

#include <map>
#include <string>
#include <vector>

namespace engine {

// One picture of a sheet. Keeps the sheet's texture alive.
class SpriteFrame : public Ref {
public:
    // The rectangle is in units, from the texture's top left.
    static SpriteFrame* create(Texture* texture, const Rect& rect, std::string name = "");

    Texture* getTexture() const { return texture_; }
    const Rect& getRect() const { return rect_; }
    Size getSize() const { return rect_.size; }
    const std::string& getName() const { return name_; }

private:
    RefPtr<Texture> texture_;
    Rect rect_;
    std::string name_;
};

// The frames that the property list "x.plist" names, in pixels from the top left. Without a texture, "x.png" is loaded.
RefMap<std::string, SpriteFrame> readSheet(const std::string& plist, Texture* texture = nullptr);

// The frames of all sheets loaded so far, by name.
class SpriteFrameCache {
public:
    static SpriteFrameCache& get();

    void addSheet(const std::string& plist, Texture* texture = nullptr);
    void add(SpriteFrame* frame, const std::string& name);
    SpriteFrame* find(const std::string& name) const;  // null when there is none
    void clear();

private:
    RefMap<std::string, SpriteFrame> frames_;
};

}  // namespace engine
