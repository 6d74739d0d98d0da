/*
 * Shows five boxes on a page view that slides in from the right, with an arrow on either side. A
 * box carries its pack number as a tag; a tap that hardly moves sends that number to leaveFor(),
 * which writes it into the shared level id, slides the pages out and opens the level list. Touch
 * is turned off there, so a second tap has no effect.
 */
#include "quorvel/view/screens/GameplayLevelPackSelectLayer.h"

#include "engine/base/Random.h"
#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/progress/PackProgress.h"
#include "quorvel/view/flow/ScreenFlow.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::VisibleRect;

namespace {

constexpr int PACKS = 5;
// Units between the start and the end of a touch. A move of 3 across and 4 up is exactly 5 and
// already counts as leafing.
constexpr float TAP_RADIUS = 5;
constexpr engine::Size PAGE{250, 300};
constexpr engine::Size BOX{200, 200};

}  // namespace

bool GameplayLevelPackSelectLayer::init() {
    GameplayLayer::init();
    pages_ = engine::PageView::create();
    pages_->setContentSize(PAGE);
    // A page is wider than its box, and without clipping the neighbouring pages stay in sight.
    pages_->setClippingEnabled(false);
    addArrow(true);
    addArrow(false);
    for (int pack = 0; pack < PACKS; ++pack) pages_->addPage(createPage(pack));
    pages_->setEventListener(std::bind_front(&GameplayLevelPackSelectLayer::pageViewEvent, this));

    // The lower left corner that centres the view: the middle of the screen less (125, 150). It
    // starts at the same height, one screen width to the right.
    const Vec2 place = VisibleRect::center() - Vec2(PAGE) * 0.5f;
    nodehelper::set(pages_)->pos({VisibleRect::getVisibleRect().size.width, place.y})->add(this);
    actionhelper::newaction()->moveto(1, place)->easeexpout()->run(pages_);
    return true;
}

void GameplayLevelPackSelectLayer::addArrow(bool right) {
    auto* arrow = engine::autoreleased(new muvex::SimpleButton);
    muvex::ContentLoader::init(arrow, "widgets/arrow.png");
    arrow->setFlippedX(right);
    arrow->setRadiusScale(2);
    // Its own width from the edge, or less where the box leaves no such room.
    const float width = arrow->getContentSize().width;
    // Half of the room left between arrow and box, counted in arrow widths. On a screen 280 wide,
    // 40 units are free beside the box; an arrow of 20 leaves 10 on either side, so inset is 0.5.
    // The anchor of 1.5 or -0.5 then pushes it 10 units in from the edge.
    const float inset = std::clamp(((nodehelper::vs.width - BOX.width) / 2 - width) / 2 / width, 0.0f, 1.0f);
    nodehelper::set(arrow)->anchor({right ? 1 + inset : -inset, 0.5f});
    arrow->setPosition(right ? VisibleRect::right() : VisibleRect::left());
    arrow->setCallback([this, step = right ? 1 : -1] { pages_->scrollToPage(pages_->getCurrentPageIndex() + step); });
    addButton(arrow);
}

engine::Node* GameplayLevelPackSelectLayer::createPage(int pack) {
    const std::string image = "layers/levelpack_select_box.png";
    auto* box = engine::Button::create(image, image, image);
    // Drawn anew whenever the layer is built, so a pack has no fixed colour.
    const auto color = static_cast<BlockColor>(engine::uniformInt(0, 6));
    nodehelper::set(box)->tag(pack)->color(Block::getColorRGB(color))->pos(Vec2(BOX) * 0.5f);
    box->setTouchListener(
        [this, box](engine::Ref*, engine::Button::TouchEventType type) { onButtonClicked(box, type); });
    engine::Node* page = nodehelper::set(Node::create())->size(BOX)->get();
    page->addChild(box);
    return page;
}

void GameplayLevelPackSelectLayer::onButtonClicked(const engine::Button* box, engine::Button::TouchEventType type) {
    if (type != engine::Button::TouchEventType::Ended || !isTouchEnabled()) return;
    if (box->getTouchEndPosition().distance(box->getTouchBeganPosition()) < TAP_RADIUS) leaveFor(box->getTag());
}

void GameplayLevelPackSelectLayer::leaveFor(int pack) {
    // The level list reads its pack from this id when it opens, so it has to be set before. For a
    // locked pack the id is left alone, and the list opens with what it held.
    if (PackProgress::isUnlocked(pack)) running::model()->getGameLevelId()->setPack(pack);
    pages_->scrollToPage(0);
    setTouchEnabled(false);
    const Vec2 away(VisibleRect::getVisibleRect().size.width, 0);
    // The pages are gone after 0.4 seconds, before the fade of 0.6 ends. Only then does the next
    // screen open, and the layer goes last because this sequence runs on it.
    actionhelper::newaction()->moveby(0.4f, away)->easeexpin()->run(pages_);
    nodehelper::set(this)->cascadeOpacity(true);
    actionhelper::newaction()
        ->sequence()
        ->fadeout(0.6f)
        ->easesinein()
        ->func([] { flow::screens()->showSelectLayer(); })
        ->removeself()
        ->end()
        ->run(this);
}

}  // namespace quorvel
