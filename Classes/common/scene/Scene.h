#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Rect.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <string>
#include <vector>

namespace engine {
class Sprite;
}

namespace common {

// One picture of a scene, placed on the screen.
class Image : public engine::Ref {
public:
    Image();
    ~Image() override;

    // Scaled to the width and put at the centre; the caller adds it to a parent.
    engine::Sprite* createSprite();
    engine::Rect getRect() const;

    engine::Vec2 center;
    engine::Size size;
    std::string filePath;
    std::string name;
    int zOrder = 0;
    bool placeholder = false;                  // marks a place; the game puts something else there
    muvex::AtomicRef<engine::Sprite*> sprite;  // the one made last
};

// The pictures of a panel or a screen, as laid out in the text file "scene.txt" of a folder.
class Scene : public engine::Ref {
public:
    static Scene* create(const std::string& directory);  // a missing file gives an empty scene

    // Names must match whole. Null when there is none.
    virtual Image* getImage(const std::string& name);
    virtual Image* getImage(const std::string& name, int index);  // from 0, among those of this name
    virtual std::vector<Image*> getImages(const std::string& name);
    virtual std::vector<Image*> getImagesRegExp(const std::string& pattern);

    // For pictures without which a screen is broken: the log names the file and one that is missing, once.
    Image* require(const std::string& name, int index = 0);
    bool requireAll(const std::vector<std::string>& names);  // a name that stands twice must be there twice

    engine::RefVector<Image> images;  // in file order

private:
    std::string file_;
};

}  // namespace common
