/*
 * Builds a button step by step on one shared instance, which holds the face, the base and the
 * depth of the button in progress. newPressButton() or set() starts a new one and replaces that
 * state, so one chain must be finished before the next begins. The order within a chain matters
 * too: the size comes first, as the base's position and the icons are worked out from it, then the
 * extrusion, and registerTouch() after both.
 */
#include "quorvel/view/buttons/pressbuttonhelper.h"

#include "engine/scene/Node.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace quorvel {

using engine::Node;

pressbuttonhelper pressbuttonhelper::instance;

namespace {

constexpr float LIP = 2;            // what is seen of the base under a pressed face
constexpr float ICON_SHARE = 0.8f;  // of the button's height

}  // namespace

pressbuttonhelper* pressbuttonhelper::newPressButton() {
    set(nodehelper::newscale9sprite()->get());
    // The base is made after set(), which would otherwise clear it again. As a child of the face
    // with a negative z-order it is drawn behind it.
    instance.base_ = nodehelper::newscale9sprite()->zorder(-1)->add(instance.face_)->get();
    return &instance;
}

// Forgets the previous button's base and depth, so that later calls can't touch them. With no
// base, the calls that would size, colour or lower it leave it out.
pressbuttonhelper* pressbuttonhelper::set(Node* face) {
    instance.face_ = face;
    instance.base_ = nullptr;
    instance.extrusion_ = 0;
    instance.setNode(face);
    return &instance;
}

// Centring the base undoes an earlier extrusion(), so the size has to be set before it.
pressbuttonhelper* pressbuttonhelper::size(const engine::Size& size) {
    nodehelper::set(face_)->size(size);
    if (base_) nodehelper::set(base_)->size(size)->center(nullptr);
    return this;
}

pressbuttonhelper* pressbuttonhelper::fgColor(const engine::ColorRgb& color, bool darkerBase) {
    face_->setColor(color);
    return darkerBase ? bgColor(muvex::colorhelper::from(color)->deltargb(-20)->get3B()) : this;
}

pressbuttonhelper* pressbuttonhelper::bgColor(const engine::ColorRgb& color) {
    if (base_) base_->setColor(color);
    return this;
}

// The shift is relative to where the base is. Two calls with 6 would lower it by 12 and still
// leave a depth of 6 for the press.
pressbuttonhelper* pressbuttonhelper::extrusion(float depth) {
    extrusion_ = depth;
    if (base_) nodehelper::set(base_)->addy(-depth);
    return this;
}

pressbuttonhelper* pressbuttonhelper::addLabelCenter(const std::string& text, int fontSize) {
    muvex::labelhelper::newlabel(fontSize, text)->add(face_)->center(nullptr);
    return this;
}

pressbuttonhelper* pressbuttonhelper::addLabelBottomLeft(const std::string& text, int fontSize) {
    muvex::labelhelper::newlabel(fontSize, text)->anchor({0, 0})->add(face_)->posrparent({0, 0.1f})->addx(10);
    return this;
}

// The name is how setShowPressedIcon() finds the icon later. Its height is taken from the face as
// it is now, hence the size before the icons.
Node* pressbuttonhelper::addIcon(const std::string& image, const std::string& name) {
    return muvex::spritehelper::newsprite(image)->name(name)->add(face_)->sth(height(face_) * ICON_SHARE)->get();
}

pressbuttonhelper* pressbuttonhelper::addIconRight(const std::string& image) {
    Node* icon = addIcon(image, "icon");
    // Leaves a tenth of the face's height on the right, as much as ICON_SHARE leaves above and
    // below. On a face of 120 by 40, an icon 32 wide has its middle at 120 - 16 - 4 = 100.
    nodehelper::set(icon)->posrparent({1, 0.5f})->addx(-width(icon) / 2 - height(face_) * 0.1f);
    return this;
}

pressbuttonhelper* pressbuttonhelper::addIconCenter(const std::string& image) {
    nodehelper::set(addIcon(image, "icon"))->center(nullptr);
    return this;
}

// Takes over the ordinary icon's position as it is at this moment, so that icon must be added and
// placed first.
pressbuttonhelper* pressbuttonhelper::addPressedIcon(const std::string& image, bool show) {
    Node* pressed = addIcon(image, "pressedIcon");
    if (const Node* icon = face_->getChildByName("icon")) pressed->setPosition(icon->getPosition());
    return setShowPressedIcon(show);
}

pressbuttonhelper* pressbuttonhelper::setShowPressedIcon(bool show) {
    if (Node* pressed = face_->getChildByName("pressedIcon")) pressed->setVisible(show);
    if (Node* icon = face_->getChildByName("icon")) icon->setVisible(!show);
    return this;
}

pressbuttonhelper* pressbuttonhelper::callback(std::function<void()> onClick) {
    buttonhelper::callback(std::move(onClick));
    return this;
}

// The base is the face's child: it moves the other way to stay where it is.
pressbuttonhelper* pressbuttonhelper::registerTouch() {
    // The base is captured by value, because by the time of a touch the shared instance may be
    // holding another button.
    const auto move = [base = base_](Node* face, float by) {
        face->setPositionY(face->getPositionY() + by);
        if (base) base->setPositionY(base->getPositionY() - by);
    };
    // Worked out once, so extrusion() has to come before. With a depth of 6 the face sinks by 4
    // and the base rises by 4 within it, which leaves 2 units of the base in view.
    const float sink = extrusion_ - LIP;
    buttonhelper::set(face_)
        ->donotswallowtouches()
        ->settouchstartfunc([move, sink](Node* face) { move(face, -sink); })
        ->settouchendfunc([move, sink](Node* face) { move(face, sink); })
        ->registertouch();
    return this;
}

}  // namespace quorvel
