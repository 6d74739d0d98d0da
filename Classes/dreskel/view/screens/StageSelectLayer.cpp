/*
 * Lists four stages as rows in a panel and opens one at a time into its details. rows_ keeps each
 * row with its place in the open list: expanding slides them all onto the first place, collapsing
 * sends them back to the stored ones. A row's index in rows_ is also the stage number that career
 * gets. details_ tells the two states apart, so a second expansion does nothing until a collapse
 * has cleared it. Choosing a stage closes the menu and starts the transition to the race.
 */
#include "dreskel/view/screens/StageSelectLayer.h"

#include "common/view/OnStage.h"
#include "common/view/screens/Arrival.h"
#include "dreskel/model/career/Career.h"
#include "dreskel/view/Flow.h"
#include "dreskel/view/screens/Overlays.h"
#include "engine/scene/Label.h"
#include "engine/ui/CheckBox.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dreskel {

using namespace muvex;
using engine::Node;
using engine::Vec2;
using overlays::placeIn;

namespace {

constexpr engine::Size STAGE_ROW{400, 60};
constexpr int STAGE_ROW_OPACITY = 76;
constexpr float ROWS_RUSH = 0.3f;  // seconds; for the rest of their way they hardly move

void slideRow(Node* row, const Vec2& to) {
    // Ends a slide still under way, and any fade of the row with it, so callers start the row's
    // own fade after this call.
    row->stopAllActions();
    actionhelper::newaction()->moveto(0.5f, to)->easeexpout()->run(row);
}

// Whatever the row shows, so that nothing shines through the one on top of the pile.
void fadeRowContents(Node* row, int opacity) {
    for (Node* child : row->getChildren()) {
        // The down button is left out because it fades and removes itself; a fade back to 255
        // would work against that.
        if (child->getName() != "down") actionhelper::newaction()->fadeto(0.25f, opacity)->run(child);
    }
}

}  // namespace

StageSelectLayer* StageSelectLayer::create() {
    auto* panel = new StageSelectLayer;
    return engine::created(panel, panel->init());
}

bool StageSelectLayer::init() {
    GameplayLayer::init();
    setName("stages");
    background_ = overlays::addPanelGround(this, {420, 290});
    Node* row = nullptr;
    // Each row is handed to the next call, which places its own below it; null makes the first one
    // start at the top.
    for (const char* title : {"Stage one", "Stage two", "Stage three", "Stage four"}) row = addButton(row, title);
    return true;
}

Node* StageSelectLayer::addButton(const Node* previous, const std::string& title) {
    // In a panel 290 high the rows stand at y = 250, 185, 120 and 55: the first 40 below the top,
    // the others a row's height and a gap of 5 further down.
    const Vec2 position = previous ? previous->getPosition() - Vec2(0, STAGE_ROW.height + 5)
                                   : placeIn(background_, 0.5f, 1) - Vec2(0, 40);
    Node* row = nodehelper::newscale9sprite("button_box.png", 0.25f)->size(STAGE_ROW)->color(200, 0, 0)->get();
    row->setOpacity(STAGE_ROW_OPACITY);
    nodehelper::set(row)->pos(position)->name(title)->add(background_);
    rows_.push_back({row, position});

    Node* label =
        labelhelper::alignLeft()->newlabel(14, title)->anchor({0, 1})->add(row)->posrparent({0.025f, 0.9f})->get();
    static_cast<engine::Label*>(label)->enableOutline({53, 33, 63, 255}, 1.5f);
    Node* details = overlays::addIcon(row, "settings", 35, placeIn(row, 0.9f, 0.5f));
    details->setName("details");
    overlays::makeButton(details, [this, row] { expandStageDetails(row); });
    // Only a picture: the row's own callback starts the race.
    overlays::addIcon(row, "play", 35, placeIn(row, 0.5f, 0.5f));

    buttonhelper::set(row)
        ->callback([this, row] { chooseStage(indexOf(row)); })
        ->touchareascale(1)
        ->donotswallowtouches()
        ->registertouch();
    return row;
}

int StageSelectLayer::indexOf(const Node* row) const {
    // A node that isn't in the list would give rows_.size(), which is no stage.
    return static_cast<int>(std::ranges::find(rows_, row, &Row::node) - rows_.begin());
}

void StageSelectLayer::chooseStage(int stage) {
    overlays::playClick();
    career::chooseStage(stage);
    removeMenu();
    flow()->showTransitionToGameplay();
}

void StageSelectLayer::removeMenu() {
    // Input stops before the panel rolls out, so that no second tap chooses another stage on the
    // way.
    common::stopInput(this);
    layerhelper::set(this)->hiderollout();
    flow()->hideMenu();
}

