/*
 * Sets up screen objects and collision chains from the properties of parsed entities. An
 * ImageLocator first gets the level's folder and then turns an entity's name and numbers into file
 * names. Objects with a picture go through place(), so they share one anchor and z-order. The
 * functions that use a locator check the needed properties before reading them, and add no picture
 * when one is missing.
 */
#include "muvexparser/model/parser/ParserUtil.h"

#include "engine/app/Director.h"
#include "muvex/model/core/ScreenObject.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/StringUtils.h"

namespace muvex::parser {

using engine::Vec2;

namespace {

constexpr int BACKGROUND = -10;  // z-order

// The zero anchor makes the position that of the picture's corner, so tile offsets can be added
// without knowing any picture's size.
void place(ScreenObject* object, const std::string& image, const Vec2& position) {
    ContentLoader::init(object, image);
    object->setAnchorPoint(Vec2());
    object->setPosition(position);
    object->setLocalZOrder(BACKGROUND);
}

bool hasPlace(const ParsableEntity* entity) {
    return Assertion::make(entity->hasProperty("idx") && entity->hasProperty("pos"));
}

}  // namespace

void ImageLocator::initForLevel(const std::string& path, int level) {
    path_ = path;
    StringUtils::replace(path_, "{level}", StringUtils::toString(level));
}

std::string ImageLocator::getImage(const std::string& name, int index) const {
    return path_ + "/" + name + StringUtils::toString(index) + ".png";
}

// The underscore keeps the two numbers apart: index 1 with tile 12 gives "rock1_12.png", index 11
// with tile 2 "rock11_2.png".
std::string ImageLocator::getTiledImage(const std::string& name, int index, int tile) const {
    return path_ + "/" + name + StringUtils::toString(index) + "_" + StringUtils::toString(tile) + ".png";
}

ImageLocator* ParserUtil::createLevelImageLocator(ParsableEntity* entity, int level) {
    auto* locator = autoreleased(new ImageLocator);
    locator->initForLevel(entity->getString("image_output"), level);
    return locator;
}

// Goes through all properties rather than looking them up by name, so of several with one name the
// last wins, and a missing one leaves the object as it is.
void ParserUtil::initScreenObject(ParsableEntity* entity, ScreenObject* object) {
    for (const auto& property : entity->properties) {
        if (property->name == "pos") {
            object->setPosition(ParsableEntityProperty::getPoint(property));
        } else if (property->name == "rot") {
            // Files count counter-clockwise.
            object->setRotation(static_cast<float>(-ParsableEntityProperty::getInt(property)));
        } else if (property->name == "size") {
            // The picture must be loaded before this, since its width is the measure: a size of
            // 120 on a width of 60 gives scale 2.
            const float width = object->getContentSize().width;
            if (!Assertion::make(width > 0)) continue;
            object->setScale(ParsableEntityProperty::getPoint(property).x / width);
        }
    }
}

void ParserUtil::initScreenObject(ImageLocator* locator, ParsableEntity*, ParsableEntity* entity,
                                  ScreenObject* object) {
    if (!hasPlace(entity)) return;
    place(object, locator->getImage(entity->name, entity->getInt("idx")), entity->getPoint("pos"));
}

void ParserUtil::initTiledWorldObject(ImageLocator* locator, ParsableEntity*, ParsableEntity* entity,
                                      TiledWorldObject* object) {
    Assertion::make(entity->hasProperty("chain"));  // initChain will miss it
    if (!Assertion::make(entity->hasProperty("tiles")) || !hasPlace(entity)) return;

    constexpr size_t TILE_LENGTH = 5;  // the tile's number, its x and y in pixels, and two numbers that nobody needs
    const auto& tiles = entity->getInts("tiles");
    const float unitsPerPixel = 1 / engine::Director::get().getContentScaleFactor();
    // Takes whole groups only: 12 numbers give two tiles, and the last two numbers are passed
    // over.
    for (size_t i = 0; i + TILE_LENGTH <= tiles.size(); i += TILE_LENGTH) {
        const Vec2 offset(static_cast<float>(tiles[i + 1]), static_cast<float>(tiles[i + 2]));
        auto* tile = ScreenObject::create();
        place(tile, locator->getTiledImage(entity->name, entity->getInt("idx"), tiles[i]),
              entity->getPoint("pos") + offset * unitsPerPixel);
        object->addTile(tile);
    }
}

void ParserUtil::initChain(ParsableEntity* entity, CollidableChain* object) {
    if (Assertion::make(entity->hasProperty("chain"))) object->initCollisionChain(entity->getPoints("chain"));
}

}  // namespace muvex::parser
