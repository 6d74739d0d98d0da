/*
 * Moves the given nodes onto a dark layer that swallows touches, and moves them back when OK is
 * pressed. The constructor notes where each node was, init() lifts them, and close() starts a fade
 * at whose end putBack() returns them. Play is unpaused as soon as the fade begins.
 */
#include "quorvel/view/boxes/ModalFocusMessageLayer.h"

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/layerhelper.h"
#include "muvex/view/widgets/Button.h"
#include "quorvel/view/flow/LevelFlow.h"

namespace quorvel {

using engine::Node;

namespace {

// Shared by the layer, the OK button and the homeless nodes, so that all have faded before the
// layer is removed.
constexpr float FADE_SECONDS = 0.5f;
constexpr const char* OK_BUTTON = "okButton";

// Its actions go on, and it stays where it is on the screen.
void moveTo(Node* node, Node* parent, int zOrder) {
    // The world position has to be taken while the node still has its old parent.
    const engine::Vec2 place = parent->convertToNodeSpace(node->convertToWorldSpaceAR({}));
    node->removeFromParent(false);
    parent->addChild(node, zOrder);
    node->setPosition(place);
}

void fadeOut(Node* node) { muvex::actionhelper::newaction()->fadeout(FADE_SECONDS)->run(node); }

}  // namespace

ModalFocusMessageLayer::ModalFocusMessageLayer(const std::vector<Node*>& nodes) {
    // Parent and order are noted now, because lifting the nodes changes both.
    for (Node* node : nodes) focused_.push_back({node, node->getParent(), node->getLocalZOrder()});
}

bool ModalFocusMessageLayer::init() {
    initWithColor({0, 0, 0, 0});
    int lifted = 0;
    for (const Focused& focused : focused_) {
        if (focused.parent) {
            // The orders 0, 1, 2 follow the list, so a later node lies above an earlier one.
            moveTo(focused.node, this, lifted++);
        } else {
            addChild(focused.node);
        }
    }
    muvex::nodehelper::set(this)->swallowalltouches();
    addOkButton();

    setOpacity(0);
    muvex::actionhelper::newaction()->fadeto(FADE_SECONDS, 200)->run(this);
    return true;
}

void ModalFocusMessageLayer::addOkButton() {
    auto* button = engine::autoreleased(new muvex::SimpleButton);
    muvex::ContentLoader::init(button, "widgets/buttonbg.png");
    button->setPosition(muvex::VisibleRect::percent(0.5f, 0.5f));
    button->addText("Ok");
    button->setCascadeOpacityEnabled(true);
    button->setCallback([this] { close(); });
    // 99 keeps the button above the lifted nodes as long as there are fewer than a hundred of
    // them.
    addChild(button, 99, OK_BUTTON);
}

muvex::SimpleButton* ModalFocusMessageLayer::getOkButton() const {
    return dynamic_cast<muvex::SimpleButton*>(getChildByName(OK_BUTTON));
}

void ModalFocusMessageLayer::close() {
    if (Node* button = getOkButton()) fadeOut(button);
    for (const Focused& focused : focused_) {
        if (!focused.parent) fadeOut(focused.node);
    }
    // The nodes go back before the layer removes itself; otherwise they would leave the screen
    // with it.
    muvex::actionhelper::newaction()
        ->sequence()
        ->fadeout(FADE_SECONDS)
        ->func([this] { putBack(); })
        ->removeself()
        ->end()
        ->run(this);
    flow::levels()->unpauseGameplay();
}

void ModalFocusMessageLayer::putBack() {
    // Empties the list first, so a second call would find nothing. The old list lives until the
    // loop ends and keeps the nodes alive while they have no parent.
    for (const Focused& focused : std::exchange(focused_, {})) {
        // A parent that has left the stage meanwhile wants nothing back.
        if (focused.parent && focused.parent->isRunning()) moveTo(focused.node, focused.parent, focused.zOrder);
    }
}

}  // namespace quorvel
