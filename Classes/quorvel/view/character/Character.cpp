/*
 * Builds the picture of a choosable character under one lasting node. setState empties that node
 * and fills it again, with the portrait for available and selected characters and a tinted outline
 * with a help icon for the others, and adds a faint shadow in each case. create stores the
 * portrait name and the size before it calls setState, because both are read while the picture is
 * built.
 */
#include "quorvel/view/character/Character.h"

#include "engine/render/SpriteFrame.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/character/SingleColorSprite.h"

namespace quorvel {

using engine::Node;
using muvex::nodehelper;
using muvex::spritehelper;

Character* Character::create(const std::string& portrait, State state, int index, const engine::Size& size) {
    auto* character = engine::autoreleased(new Character);
    character->portrait_ = portrait;
    character->index_ = index;
    character->size_ = size;
    character->setState(state);
    return character;
}

void Character::setState(State state) {
    state_ = state;
    // The node is kept from state to state, so whoever shows it needs no new one.
    if (!node_) node_ = Node::create();
    node_->removeAllChildren();

    const bool known = state == State::Available || state == State::Selected;
    if (Node* portrait = known ? createPortrait() : createOutline()) node_->addChild(portrait);
    spritehelper::newsprite("levelPackCharacterShadow.png")->color(engine::ColorRgb::BLACK)->opacity(0.15f);
    spritehelper::helper()->add(node_)->stwparentaware(60)->y(-50);
}

Node* Character::createPortrait() const {
    engine::SpriteFrame* frame = engine::SpriteFrameCache::get().find(portrait_);
    return frame ? nodehelper::set(engine::Sprite::createWithSpriteFrame(frame))->sth(size_.width)->get() : nullptr;
}

Node* Character::createOutline() const {
    Node* outline = SingleColorSprite::create(portrait_);
    if (!outline) return nullptr;
    nodehelper::set(outline)->color(111, 132, 173)->stw(size_.width);
    spritehelper::newsprite("helpIcon.png")->add(outline)->stwparentaware(20)->center(outline);
    return outline;
}

}  // namespace quorvel
