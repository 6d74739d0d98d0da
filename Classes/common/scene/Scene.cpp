/*
 * Turns a folder's parsed pictures into records that a game can look up by name and make sprites
 * from. create() copies what the parser has already mapped to the visible size, so nothing here
 * scales a position again. Lookups by an exact name end in getImages(), which scans the list in
 * file order; require() and requireAll() add the logging.
 */
#include "common/scene/Scene.h"

#include "common/scene/SceneParser.h"
#include "engine/base/LogOnce.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/spritehelper.h"

#include <algorithm>
#include <regex>

namespace common {

using namespace muvex;

Image::Image() = default;
Image::~Image() = default;

engine::Sprite* Image::createSprite() {
    // The record holds one sprite, so calling this while the earlier one is still set trips the
    // assertion.
    Assertion::make(sprite == nullptr);
    sprite = spritehelper::newsprite(filePath)->stw(size.width)->pos(center)->getsprite();
    return sprite;
}

// A centre of (100, 50) and a size of 40 by 20 give the origin (80, 40).
engine::Rect Image::getRect() const { return {center - engine::Vec2(size) * 0.5f, size}; }

Scene* Scene::create(const std::string& directory) {
    auto* scene = autoreleased(new Scene);
    scene->file_ = directory + "/scene.txt";
    for (const ParserImage* parsed : SceneParser::create(directory, nodehelper::vs, 1)->images) {
        auto* image = autoreleased(new Image);
        image->center = parsed->rect.getCenter();
        image->size = parsed->rect.size;
        image->filePath = parsed->getFilePath();
        image->name = parsed->name;
        image->zOrder = parsed->zOrder;
        image->placeholder = parsed->placeholder;
        scene->images.pushBack(image);
    }
    return scene;
}

Image* Scene::getImage(const std::string& name) { return getImage(name, 0); }

Image* Scene::getImage(const std::string& name, int index) {
    const std::vector<Image*> named = getImages(name);
    // A negative index, or one past the last match, gives null.
    return index >= 0 && index < static_cast<int>(named.size()) ? named[index] : nullptr;
}

Image* Scene::require(const std::string& name, int index) {
    Image* image = getImage(name, index);
    if (!image) engine::logErrorOnce(file_, "%s lacks the picture %s", file_.c_str(), name.c_str());
    return image;
}

bool Scene::requireAll(const std::vector<std::string>& names) {
    return std::ranges::all_of(names, [&](const std::string& name) {
        // Asks for the last of the copies needed: a name listed twice asks for index 1, which
        // exists only if two pictures bear it. The search stops at the first name that fails.
        return require(name, static_cast<int>(std::ranges::count(names, name)) - 1);
    });
}

std::vector<Image*> Scene::getImages(const std::string& name) {
    std::vector<Image*> found;
    for (Image* image : images) {
        if (image->name == name) found.push_back(image);
    }
    return found;
}

std::vector<Image*> Scene::getImagesRegExp(const std::string& pattern) {
    // A malformed pattern makes std::regex throw.
    const std::regex expression(pattern);
    std::vector<Image*> found;
    for (Image* image : images) {
        if (std::regex_match(image->name, expression)) found.push_back(image);
    }
    return found;
}

}  // namespace common