void StageSelectLayer::expandStageDetails(Node* chosen) {
    if (details_) return;
    common::answerAfter(this, ROWS_RUSH);  // or a double tap would press what slides under it
    for (const Row& row : rows_) {
        slideRow(row.node, rows_.front().position);
        // All rows end at the same place, so this order alone decides which one is seen.
        row.node->setLocalZOrder(row.node == chosen ? 2 : 1);
        if (row.node == chosen) continue;
        // The buried rows stop listening, or they would answer taps meant for the one above them.
        // The chosen row goes on, so a tap on it still starts its race.
        nodehelper::set(row.node)->pauselisteners(true);
        fadeRowContents(row.node, 0);
    }
    // The down button takes this very place in the row, so the details button mustn't answer there
    // any longer.
    nodehelper::set(chosen->getChildByName("details"))->pauselisteners(false);
    // The slide takes half a second; only then does the row turn from an opacity of 76 to a full
    // one and cover the pile. This has to follow slideRow(), which would stop it.
    actionhelper::newaction()->sequence()->delay(0.5f)->fadein(0.5f)->easesinein()->end()->run(chosen);
    fillDetails(indexOf(chosen));
    addDownButton(chosen);
}

void StageSelectLayer::fillDetails(int stage) {
    details_ = nodehelper::set(Node::create())->size(getContentSize())->name("stageDetails")->add(background_)->get();
    // Starts 30 units below the lower edge of the pile: with the first row at y = 250 and half a
    // row being 30, at 190.
    const Vec2 top = rows_.front().position - Vec2(0, STAGE_ROW.height / 2 + 30);

    Node* heading = addCaption("Stats:", top - Vec2(170, 0));
    addCaption(career::describe(stage), heading->getPosition() - Vec2(0, heading->getContentSize().height + 5));

    Node* above = addCaption("Expansion:", top + Vec2(40, 0));
    for (int length = 0; length < std::ssize(career::LENGTHS); ++length) {
        // Each box hangs below the one before it, the first below the heading with a wider gap.
        engine::CheckBox* box = addCheckbox(above, length == 0 ? 10 : 5, career::LENGTHS[length].name);
        box->setSelected(career::isTicked(length));
        // The box is disabled and doesn't flip by itself, so this sets the mark and then passes
        // the new state on to career.
        const auto flip = [box, length] {
            box->setSelected(!box->isSelected());
            career::tick(length, box->isSelected());
        };
        // A finger is larger than the box: its word answers too, and half the gap on either side.
        box->setEnabled(false);
        buttonhelper::set(box)->callback(flip)->touchareaanchor({1.6f, 0.5f})->touchareascale({3.4f, 1.2f});
        buttonhelper::helper()->registertouch();
        above = box;
    }
    overlays::makeButton(overlays::addIcon(details_, "game_center", 30, placeIn(details_, 0.9f, 0.1f)), nullptr);
    nodehelper::set(details_)->cascadeCandO(true);
}

Node* StageSelectLayer::addCaption(const std::string& text, const Vec2& topLeft) {
    auto* label = labelhelper::color(engine::ColorRgb::BLACK)->alignLeft()->newlabel(14, text);
    return label->anchor({0, 1})->pos(topLeft)->add(details_)->get();
}

engine::CheckBox* StageSelectLayer::addCheckbox(Node* above, float gap, const std::string& name) {
    auto* box =
        engine::CheckBox::create("widgets/checkbox/check_box_normal.png", "widgets/checkbox/check_box_active.png");
    nodehelper::set(box)->anchor({0, 0.5f})->name(name)->add(details_)->offsetfrom(above, {0, -gap}, {0, -1});
    // addCaption() anchors a text at its top left; the middle of the left side puts the word level
    // with the box.
    addCaption(name, box->getPosition() + Vec2(box->getContentSize().width + 10, 0))->setAnchorPoint({0, 0.5f});
    return box;
}

void StageSelectLayer::addDownButton(Node* row) {
    Node* down = overlays::addIcon(row, "down", 35, placeIn(row, 0.9f, 0.5f));
    buttonhelper::helper()->disableonclick(true);
    overlays::makeButton(down, [this, row, down] {
        collapseStageDetails(row);
        actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(down);
    });
}

void StageSelectLayer::collapseStageDetails(Node* chosen) {
    common::answerAfter(this, ROWS_RUSH);
    for (const Row& row : rows_) {
        slideRow(row.node, row.position);
        nodehelper::set(row.node)->unpauselisteners(true);
        fadeRowContents(row.node, 255);
        // The chosen row is opaque and takes half a second to fade back to 76, hiding the others
        // while they slide out from under it. Those never left 76, so theirs takes no time.
        actionhelper::newaction()
            ->fadeto(row.node == chosen ? 0.5f : 0, STAGE_ROW_OPACITY)
            ->easesinein()
            ->run(row.node);
    }
    if (!details_) return;
    // details_ is null at once, though the old node stays until its fade is over and then removes
    // itself.
    actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(std::exchange(details_, nullptr));
}

}  // namespace dreskel
