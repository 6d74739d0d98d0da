/*
 * Builds a screen on which parts are picked and dragged over a large block. The owner hands in the
 * parts; a touch goes through selectAt to setSelectedNode, and later moves shift the node held in
 * selectedNode_. A touch that hits no part leaves the selection as it was, so the drag then moves
 * the part chosen before.
 */
#include "quorvel/view/screens/characters/CreateCharacterLayer.h"

#include "engine/input/InputDispatcher.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace quorvel {

using engine::Touch;
using muvex::nodehelper;

bool CreateCharacterLayer::init() {
    Layer::init();
    nodehelper::set(this)->anchor({0, 0})->size(nodehelper::vs)->pos(nodehelper::vo);

    auto* shade = engine::GradientLayer::create({0, 0, 0, 0}, {0, 0, 0, 0}, {0, 1});
    // The layer itself stands at vo, so minus vo cancels that out.
    nodehelper::set(shade)->pos(-nodehelper::vo)->add(this);  // over the whole window
    muvex::actionhelper::newaction()
        ->gradientto(1, shade, {50, 50, 50, 225}, {50, 50, 50, 170})
        ->easeexpout()
        ->run(shade);
    muvex::spritehelper::newsprite("block_full_64.png")->stw(100)->name("block")->add(this)->center(this);

    auto* listener = engine::TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, engine::Event*) {
        selectAt(touch->getLocation());
        return true;
    };
    listener->onTouchMoved = [this](Touch* touch, engine::Event*) {
        if (selectedNode_) nodehelper::set(selectedNode_)->addpos(touch->getDelta());
    };
    engine::InputDispatcher::get().add(listener, this);
    return true;
}

void CreateCharacterLayer::selectAt(const engine::Vec2& place) {
    // Goes from the last part added to the first, so where parts overlap the latest one wins. The
    // test comes before the decrement takes effect, which also ends the loop at once for an empty
    // list.
    for (std::size_t i = editableNodes_.size(); i-- > 0;) {
        engine::Node* node = editableNodes_[i];
        if (muvex::buttonhelper::hitTestPoint(node, node->convertToNodeSpaceAR(place), {1, 1}, {0.5f, 0.5f})) {
            return setSelectedNode(node);
        }
    }
}

void CreateCharacterLayer::setSelectedNode(engine::Node* node) {
    // Opacity here runs to 255, while the helper below takes a fraction.
    if (selectedNode_) selectedNode_->setOpacity(255);
    selectedNode_ = node;
    if (node) nodehelper::set(node)->opacity(0.5f);
}

}  // namespace quorvel
