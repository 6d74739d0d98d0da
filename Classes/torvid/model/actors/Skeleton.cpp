/*
 * Loads a figure and lets it blink, wear colours and carry images. Slots are found by name, and a
 * bone through its slot. Blinking and carrying are actions without end: the first runs on the
 * hidden eyelids_, the second on the carried image, where detaching finds it by its tag.
 */
#include "torvid/model/actors/Skeleton.h"

#include "engine/frame/ActionManager.h"
#include "muvex/utils/render/ActionUtils.h"

#include <regex>

namespace torvid::model {

using muvex::actionhelper;

namespace {

constexpr int ATTACH_TAG = 20;

}  // namespace

Skeleton* Skeleton::create(const std::string& name) {
    auto* node = engine::SkeletonNode::create("skeleton/" + name + ".json", "skeleton/" + name + ".atlas");
    const engine::Size size = node->getPoseBounds().size;
    // A pose without width is taken as a sign that the files gave no figure.
    if (size.width <= 0) return nullptr;
    node->setContentSize(size);

    auto* skeleton = engine::autoreleased(new Skeleton);
    skeleton->node_ = node;
    return skeleton;
}

void Skeleton::createEyeBlinking(const std::string& slotName) {
    const auto* slot = node_->findSlot(slotName);
    if (!slot) return;
    float& open = node_->getBone(*slot).scale.y;
    // One round takes 1.9 seconds: the eye's height falls from 1 to 0 in 0.1, grows back in 0.3
    // and rests for 1.5.
    engine::Action* blinking = actionhelper::newaction()
                                   ->forever()
                                   ->sequence()
                                   ->updatefunc(0.1f, [&open](float progress) { open = 1 - progress; })
                                   ->updatefunc(0.3f, [&open](float progress) { open = progress; })
                                   ->delay(1.5f)
                                   ->end()
                                   ->end()
                                   ->getaction();
    eyelids_->getActionManager()->run(blinking, eyelids_.get(), false);
}

// Parts are held between 0 and 1, so 1.4 becomes 1, and the slot ends up opaque whatever alpha is
// passed.
void Skeleton::setSlotColor(const engine::ColorRgbaF& color, const std::string& pattern) {
    const auto held = [](float part) { return std::clamp(part, 0.0f, 1.0f); };
    const std::regex names(pattern);
    for (auto& slot : node_->getSlots()) {
        if (std::regex_match(slot.name, names)) slot.color = {held(color.r), held(color.g), held(color.b), 1};
    }
}

void Skeleton::attachImageToBone(engine::Node* image, const std::string& slotName) {
    const auto* slot = node_->findSlot(slotName);
    if (!image || !slot) return;

    // The counted reference to the figure keeps the slot pointer usable as long as the action
    // lives. The image is held by a bare pointer, as the action runs on the image itself.
    const auto follow = [figure = node_, slot, image](float) {
        // A figure that has left the stage has no place in the world any more: what it carried stays behind.
        if (!figure->getParent()) return;
        const engine::Vec2 hand = figure->convertToWorldSpace(figure->getBone(*slot).position);
        image->setPosition(image->getParent()->convertToNodeSpace(hand));
    };
    // Places the image at once instead of at the action's first step. It needs a parent by now if
    // the figure is on stage.
    follow(0);
    actionhelper::newaction()->forever()->updatefunc(1, follow)->end()->tag(ATTACH_TAG)->run(image);
}

void Skeleton::detachImageFromBone(engine::Node* image) {
    if (image) image->stopActionByTag(ATTACH_TAG);
}

void Skeleton::destroy() {
    // The list is emptied before the calls, so the destructor repeats none of them after an
    // earlier destroy().
    for (const auto& callback : std::exchange(destroyCallbacks_, {})) callback();
}

}  // namespace torvid::model
