/*
 * Creates or selects a sprite and then changes it through chained calls. The starters and
 * init(image) are static and work on the one shared instance, so a chain must be finished before
 * another sprite is selected. Members that find no sprite assert, skip their work and return the
 * helper.
 */
#include "muvex/utils/render/spritehelper.h"

#include "engine/render/Texture.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/view/widgets/Button.h"

namespace muvex {

using namespace engine;

constinit spritehelper spritehelper::instance;

Node* spritehelper::getNode() { return sprite_; }

spritehelper* spritehelper::set(Sprite* sprite) {
    instance.sprite_ = sprite;
    return &instance;
}

spritehelper* spritehelper::set(Node* node) {
    // A node of another type leaves the selection null, so later calls in the chain can't alter
    // the sprite selected before.
    auto* sprite = dynamic_cast<Sprite*>(node);
    Assertion::make(sprite != nullptr);
    return set(sprite);
}

spritehelper* spritehelper::newsprite() { return set(autoreleased(new Sprite)); }

spritehelper* spritehelper::newsprite(const std::string& image) {
    // The new sprite must be selected first, because init(image) fills whatever the instance
    // holds.
    newsprite();
    return init(image);
}

// The result is a plain Sprite, so callback() does not work on it; that needs a Button passed to
// set().
spritehelper* spritehelper::newbtn() { return set(Sprite::create()); }

// Returns this type so that sprite members can follow in the chain.
spritehelper* spritehelper::init() {
    nodehelper::init();
    return this;
}

spritehelper* spritehelper::init(const std::string& image) {
    if (Assertion::make(instance.sprite_ != nullptr)) ContentLoader::init(instance.sprite_, image);
    return &instance;
}

spritehelper* spritehelper::init(Texture* texture) {
    if (Assertion::make(sprite_ != nullptr)) sprite_->initWithTexture(texture);
    return this;
}

spritehelper* spritehelper::reinit(const std::string& image) {
    if (Assertion::make(sprite_ != nullptr)) ContentLoader::reinit(sprite_, image);
    return this;
}

spritehelper* spritehelper::flipx(bool flipped) {
    if (Assertion::make(sprite_ != nullptr)) sprite_->setFlippedX(flipped);
    return this;
}

spritehelper* spritehelper::flipy(bool flipped) {
    if (Assertion::make(sprite_ != nullptr)) sprite_->setFlippedY(flipped);
    return this;
}

spritehelper* spritehelper::callback(std::function<void()> onClick) {
    auto* button = dynamic_cast<Button*>(sprite_);
    if (Assertion::make(button != nullptr)) button->setCallback(std::move(onClick));
    return this;
}

spritehelper* spritehelper::setaliastextparameters() {
    // The filter belongs to the texture, so it affects other sprites that share it, and the
    // picture must be loaded before this call.
    if (Assertion::make(sprite_ && sprite_->getTexture())) sprite_->getTexture()->setFilter(Texture::Filter::Sharp);
    return this;
}

}  // namespace muvex
