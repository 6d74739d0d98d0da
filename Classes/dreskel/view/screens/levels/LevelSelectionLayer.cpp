/*
 * Fills a list with rows, slides it up from below the screen and turns its events into taps on a
 * row. A tap takes two paths: a touch listener notes where the finger lifts, then the list reports
 * the released row, and onCellTap() gives that row the noted place. A row that wants to play calls
 * back into playLevel(), which slides the list out and starts the race again.
 */
#include "dreskel/view/screens/levels/LevelSelectionLayer.h"

#include "dreskel/view/Flow.h"
#include "dreskel/view/screens/Overlays.h"
#include "dreskel/view/screens/levels/LevelSelectionCell.h"
#include "dreskel/view/screens/levels/SelectionCellBox.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dreskel {

using namespace muvex;
using engine::Vec2;

LevelSelectionLayer* LevelSelectionLayer::create() {
    auto* screen = new LevelSelectionLayer;
    return engine::created(screen, screen->init());
}

bool LevelSelectionLayer::init() {
    GameplayLayer::init();
    setName("levels");
    // A screen 320 wide gives 2/3, while one of 960 stays at 1, so rows are shrunk but not
    // enlarged.
    const float fit = std::min(1.0f, VisibleRect::getVisibleRect().size.width / 480);  // a row is as wide as a phone
    overlays::fillScreen(this, fit);
    addList();
    noteWhereFingersLift();
    nodehelper::set(this)->swallowalltouches();
    return true;
}

void LevelSelectionLayer::addList() {
    const engine::Size room = getContentSize();
    list_ = engine::ListView::create();
    // Dividing by the scale keeps the strip at 50 on the screen: at a scale of 0.5 it takes 100 of
    // the layer's own units.
    list_->setContentSize({room.width, room.height - 50 / getScale()});  // below the coin counter
    list_->setItemsMargin(ROW_GAP);
    for (int row = 0; row < rowCount(); ++row) {
        list_->pushBackItem(LevelSelectionCell::create(row, [this](int row, int box) { playLevel(row, box); }));
    }
    list_->setEventListener([this](Ref*, engine::ListView::EventType type) {
        // Only the release counts, because touchLocation_ is written when the finger lifts and
        // would still hold the previous tap at the start of a press.
        if (type == engine::ListView::EventType::ItemReleased) rowTouched(list_->getSelectedIndex());
    });
    list_->setScrollListener([this](Ref*, engine::ScrollView::EventType type) {
        if (type == engine::ScrollView::EventType::Scrolled) listScrolled();
    });

    // The list starts one full height too low, and the action below moves it up by the same
    // height. The two must stay equal for it to come to rest at 0.
    nodehelper::set(list_)->anchor({0, 0})->y(-room.height)->add(this);
    actionhelper::newaction()->moveby(1, Vec2(0, room.height))->easeexpout()->run(list_);
}

// The list says which row was tapped, but not where. This node lies in front of it and hears first.
void LevelSelectionLayer::noteWhereFingersLift() {
    auto* listener = engine::TouchListener::create();
    // The touch has to be accepted here for its end to be reported to this listener.
    listener->onTouchBegan = [](engine::Touch*, engine::Event*) { return true; };
    listener->onTouchEnded = [this](engine::Touch* touch, engine::Event*) { touchLocation_ = touch->getLocation(); };
    engine::InputDispatcher::get().add(listener, nodehelper::set(engine::Node::create())->add(this)->get());
}

LevelSelectionCell* LevelSelectionLayer::rowAt(int row) const {
    // The cast gives null both for a missing item and for one of another type, so callers have to
    // test the result.
    return dynamic_cast<LevelSelectionCell*>(list_->getItem(row));
}

engine::Size LevelSelectionLayer::rowSize(int) const {
    // The sprites are made only to read the size of their pictures and are never added to the
    // scene.
    const auto sizeOf = [](const char* picture) { return spritehelper::newsprite(picture)->get()->getContentSize(); };
    const engine::Size tile = sizeOf(LevelSelectionCell::TILE_PICTURE);
    return {tile.width + sizeOf(SelectionCellBox::PICTURE).width + ROW_GAP, tile.height + ROW_GAP};
}

void LevelSelectionLayer::onCellTap(int row, const Vec2& location) {
    if (LevelSelectionCell* cell = rowAt(row)) cell->onTap(location);
}

void LevelSelectionLayer::playLevel(int, int) {
    actionhelper::newaction()->moveby(0.5f, Vec2(0, -getContentSize().height))->easeexpin()->run(list_);
    overlays::flash(getParent());
    overlays::fadeAway(this, [] { flow()->restartRace(); });
}

}  // namespace dreskel
