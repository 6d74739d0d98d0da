/*
 * Lists the levels of one chapter as rows under a banner and starts the one that is picked. init()
 * reads pack, progress and open levels once, and the rows are made from these. A touch presses an
 * open row; letting go on the same row writes the level into the shared level id and puts up a
 * box, whose button leads to startLevel(). Back, banner buttons and start leave through
 * fadeOutAndRemoveSelf(), which lets only the first caller through and runs its function
 * afterwards.
 */
#include "quorvel/view/screens/GameplaySelectLayer.h"

#include "common/view/OnStage.h"
#include "engine/input/Press.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/board/block/Block.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/buttons/Buttons.h"
#include "quorvel/view/chapters/BannerWidget.h"
#include "quorvel/view/chapters/ChapterProgressBar.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/ScreenFlow.h"

#include <algorithm>

namespace quorvel {

using engine::ColorRgb;
using engine::Node;
using engine::Size;
using muvex::actionhelper;
using muvex::colorhelper;
using muvex::nodehelper;
using muvex::spritehelper;
using muvex::stringhelper;

namespace {

// A face of 50 raised by 4 ends at 54, so 6 units stay free below the next open row.
constexpr float ROW_HEIGHT = 60;
constexpr float FACE_HEIGHT = 50;
constexpr float ROOM_ABOVE = 100;  // from the banner to the foot of the first row
constexpr float RAISED = 4;        // the face of a row above its ledge
constexpr float PRESSED = 1;
constexpr float CLOSED_OPACITY = 40 / 255.0f;
constexpr float CLOSED_OPACITY_AT_FIRST = 80 / 255.0f;  // of the rows that come in with the list
constexpr float MARK_WIDTH = 20;

ColorRgb titleColor() { return running::model()->getColorPaletteManager()->getColor(Palette::Type::ComplementingText); }

}  // namespace

GameplaySelectLayer::GameplaySelectLayer() = default;
GameplaySelectLayer::~GameplaySelectLayer() = default;

bool GameplaySelectLayer::init() {
    Layer::init();
    const QRVGameplayModel* model = running::model();
    const int lastPack = static_cast<int>(model->getLevelPacks().size()) - 1;
    // Once the last chapter is done the id may name one more: with five packs, 5 becomes 4. pack_
    // is used from here on instead of the id.
    pack_ = std::min(model->getGameLevelId()->getPack(), lastPack);
    progress_.emplace(model->getLevelPack(pack_));
    // One entry per level, looked up with getLevelAt(item), not with the row's own index.
    open_ = progress_->getOpenLevels();
    // Made before the list, which needs the height of the banner for its upper margin. It is added
    // after the list, in addBanner().
    banner_ = engine::autoreleased(new BannerWidget);
    banner_->init();
    addList();
    addBanner();
    nodehelper::set(this)->cascadeOpacity(false);
    setTouchEnabled(true);
    return true;
}

// --- Leaving ---

bool GameplaySelectLayer::onBackButton() {
    // Refuses once leaving has begun, as touch is off by then.
    if (!isTouchEnabled()) return false;
    fadeOutAndRemoveSelf([] { flow::screens()->showChapters(true); });
    return true;
}

void GameplaySelectLayer::fadeOutAndRemoveSelf(std::function<void()> then) {
    // Touch doubles as the mark that leaving has begun. Whoever comes second is turned away, and
    // its function is dropped.
    if (!isTouchEnabled()) return;
    setTouchEnabled(false);
    common::stopInput(this);
    modal::MessageRegistry::getInstance()->hide("call-for-action");
    banner_->hide();
    // Down by the same 1.5 screen heights that the list rose by when it came in.
    actionhelper::newaction()->moveby(0.5f, engine::Vec2(0, -1.5f * nodehelper::vs.height))->easeexpout()->run(list_);
    ScreenFlow::transitionOutAndCallFunc(this, std::move(then), 1);
}

// --- The rows ---

void GameplaySelectLayer::addList() {
    const Size screen = nodehelper::vs;
    const float width = 0.95f * screen.width;
    // The last row stays above an advertisement, the first one below the banner.
    list_ = muvex::ScrollItemListWidget::createRows(
        {{width, screen.height}, {width, ROW_HEIGHT}, progress_->getLevelCount()},
        running::scene()->getBottomBannerAdHeight(), ROOM_ABOVE + banner_->getBannerHeight());
    // The three callbacks are set before build(), so that they are there for the first rows.
    list_->setItemTouchListener([this](int item, TouchEvent event, engine::Touch*) { onRowTouched(item, event); });
    list_->setItemCreateFunc([this](int item) { return createRow(item); });
    list_->setItemVisibilityChangedFunc([this](int item, bool visible) { fadeRowIn(item, visible); });
    list_->build();

    const engine::Vec2 rise(0, 1.5f * screen.height);
    // Starts 1.5 screen heights below its place and rises in one second, as long as the scrolling
    // to the last finished level takes, so both end together.
    nodehelper::set(list_)->anchor({0.5f, 0.5f})->add(this)->posr({0.5f, 0.5f})->addpos(-rise);
    actionhelper::newaction()
        ->sequence()
        ->moveby(1, rise)
        ->easeexpout()
        ->func([this] { list_->setItemVisibilityChangedFunc(nullptr); })
        ->end()
        ->run(list_);
    list_->autoScrollToPage(progress_->getLastFinished(), 1);
}

Node* GameplaySelectLayer::createRow(int item) {
    const int level = getLevelAt(item);
    const bool finished = progress_->isFinished(level);
    const bool open = open_[static_cast<std::size_t>(level)];
    const Size face(0.95f * nodehelper::vs.width, FACE_HEIGHT);
    // Seven colours in turn, by row and not by level: row 8 has the colour of row 1.
    const ColorRgb color =
        colorhelper::from(Block::getColorRGB(static_cast<BlockColor>(item % 7)))->multiplyrgb(0.9f)->get3B();

    Node* row = nodehelper::set(Node::create())->size({face.width, ROW_HEIGHT})->anchor({0.5f, 0})->get();
    // pressRow() and releaseRow() look the face up by the name "bg" and move it; text, marks and
    // stars are its children and go along.
    Node* bg = nodehelper::newscale9sprite()->size(face)->color(color)->name("bg")->get();
    nodehelper::set(bg)->anchor({0, 0})->pos({0, RAISED})->add(row);
    if (open) {
        // The ledge stays at the foot of the row behind the face, so 4 units of it show, and 1
        // while the row is pressed. A closed row can't be pressed and has none.
        nodehelper::newscale9sprite()->size(face)->color(colorhelper::from(color)->deltargb(-20))->name("extrusion");
        nodehelper::helper()->anchor({0, 0})->zorder(-1)->add(row);
    }

    muvex::labelhelper::color(titleColor())->newlabel(22, std::to_string(level + 1))->add(bg)->center(bg);
    // An open level that isn't done gets the empty mark; a finished one gets tick and stars as
    // well.
    if (open || finished) {
        spritehelper::newsprite("levelCheckmarkBg.png")->stw(MARK_WIDTH)->add(bg)->posrparent({0.1f, 0.5f});
    }
    if (finished) {
        spritehelper::newsprite("levelCompleteCheckmark.png")->anchor({0.45f, 0.3f})->stw(MARK_WIDTH);
        nodehelper::set(spritehelper::helper()->get())->add(bg)->posrparent({0.1f, 0.5f});
        addStars(bg, progress_->getStars(level));
    }
    // The opacity reaches face, ledge and text only because it cascades.
    return nodehelper::set(row)->cascadeOpacity(true)->opacity(open ? 1 : CLOSED_OPACITY)->get();
}

void GameplaySelectLayer::addStars(Node* face, int stars) {
    constexpr float WIDTH = 54;
    const Size plate(1.2f * WIDTH, 30);
    // The plate is 1.2 * 54 = 64.8 wide, so centred 37 from the end it leaves 4.6 units free
    // there.
    const float middle = -37;  // from the right end
    nodehelper::newscale9sprite("small")->size(plate)->color(ColorRgb::BLACK)->opacity(0.05f);
    nodehelper::helper()->add(face)->posrparent({1, 0.5f})->addx(middle);

    std::vector<float> offsets;
    muvex::positionhelper::getEvenDistributionAroundCenterForTotalWidth(offsets, WIDTH, 0.1f, 3);
    for (int i = 0; i < 3; ++i) {
        spritehelper::newsprite("whiteStar.png")
            ->color(i < stars ? ColorPaletteManager::starColor : ColorPaletteManager::missingStarColor)
            ->stw(15)
            ->zorder(10);
        spritehelper::helper()->add(face)->posrparent({1, 0.5f})->addx(middle + offsets[static_cast<std::size_t>(i)]);
    }
}

// While the list comes in; afterwards rows are simply there.
void GameplaySelectLayer::fadeRowIn(int item, bool visible) {
    Node* row = list_->getItemAtIndex(item);
    const float opacity = open_[static_cast<std::size_t>(getLevelAt(item))] ? 1 : CLOSED_OPACITY_AT_FIRST;
    // A row can go out of view and come back in the middle of its fade; the old fade would go on
    // beside the new one.
    row->stopAllActions();
    // A row that leaves the view gets its final opacity at once, so it is right if it returns
    // after this callback has been taken off.
    nodehelper::set(row)->opacity(visible ? 0 : opacity);
    // fadeto() counts to 255, opacity() to 1, hence the factor.
    if (visible) actionhelper::newaction()->fadeto(0.2f, static_cast<int>(opacity * 255))->run(row);
}

void GameplaySelectLayer::onRowTouched(int item, TouchEvent event) {
    // Kept before releaseRow() sets the member to -1.
    const int pressed = pressedItem_;
    if (event != TouchEvent::BEGAN) {
        // Whatever follows the first touch lifts the row again, so only a touch that ends while
        // its row is still down picks a level.
        releaseRow();
        // Without a pressed row the member is -1, and a touch beside the rows could match it; the
        // last check rules that out.
        if (event == TouchEvent::ENDED && item == pressed && item >= 0) {
            engine::Press::acted();
            offerLevel(getLevelAt(item));
        }
        return;
    }
    if (isTouchEnabled() && open_[static_cast<std::size_t>(getLevelAt(item))]) pressRow(item);
}

void GameplaySelectLayer::pressRow(int item) {
    // Lifts the row pressed before, so that at most one is down.
    releaseRow();
    pressedItem_ = item;
    list_->getItemAtIndex(item)->getChildByName("bg")->setPositionY(PRESSED);
}

void GameplaySelectLayer::releaseRow() {
    // The index is reset in the same step, so a second call finds no row and does nothing. The
    // check also covers a row that the list no longer has.
    Node* row = list_->getItemAtIndex(std::exchange(pressedItem_, -1));
    if (row) row->getChildByName("bg")->setPositionY(RAISED);
}

// The choice is written before the box is shown, so startLevel() needs no argument; it also stays
// written if the player goes back.
void GameplaySelectLayer::offerLevel(int level) {
    GameLevelId* id = running::model()->getGameLevelId();
    id->setPack(pack_);  // after the last chapter it names one that isn't there
    id->setLevel(level);
    auto* box = engine::autoreleased(new MessageRectangleLayer);
    box->addButton(ButtonType::Back, [] {});
    // The box may outlive this layer, so its button holds a reference. That keeps the object alive
    // but not in use, which is why startLevel() checks touch again.
    box->addButton(ButtonType::LetsGo, [self = engine::RefPtr(this)] { self->startLevel(); });
    flow::boxes()->showLevelCallForActionLayer(box);
}

void GameplaySelectLayer::startLevel() {
    if (!isTouchEnabled()) return;
    running::model()->getOrCreateGameLevelState(nullptr, false)->onCallForActionShown();
    // Runs after the layer has gone out and so captures nothing of it. The definition is loaded
    // before the level.
    fadeOutAndRemoveSelf([] {
        flow::levels()->loadGameDef();
        flow::levels()->loadGameLevel(GameLevelLoadSource::Selected);
    });
}

// --- The banner ---

void GameplaySelectLayer::addBanner() {
    // The banner slides its parent. Were that this layer, the rows would end too high once the banner has gone.
    Node* slide = nodehelper::set(Node::create())->zorder(1)->cascadeOpacity(false)->add(this)->get();
    // The foot of the banner is at the upper edge of the screen, so it starts out of sight. The
    // slide then goes down by exactly its height.
    nodehelper::set(banner_)->anchor({0.5f, 0})->add(slide)->posr({0.5f, 1});
    muvex::buttonhelper::set(banner_)->touchareascale(1)->registertouch();  // keeps taps from the rows behind it

    addBannerTexts();
    auto* bar = ChapterProgressBar::create(0.75f * nodehelper::vs.width);
    // The cast comes before the division: 3 of 12 gives 0.25, where whole numbers would give 0.
    bar->setProgress(static_cast<float>(progress_->countFinished()) / static_cast<float>(progress_->getLevelCount()),
                     0);
    nodehelper::set(bar)->add(banner_)->posrparent({0.5f, 0.15f});
    addBannerButton("homeIcon.png", -1, 0, [] { flow::screens()->showChapters(false); });
    addBannerButton("playIcon.png", ColorPaletteManager::backgroundOkButtonColor, 1,
                    [] { flow::levels()->continueChaper(); });

    const float height = banner_->getBannerHeight();
    actionhelper::newaction()->moveto(0.5f, {0, -height})->run(slide);
    // Runs 0.1 seconds longer than the slide, so the position is still capped when that ends.
    actionhelper::newaction()->updatefunc(0.6f, [this](float) { banner_->capPosition(); })->run(slide);
}

void GameplaySelectLayer::addBannerTexts() {
    const float width = nodehelper::vs.width;
    muvex::labelhelper::color(titleColor());
    Node* title =
        muvex::labelhelper::newlabel(17, stringhelper::get("chapter", "chapter") + " " + std::to_string(pack_ + 1))
            ->maxLineWidth(0.5f * width)
            ->add(banner_)
            ->posrparent({0.5f, 0.7f})
            ->get();
    muvex::labelhelper::color({215, 215, 215});
    // Placed by the label above it, so it has to come second.
    muvex::labelhelper::newlabel(12, stringhelper::get("chapter", "title" + std::to_string(pack_)))
        ->maxLineWidth(0.75f * width)
        ->add(banner_)
        ->x(title)
        ->offsetfromy(title, -5, -1);
}

void GameplaySelectLayer::addBannerButton(const char* icon, int color, float side, std::function<void()> then) {
    // Passes on a copy, so the button keeps its function; a second press is stopped by the touch
    // check.
    const auto leave = [this, then = std::move(then)] { fadeOutAndRemoveSelf(then); };
    Node* button = Buttons::createExcrudedButton("buttonCircleExtruded.png", "buttonCirclePressed.png", icon, leave,
                                                 true, 30, color);
    // side is 0 for the left end and 1 for the right; the shift of 30 goes inwards in both cases.
    nodehelper::set(button)->stw(35)->add(banner_)->posrparent({side, 0.5f})->addx(side == 0 ? 30 : -30);
}

}  // namespace quorvel
