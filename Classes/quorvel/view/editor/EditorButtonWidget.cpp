/*
 * Builds a button from a title and two faces on the same spot, only one of which is visible at a
 * time. The title is made first because the faces take their size from it. The touch listener then
 * switches the faces and runs the callback when a touch begins.
 */
#include "quorvel/view/editor/EditorButtonWidget.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/NineSlice.h"
#include "muvex/utils/render/labelhelper.h"

namespace quorvel {

namespace {

constexpr engine::ColorRgb EDITOR_TITLE_COLOR{159, 168, 176};

}  // namespace

EditorButtonWidget::EditorButtonWidget(std::string text, std::function<void()> callback)
    : text_(std::move(text)), callback_(std::move(callback)) {}

bool EditorButtonWidget::init() {
    if (!Sprite::init()) return false;
    // The order of 1 keeps the title above the faces, which are added after it.
    title_ = muvex::labelhelper::font("GameSans-Bold")->newlabel(12, text_)->zorder(1)->add(this)->get();
    const auto addFace = [this](const char* picture) {
        auto* face = engine::NineSlice::create(picture);
        return muvex::nodehelper::set(face)
            ->size(muvex::nodehelper::getscaledsize(title_) + engine::Size(24, 14))
            ->anchor({0.5f, 0.5f})
            ->add(this)
            ->get();
    };
    face_ = addFace("editor/button.png");
    lit_ = addFace("editor/buttonHighlighted.png");
    setHighlighted(false);

    const auto isOn = [this](engine::Touch* touch) {
        // The face's box is in this node's coordinates, so the touch has to be converted first.
        return face_->getBoundingBox().containsPoint(convertToNodeSpace(touch->getLocation()));
    };
    auto* touches = engine::TouchListener::create();
    touches->setSwallowTouches(true);
    touches->onTouchBegan = [this, isOn](engine::Touch* touch, engine::Event*) {
        // A touch that begins elsewhere is refused and left to others.
        if (!isOn(touch)) return false;
        setHighlighted(true);
        onClick();
        return true;
    };
    // Sliding off and back on changes only the light; the callback runs once a touch.
    touches->onTouchMoved = [this, isOn](engine::Touch* touch, engine::Event*) { setHighlighted(isOn(touch)); };
    touches->onTouchEnded =
        touches->onTouchCancelled = [this](engine::Touch*, engine::Event*) { setHighlighted(false); };
    engine::InputDispatcher::get().add(touches, this);
    return true;
}

void EditorButtonWidget::setHighlighted(bool highlighted) {
    face_->setVisible(!highlighted);
    lit_->setVisible(highlighted);
    title_->setColor(highlighted ? engine::ColorRgb::WHITE : EDITOR_TITLE_COLOR);
}

}  // namespace quorvel
