#include "quorvel/view/boxes/Panel.h"

#include "common/view/screens/Arrival.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/screens/GameplayCompleteLayer.h"

namespace quorvel {

using engine::Node;
using modal::MessageRegistry;
using muvex::nodehelper;

namespace {

constexpr int HOLDS_PLAY = 1;  // tag of a box that does

bool holdsPlay(const Node* box) { return box->getTag() == HOLDS_PLAY; }

// Play goes on when the last such box goes. Boxes may outlive the session that they were made in.
void onRolledOut(const Node* box) {
    if (!holdsPlay(box)) return;  // it wasn't let onto the screen
    for (const auto& other : MessageRegistry::getInstance()->getAllDisplayedMessages()) {
        if (other != box && holdsPlay(other)) return;
    }
    if (running::isRunning()) flow::levels()->unpauseGameplay();
}

// On the scene, which carries all boxes and moves aside for a result.
engine::Vec2 findScreen() {
    const auto* result = nodehelper::set(running::scene())->findchildbyclass<GameplayCompleteLayer>();
    return result && result->isTouchEnabled() ? result->getPosition() - nodehelper::vo : engine::Vec2();
}

}  // namespace

Panel::Panel(const char* id)
    : box(engine::autoreleased(new MessageRectangleLayer)),
      display(engine::autoreleased(new modal::DisplayBuilder)),
      id_(id) {
    display->disableRolloutTouch = false;
    display->shakeWhenClickedOutside = false;
}

void Panel::closeAllThatHoldPlay() {
    const auto boxes = MessageRegistry::getInstance()->getAllDisplayedMessages();  // a copy: each leaves the list
    for (const auto& box : boxes) {
        if (holdsPlay(box)) muvex::layerhelper::set(box)->hiderollout();
    }
}

bool Panel::mayOpen() const { return MessageRegistry::getInstance()->canDiplay(id_, true); }

void Panel::makeModal() {
    display->disableRolloutTouch = true;
    display->shakeWhenClickedOutside = true;
    display->swallowTouches = true;
}

Node* Panel::addContent(const engine::Size& size) {
    content_ = nodehelper::set(Node::create())->anchor({0, 0})->size(size)->get();
    return content_;
}

void Panel::open(const std::string& title, const std::string& text) {
    box->setName(id_);
    box->setMessage(title, text);
    if (content_) {
        const engine::Size size = content_->getContentSize();
        box->setSize({size.width, size.height + frameHeight_});
    }
    box->init();
    if (content_) nodehelper::set(content_)->add(box)->pos(box->getCenterContainerPoint());

    display->message = box;
    display->rolloutOffset = findScreen();
    if (holdsPlay_) {
        muvex::layerhelper::set(box)->addrolloutlistener([box = box.get()] { onRolledOut(box); });
    }
    MessageRegistry::getInstance()->display(*display);
    if (!box->getParent()) return;
    // A second quick tap must not reach what lies behind it.
    if (!display->disableRolloutTouch) common::answerAfter(box, MessageRegistry::ARRIVAL_SECONDS);
    if (!holdsPlay_) return;
    // Only now: the boxes that it takes the place of have just let play go on.
    box->setTag(HOLDS_PLAY);
    flow::levels()->pauseGameplay();
}

Node* TextButton::addTo(Node* parent, const engine::Vec2& position) const {
    muvex::buttonhelper::helper()->donotswallowtouches()->stopSwallowingOnExit();
    Node* button = Buttons::createExcrudedButton(size, color, onClick, true);
    nodehelper::set(button)->add(parent)->pos(position);
    muvex::labelhelper::newlabel(16, text)->scaleToMaxWidth(textShare * size.width)->add(button)->center(button);
    return button;
}

Node* RoundButton::addTo(Node* parent, const engine::Vec2& position) const {
    muvex::buttonhelper::helper()->donotswallowtouches()->stopSwallowingOnExit();
    Node* button = Buttons::createExcrudedButton("buttonCircleExtruded.png", "buttonCirclePressed.png", icon, onClick,
                                                 disableOnClick, 30, -1);
    return nodehelper::set(button)->name(name)->add(parent)->pos(position)->get();
}

}  // namespace quorvel
