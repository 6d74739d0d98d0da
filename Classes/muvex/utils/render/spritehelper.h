#pragma once

#include "muvex/utils/render/nodehelper.h"

namespace muvex {

// Builds sprites from image names, which mean a frame of a loaded sheet or else an image file:
//
//     spritehelper::newsprite("lock.png")->flipx(true)->add(button)->stw(24)->center(nullptr);
class spritehelper : public nodehelper {
public:
    constexpr spritehelper() = default;

    static spritehelper instance;

    static spritehelper* helper() { return &instance; }
    static spritehelper* set(engine::Sprite* sprite);
    static spritehelper* set(engine::Node* node);  // null unless it is a sprite
    static spritehelper* newsprite();              // constructed only: go on with one of the init members
    static spritehelper* newsprite(const std::string& image);
    static spritehelper* newbtn();  // an empty sprite, ready for children

    spritehelper* init();  // without a picture
    static spritehelper* init(const std::string& image);
    spritehelper* init(engine::Texture* texture);
    spritehelper* reinit(const std::string& image);  // another picture for a sprite that is in use

    spritehelper* flipx(bool flipped = true);
    spritehelper* flipy(bool flipped = true);
    spritehelper* callback(std::function<void()> onClick);  // for a muvex::Button
    spritehelper* setaliastextparameters();                 // hard pixel edges when enlarged

    engine::Node* getNode() override;
    void clearNode() override { sprite_ = nullptr; }

private:
    engine::Sprite* sprite_ = nullptr;
};

}  // namespace muvex
