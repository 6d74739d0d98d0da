/*
 * Builds the menu as a horizontal list of pages and leads from it into a run. Title, strip and
 * play button are children of the list and scroll with it, while the background stays on the layer
 * behind. The pages for stats and credits are made by callbacks given to the list, and a turn to
 * the credits also fetches more games. A tap on play goes to showModes, which sets the mode on the
 * model, and then to transitionOut, which lifts the pause and shows the gameplay.
 */
#include "vashtel/view/screens/GameplayMenuLayer.h"

#include "common/view/screens/Arrival.h"
#include "engine/base/Random.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/persistencehelper.h"
#include "muvex/view/effects/Particle.h"
#include "vashtel/model/Running.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/VSHAppSession.h"
#include "vashtel/model/sounds/soundhelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/effects/ArrowBackgroundEffect.h"
#include "vashtel/view/menu/CreditsPage.h"
#include "vashtel/view/menu/GameModeSelection.h"
#include "vashtel/view/menu/MoreGamesLayer.h"
#include "vashtel/view/menu/StatsPage.h"
#include "vashtel/view/prompts/notificationhelper.h"
#include "vashtel/view/shop/ShopButtons.h"

namespace vashtel {

namespace {

// Page numbers follow the order of the registerPage calls in addPages; page 0 is the menu itself.
// A new page put between them shifts these numbers.
constexpr int STATS_PAGE = 1;
constexpr int CREDITS_PAGE = 2;

}  // namespace

GameplayMenuLayer* GameplayMenuLayer::create() {
    auto* menu = engine::autoreleased(new GameplayMenuLayer);
    menu->init();
    return menu;
}

bool GameplayMenuLayer::init() {
    Layer::init();
    nodehelper::set(this)->name("menu")->swallowalltouches();
    // Comes first because the settings, the title, the strip, the play button and the bugs of the
    // background all go into pageList_.
    addPages();
    addBackground();
    settingsWidget_->addSound();
    settingsWidget_->addMusic();
    settingsWidget_->addHelp();
    settingsWidget_->addMore([this] { pageList_->autoScrollToPage(CREDITS_PAGE); });
    settingsWidget_->init(pageList_);
    addTitle();
    addMenuStrip();
    addPlayButton();
    // Has to follow the calls that make the play button, the store button and the background,
    // since it animates all three.
    transitionIn();
    common::answerAfter(this, 0.6f);
    muvex::backkey::ignores(this);
    return true;
}

void GameplayMenuLayer::transitionIn() {
    dress::popIn(playButton_, 0);
    dress::popIn(storeButton_, 0.1f);
    dress::popIn(settingsWidget_->getSettingsButton(), 0.2f);
    background_->setOpacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(background_);
}

void GameplayMenuLayer::addPages() {
    pageList_ = muvex::ScrollListWidget::create();
    pageList_->setBounceEnabled(true);
    pageList_->setDirection(engine::ScrollView::Direction::Horizontal);
    pageList_->setClippingEnabled(false);
    pageList_->setScrollBarEnabled(false);
    pageList_->setScrollListener([this](Ref* list, auto type) { onSelectedItemEvent(list, type); });
    nodehelper::set(pageList_)->name("pages")->size(nodehelper::vs)->posr({0, 0})->zorder(20)->add(this);

    // The first page needs no callback: init hangs its content into the list directly.
    pageList_->registerPage(nullptr, false, nullptr);
    pageList_->registerPage(nullptr, false, [this] { transitionInStats(); });
    pageList_->registerPage(nullptr, false, [this] { transitionInCredits(); });
    pageList_->setCircleTextures(this, "widgets/snapcircle_open.png", "widgets/snapcircle_closed.png",
                                 "widgets/snapcircle_halfopen.png.png", nodehelper::visibler({0.5f, 0.1f}), 20, 10);
    pageList_->build();
    pageList_->registerPageIndexListener([this](int index) { turnedToPage(index); });
}

void GameplayMenuLayer::transitionInStats() { addPage(StatsPage::create(this), STATS_PAGE); }

// What is kept is the holder that addPage returns, not the page inside, so whatever is added to it
// later scrolls with the credits.
void GameplayMenuLayer::transitionInCredits() { creditsPage_ = addPage(CreditsPage::create(), CREDITS_PAGE); }

Node* GameplayMenuLayer::addPage(Node* page, int index) {
    // The holder stands as many widths to the right as its index says: on a view of 320, page 2
    // begins at 640. The page inside can then lay itself out from zero.
    Node* holder = nodehelper::set(Node::create())
                       ->size(nodehelper::vs)
                       ->x(nodehelper::vs.width * static_cast<float>(index))
                       ->add(pageList_)
                       ->get();
    holder->addChild(page);
    return holder;
}

void GameplayMenuLayer::turnedToPage(int index) {
    // A turn to any page but the credits calls off the prompt, and so does a turn to the credits
    // while their holder is still null.
    if (index != CREDITS_PAGE || !creditsPage_) return notificationhelper::getGameOverNotificationWidget()->cancel();
    // Through the callback the games layer can ask at any later moment whether the credits are
    // still the current page.
    auto* games = MoreGamesLayer::create([this] { return pageList_->getCurrentPageIndex() == CREDITS_PAGE; });
    creditsPage_->addChild(games, 20);
    games->tryFetchGames();
}

void GameplayMenuLayer::addBackground() {
    using engine::uniformFloat;
    background_ = engine::GradientLayer::create({41, 116, 151, 255}, {135, 182, 221, 255}, {0, 1});
    addChild(background_);
    addChild(ArrowBackgroundEffect::create(), 1);

    // They follow the pages at a tenth of their speed.
    Node* fireflies = nodehelper::set(Node::create())->add(this)->get();
    for (int i = 0; i < 3; ++i) {
        primitivehelper::newprimitive()->fillcolor({1, 1, 1, uniformFloat(0.05f, 0.2f)});
        auto* disc = primitivehelper::helper()->drawfillcircle(static_cast<float>(engine::uniformInt(20, 50)), 48);
        // Scattered over one and a half widths because the holder moves left as the pages turn: on
        // page 2 the list has moved by two widths and the holder by 0.2, which brings in discs
        // from beyond the right edge.
        Node* firefly = disc->posr({uniformFloat(0, 1.5f), uniformFloat(0, 1)})->add(fireflies)->get();
        actionhelper::newaction()->moveby(60, Vec2(0, 100))->run(firefly);
    }
    // The task belongs to the fireflies, which are a child of this layer, so it ends with them and
    // its two pointers hold as long as it runs.
    fireflies->schedule("follow", [this, fireflies](float) {
        fireflies->setPositionX(0.1f * pageList_->getInnerContainerPosition().x);
    });

    auto* bugs = muvex::Particle::create("particles/menufirebugs.plist", 0);
    bugs->setEmissionRate(100);
    pageList_->addChild(bugs, 1000);
}

// It leaves room for the column of the settings.
void GameplayMenuLayer::addTitle() {
    // On a width of 320 the title gets its full 200; on 300 it shrinks to 182.
    Node* title = spritehelper::newsprite("ui/title.png")
                      ->stw(std::min(200.0f, nodehelper::vs.width - 118))
                      ->zorder(2)
                      ->add(pageList_)
                      ->posr(pageList_, {0.5f, 0.75f})
                      ->get();
    // posr has just worked out the resting place, so it is kept before the title is moved out to
    // the left. On a width of 320 its centre then waits at -160, and with a width of 200 its right
    // edge is at -60, out of sight until the second is over.
    const Vec2 place = title->getPosition();
    title->setPositionX(-0.5f * nodehelper::vs.width);
    actionhelper::newaction()->sequence()->delay(1)->moveto(0.5f, place)->easebackout()->end()->run(title);
}

// A ring round the play button with two spokes: the shop hangs on the short one, the long one runs through the gear.
void GameplayMenuLayer::addMenuStrip() {
    constexpr float RADIUS = 40;
    Node* strip = nodehelper::set(Node::create())->zorder(1)->add(pageList_)->posr(pageList_, {0.5f, 0.5f})->get();
    spritehelper::newsprite("ui/menustrip_circle.png")->stw(2 * RADIUS)->add(strip);

    // Anchored at its top and set at -36, the stem begins 4 units inside the ring's radius of 40,
    // so the two overlap without a gap.
    Node* stem =
        spritehelper::newsprite("ui/menustrip_shortline.png")->anchor({0.5f, 1})->y(4 - RADIUS)->add(strip)->get();
    storeButton_ = shop::createStoreButton();
    nodehelper::set(storeButton_)->add(stem)->posrparent({0.5f, 0});

    // Both positions count in the list, so their difference points from the centre of the ring to
    // the gear.
    const Vec2 toGear = settingsWidget_->getDefaultPositionInContainer() - strip->getPosition();
    // The sign is turned because the angle of a vector grows counterclockwise and the rotation of
    // a node clockwise.
    auto* spoke = spritehelper::newsprite("ui/menustrip_longline.png")->anchor({0, 0.5f})->rotrad(-toGear.angle());
    // With the gear 170 away the spoke is (170 - 40) / 0.65 = 200 long. It begins 36 from the
    // centre, again 4 inside the ring, and ends at 236, well past the gear.
    spoke->scaleXToWidth((toGear.length() - RADIUS) / 0.65f)->pos(toGear.normalized() * (RADIUS - 4))->add(strip);

    nodehelper::set(strip)->cascadeOpacity(false)->opacity(0)->rot(110)->scale(6);
    auto* arrival = actionhelper::newaction()->spawn()->fadein(0.5f)->rotateto(0.5f, 0)->easeexpout();
    arrival->scaleto(0.5f, 1)->easeexpout()->end()->run(strip);
}

// Only a triangle: the ring is the strip's.
void GameplayMenuLayer::addPlayButton() {
    // The empty node takes the tap, not the picture: it is 70 wide against the 35 of the triangle,
    // so a touch beside the triangle but within the ring of 80 counts too.
    playButton_ = nodehelper::set(Node::create())->name("playButton")->size({70, 70})->centerAnchor()->get();
    nodehelper::set(playButton_)->zorder(2)->add(pageList_)->posr(pageList_, {0.5f, 0.5f});
    spritehelper::newsprite("widgets/buttons/play.png")->stw(35)->add(playButton_)->center(nullptr);
    auto* tap = buttonhelper::set(playButton_)->callback([this] { showModes(); })->touchareascale(1);
    tap->setsfxpath(soundhelper::buttonTapPathId)->setsimplepopout();
}

void GameplayMenuLayer::showModes() {
    // Only when this changes the key is the choice skipped; the change is flushed and Mission is
    // set without asking.
    if (muvex::persistencehelper::key(Key::FirstTimeSelectMode)->setifopposite(false)) {
        muvex::persistencehelper::flush();
        running::model()->setGameMode(GameMode::Mission);
        return transitionOut();
    }
    addChild(GameModeSelection::create([this](GameMode mode) {
                 flow()->setGameHasEnded(true);
                 // The mode has to be on the model before transitionOut, which leads to the
                 // gameplay.
                 running::model()->setGameMode(mode);
                 transitionOut();
             }),
             100);
}

void GameplayMenuLayer::transitionOut() {
    // The number that leave returns is also the length of the background's fade, so the two keep
    // the same time.
    const float delay = leave({playButton_, storeButton_}, [] {
        flow()->setGamePaused(false);
        flow()->showGameplay();
    });
    actionhelper::newaction()->fadeout(delay)->run(background_);
}

}  // namespace vashtel
