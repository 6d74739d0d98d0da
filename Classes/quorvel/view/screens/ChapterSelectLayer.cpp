/*
 * Builds a carousel of seven pages and lets the page in the middle decide what else is seen. The
 * pager asks createPage() for its pages and reports each change to onPageChanged(), which moves
 * the dots, the header and the progress and wakes or rests the menu's character and the credits'
 * avatar. Starting from the menu or opening a chapter goes through transitionOut(), which clears
 * the screen before it hands control to the flow functions. `inactive_` spans building and
 * leaving, and keeps page changes and taps without effect in both.
 */
#include "quorvel/view/screens/ChapterSelectLayer.h"

#include "common/view/OnStage.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "muvex/view/widgets/DotsWidgets.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/color/ColorPaletteManager.h"
#include "quorvel/model/progress/PackProgress.h"
#include "quorvel/view/QRVGameplayScene.h"
#include "quorvel/view/Running.h"
#include "quorvel/view/boxes/ModalMessageRegistry.h"
#include "quorvel/view/boxes/options/CreditsLayer.h"
#include "quorvel/view/chapters/ChapterCard.h"
#include "quorvel/view/chapters/ChapterProgressBar.h"
#include "quorvel/view/chapters/TransitionTitleLabel.h"
#include "quorvel/view/chapters/TransitionTitleSubLabel.h"
#include "quorvel/view/flow/BoxFlow.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/flow/ScreenFlow.h"
#include "quorvel/view/hud/UiPanel.h"
#include "quorvel/view/screens/MenuGameplayLayer.h"

namespace quorvel {

using engine::Node;
using engine::Size;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;
using muvex::spritehelper;
using muvex::stringhelper;

namespace {

constexpr int MENU_PAGE = 0;
constexpr int CHAPTERS = 5;
// The pack with index p is on page p + 1: pack 0 on page 1, pack 4 on page 5, and the credits on
// page 6.
constexpr int CREDITS_PAGE = CHAPTERS + 1;  // the pages between them are the chapters from 1
constexpr int PAGES = CHAPTERS + 2;

constexpr float QUICK = 0.25f;  // seconds
constexpr int FADE_TAG = 21;
constexpr float HEADER_HEIGHT = 75;
constexpr float LEDGE = 5;                                                                  // units
constexpr int LEDGE_COLORS[CHAPTERS] = {0x407EC7, 0x64992A, 0x389C8A, 0xAC566E, 0xC9583C};  // darker than the cards

// A fade that is still running is stopped first, or two of them would pull the opacity in
// different directions when pages change quickly.
void fade(Node* page, bool shown) {
    page->stopActionByTag(FADE_TAG);
    actionhelper::newaction()->fadeto(QUICK, shown ? 255 : 0)->tag(FADE_TAG)->run(page);
}

bool isChapter(int page) { return page > MENU_PAGE && page < CREDITS_PAGE; }

}  // namespace

ChapterSelectLayer::ChapterSelectLayer() = default;
ChapterSelectLayer::~ChapterSelectLayer() = default;

bool ChapterSelectLayer::init() {
    Layer::init();
    addDots();
    addPager();
    addHeader();
    addSettingsButton();
    // Page changes count only from here on, because onPageChanged() uses the dots, the header
    // switch and the labels without checking them.
    inactive_ = false;
    return true;
}

void ChapterSelectLayer::onExit() {
    Layer::onExit();
    // The switch's callback points back at this layer, so it is let go when the layer leaves the
    // stage.
    headerSwitch_.reset();
}

void ChapterSelectLayer::scrollToMenu() {
    // From another page, it is onPageChanged() that shows the menu on arrival. On the menu page
    // itself there is nothing to scroll, so it is shown directly.
    if (pager_->getCurrentItemIndex() != MENU_PAGE) return pager_->autoScrollToPage(MENU_PAGE, 0.5f);
    showMenu(true);
}

void ChapterSelectLayer::scrollToLatestChapter() {
    // Adding 1 turns the pack index into its page: pack 2 gives page 3. The limit keeps a value
    // past the last chapter from landing on the credits: 5 would give 6 and is cut to 5.
    pager_->autoScrollToPage(std::min(PackProgress::getLatestUnlocked() + 1, CHAPTERS), 0.5f);
}

void ChapterSelectLayer::transitionOut(std::function<void()> then) {
    // Tests and sets the flag in one step. A second call returns here and its `then` is dropped,
    // so only one way out is ever taken.
    if (std::exchange(inactive_, true)) return;
    common::stopInput(this);
    modal::MessageRegistry::getInstance()->hideAll();  // another finger may have opened the options
    panel_->setPanelVisible(false);
    pager_->scrollToPercentHorizontal(0, QUICK);
    actionhelper::newaction()->moveby(QUICK, Vec2(nodehelper::vs.width, 0))->easeexpin()->run(pager_);
    // Without this the fade below would change the layer's own opacity but not that of its
    // children.
    nodehelper::set(this)->cascadeOpacity(true);
    actionhelper::newaction()->fadeout(QUICK)->run(this);
    // `then` runs when the movements are over but before the layer is removed, so it still finds
    // this layer in the scene.
    actionhelper::newaction()->sequence()->delay(QUICK)->func(then)->removeself()->end()->run(this);
    actionhelper::newaction()->moveby(QUICK, Vec2(0, nodehelper::height(header_)))->easecubicout()->run(header_);
}

// --- The pages ---

void ChapterSelectLayer::addPager() {
    const Size screen = nodehelper::vs;
    // The pager is centred, so the banner's height is taken off twice to clear it below. With a
    // height of 640 and a banner of 50 it is 540 high and reaches from 50 to 590.
    const float height = screen.height - 2 * running::scene()->getBottomBannerAdHeight();
    pager_ = muvex::ScrollItemListWidget::createCarousel({{screen.width, height}, {0.8f * screen.width, height}, PAGES},
                                                         1.2f);
    // It starts one screen width to the right of its place, and the next action slides it in.
    nodehelper::set(pager_)->anchor({0.5f, 0.5f})->add(this)->posr({0.5f, 0.5f})->addx(screen.width);
    actionhelper::newaction()->moveby(0.5f, Vec2(-screen.width, 0))->easeexpout()->run(pager_);

    using TouchEvent = muvex::ScrollItemListWidget::TouchEvent;
    pager_->setIndexListener([this](int page) { onPageChanged(page); });
    pager_->setItemTouchListener([this](int page, TouchEvent, engine::Touch*) {
        if (isChapter(page)) openChapter(page - 1);
    });
    pager_->setItemCreateFunc([this](int page) { return createPage(page); });
    // Comes after the listeners and the page factory, which have to be in place when pages are
    // made.
    pager_->build();
}

Node* ChapterSelectLayer::createPage(int page) {
    if (page == MENU_PAGE) return createMenuPage();
    return page == CREDITS_PAGE ? createCreditsPage() : createCard(page - 1);
}

// The menu lies beside its page: it doesn't grow when it comes to the middle.
Node* ChapterSelectLayer::createMenuPage() {
    menu_ = engine::autoreleased(new MenuGameplayLayer);
    menu_->init([this] { transitionOut([] { flow::levels()->continueGameLevel(false); }); });
    const Size room = pager_->getContentSize() - menu_->getContentSize();
    nodehelper::set(menu_)->cascadeOpacity(false)->pos(Vec2(room) * 0.5f);
    pager_->addChild(menu_);
    // The pager still gets an item for page 0, which keeps the indexes of the pages after it
    // right.
    return Node::create();
}

Node* ChapterSelectLayer::createCreditsPage() {
    const Size size(0.8f * nodehelper::vs.width, pager_->getContentSize().height);
    Node* page = nodehelper::set(Node::create())->size(size)->get();
    credits_ = engine::autoreleased(new CreditsLayer);
    credits_->init(size);
    // Its text would reach into the last chapter's page.
    nodehelper::set(credits_)->add(page)->addy(0.07f * nodehelper::vs.height)->cascadeOpacity(true)->opacity(0);
    return page;
}

Node* ChapterSelectLayer::createCard(int pack) {
    const float itemWidth = 0.8f * nodehelper::vs.width;
    // On a screen 400 wide the item is 320, the card 256 and its shadow 280.
    Node* card = ChapterCard::create(pack, 0.8f * itemWidth, 13);

    if (!PackProgress::isUnlocked(pack)) {
        // A locked card is only dimmed: it gets no shadow, ledge or button behaviour, and
        // openChapter() ignores taps on it. This is settled when the page is created.
        return nodehelper::set(card)->cascadeCandO(false)->color(200, 200, 200)->opacity(0.3f)->get();
    }
    ChapterCard::addShadow(card, 0.875f * itemWidth);
    spritehelper::newsprite("chapterExtrusion.png")->name("extrusion")->color(LEDGE_COLORS[pack])->zorder(-1);
    // helper() goes on with the sprite made just before, so no other sprite may be created in
    // between.
    spritehelper::helper()->add(card)->center(card)->addy(-LEDGE);
    // The name must match the ledge's. Pressed, the card sinks 4 of the 5 units, so a rim stays
    // visible. The card leaves touches to the pager too, which needs them for scrolling and for
    // its item listener.
    muvex::buttonhelper::set(card)->donotswallowtouches()->setverticalextrusion("extrusion", LEDGE - 1);
    return card;
}

void ChapterSelectLayer::showMenu(bool shown) {
    fade(menu_, shown);
    // The character exists only while the menu is shown. scrollToMenu() can ask for it when it is
    // there already, and every chapter page releases it again, so both calls must bear repeating.
    shown ? menu_->createCharacter() : menu_->releaseCharacter();
}

void ChapterSelectLayer::onPageChanged(int page) {
    if (inactive_) return;
    dots_->setSelectionIndex(page);
    headerSwitch_->set(isChapter(page));
    // The menu and the credits each return early and leave the other as it is. Only the chapter
    // branch below hides them, so it relies on a chapter page coming between the two ends.
    if (page == MENU_PAGE) return showMenu(true);
    if (page == CREDITS_PAGE) {
        fade(credits_, true);
        credits_->createAvatar();
        return;
    }
    showMenu(false);
    if (credits_) {
        fade(credits_, false);
        credits_->hideAvatar();
    }
    showProgress(page - 1);
}

void ChapterSelectLayer::showProgress(int pack) {
    const PackProgress progress(running::model()->getLevelPack(pack));
    const int finished = progress.countFinished(), count = progress.getLevelCount();
    title_->setText(stringhelper::get("chapter", "chapter") + " " + std::to_string(pack + 1));
    subtitle_->setText(std::to_string(finished) + "/" + std::to_string(count));
    // 12 of 20 levels fill the bar to 0.6. The count is the divisor, so a chapter needs at least
    // one level.
    progressBar_->setProgress(static_cast<float>(finished) / static_cast<float>(count), 0.5f);
}

void ChapterSelectLayer::openChapter(int pack) {
    if (inactive_) return;
    // Checked before transitionOut(), which would otherwise set `inactive_` and take the screen
    // away for a chapter that can't be played.
    if (!PackProgress::isUnlocked(pack)) return;
    transitionOut([pack] {
        GameLevelId* id = running::model()->getGameLevelId();
        // The level index belongs to the old chapter, so another one begins at its first level,
        // while the same one goes on where it was. The comparison must come before setPack().
        if (id->getPack() != pack) id->setLevel(0);
        id->setPack(pack);
        flow::screens()->showSelectLayer();
    });
}

// --- Around them ---

void ChapterSelectLayer::addHeader() {
    const float width = nodehelper::vs.width, notch = muvex::view::getSafeAreaTopHeight();
    const auto newStrip = [&] {
        return nodehelper::newscale9sprite("small")
            ->size({width, HEADER_HEIGHT + notch})
            ->color(ColorPaletteManager::backgroundDarkColor);
    };
    // The strip waits above the screen. With a notch of 44 it is 119 high, its lower edge 44 above
    // the top, and moveHeader() brings that edge to 75 below it.
    header_ = newStrip()->anchor({0, 0})->add(this)->posr({0, 1})->addy(notch)->get();
    newStrip()->add(header_)->posrparent({0.5f, 0.75f});  // no round corners at the top
    headerSwitch_ = muvex::TimedSwitch<bool>::create(
        this, [this](bool shown) { moveHeader(shown); }, QUICK, false);

    // Leaves out the notch, so that the labels and the bar stay in the lower 75 units of the
    // strip.
    const Size frame(width, HEADER_HEIGHT);
    title_ = engine::autoreleased(new TransitionTitleLabel);
    title_->init();
    nodehelper::set(title_)->add(header_)->posr(frame, {0.5f, 0.75f});
    subtitle_ = engine::autoreleased(new TransitionTitleSubLabel);
    subtitle_->init();
    nodehelper::set(subtitle_)->add(header_)->posr(frame, {0.5f, 0.4f});
    progressBar_ = ChapterProgressBar::create(0.75f * width);
    nodehelper::set(progressBar_)->add(header_)->posr(frame, {0.5f, 0.15f});
}

void ChapterSelectLayer::moveHeader(bool shown) {
    const float height = header_->getContentSize().height;
    // The steps are relative, so showing and hiding must alternate and each move must finish, or
    // the header would end up at the wrong height. That is why calls come through `headerSwitch_`,
    // which starts as hidden.
    auto* move = actionhelper::newaction()->moveby(QUICK, Vec2(0, shown ? -height : height));
    (shown ? move->easesinein() : move->easesineout())->run(header_);
}

void ChapterSelectLayer::addDots() {
    dots_ = muvex::DotsWidgets::create("levelPackDot_Unselected.png", "levelPackDot_Selected.png", 10, 6, PAGES);
    const engine::Rect safeArea(nodehelper::vo, nodehelper::vs);
    // Between the place of advertisements and the menu's button.
    nodehelper::set(dots_)->add(this)->positionRelativeWithBottomOffset({0.5f, 0.03f}, safeArea,
                                                                        running::scene()->getBottomBannerAdHeight());
    for (const int page : {MENU_PAGE, CREDITS_PAGE}) nodehelper::set(dots_->getDotNode(page))->color(0xFFEAC4);
}

void ChapterSelectLayer::addSettingsButton() {
    panel_ = engine::autoreleased(new UiPanel);
    panel_->init();
    nodehelper::set(panel_)->zorder(1)->xr(0)->add(this)->visible(false);

    settingsButton_ = spritehelper::newsprite("settingsIcon.png")
                          ->color(ColorPaletteManager::backgroundButtonColor)
                          ->add(panel_)
                          ->posrparent({1, 0.5f})
                          ->stw(30)
                          ->addpos({-20, 0})
                          ->name("settingsButton")
                          ->get();
    UiPanel::addDiscBehind(settingsButton_);
    muvex::buttonhelper::callback([this] {
        // Read at the moment of the press, as the options depend on the page that is then in the
        // middle.
        const int page = pager_->getCurrentItemIndex();
        flow::boxes()->showPauseLayer(page == MENU_PAGE      ? PauseContext::MenuPage
                                      : page == CREDITS_PAGE ? PauseContext::AfterChapters
                                                             : PauseContext::ChapterPage);
    });
    muvex::buttonhelper::set(settingsButton_)->touchareascale(3)->setsimplepopout();
    panel_->setPanelVisible(true);
}

}  // namespace quorvel
