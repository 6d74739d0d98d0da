/*
 * Rolls a panel over the scene after a level, shows the reward and moves on to the next run.
 * create stores the reward and builds the panel; rollIn puts the layer on the scene. When the
 * panel has grown it calls addReward, which draws a hidden swatch and the buttons. presentPrize
 * flies a copy of the swatch across the scene and unveils the real one on landing, unless a tap in
 * hurry does so sooner. The play button and the countdown both end in playOn.
 */
#include "vashtel/view/screens/LevelAdvanceLayer.h"

#include "common/services/ServiceSettings.h"
#include "common/view/OnStage.h"
#include "common/view/buttons/Allure.h"
#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/Arrival.h"
#include "engine/base/Random.h"
#include "engine/services/Social.h"
#include "muvex/controller/input/BackKey.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/model/themes/themeshelper.h"
#include "vashtel/view/Flow.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"
#include "vashtel/view/hud/JuiceBar.h"
#include "vashtel/view/shop/ThemeSwatch.h"

namespace vashtel {

namespace {

constexpr float PRIZE_SIDE = 75;
constexpr float PRIZE_JUMP = 1.4f;  // times as large
constexpr float RULE_GAP = 10;      // below the title

void removeShow() {
    // Both are children of the scene, not of this layer, so they wouldn't leave with it.
    for (const char* surprise : {"candy", "prize"}) running::scene()->removeChildByName(surprise);
}

void twirl(Node* button) {
    const float scale = button->getScale();
    button->setScale(0);
    // The delay runs beside the other two and stretches each round to two seconds, half a second
    // of motion and the rest still. The first round grows the button from nothing; later the scale
    // is already reached and only the turn shows.
    auto* turn = actionhelper::newaction()->forever()->spawn()->delay(2)->scaleto(0.5f, scale)->easeelasticout();
    turn->rotateby(0.5f, 360)->easebackout()->end()->end()->run(button);
}

// One that the wheel has given is the player's already.
void giveSurpriseTheme(int won) {
    CoinManager* purse = running::model()->getCoinManager();
    // A negative number means that no theme is given yet, and the purse is asked for one. If that
    // is negative too, nothing is bought. Zero is a valid theme.
    const int theme = won >= 0 ? won : purse->keepSurpriseTheme();
    if (theme >= 0) purse->buyTheme(theme, true);
}

}  // namespace

LevelAdvanceLayer* LevelAdvanceLayer::create(FortuneWheelReward* reward) {
    auto* screen = engine::autoreleased(new LevelAdvanceLayer);
    screen->init();
    // May be null: the panel then has only title, rule and buttons, and presentPrize has nothing
    // to fly.
    screen->reward_ = reward;
    screen->build();
    return screen;
}

void LevelAdvanceLayer::rollIn() {
    nodehelper::set(this)->zorder(level::STRIP)->add(running::scene())->centerWithSize(running::scene());
    constexpr float DISTANCE = 200;
    layerhelper::set(this)->disablerollouttouch()->rollout({0, 1}, DISTANCE, DISTANCE, {});
    // Reckoned for the end of the roll, while the layer still stands DISTANCE too high. With the
    // layer at 600 and the title at 15 and 17 high, this gives 600 - 200 + 15 - 17 - 10 = 388.
    headingEnd_ = getPositionY() - DISTANCE + titleLabel_->getPositionY() - nodehelper::height(titleLabel_) - RULE_GAP;
    common::answerAfter(this, 0.5f);
    // Lies behind the layer's other children, so a tap on a button goes to the button and only the
    // rest reaches hurry.
    Node* ground = nodehelper::set(Node::create())->name("tapAnywhere")->zorder(-1)->add(this)->get();
    common::takeTouches(ground, [this] { hurry(); });
    muvex::backkey::ignores(this);
}

// The layer is only the head of the panel, which hangs down from it.
void LevelAdvanceLayer::build() {
    const Size head(nodehelper::vs.width * 0.9f, 60);
    nodehelper::set(this)->name("levelAdvance")->size(head)->anchor({0, 0});
    panel_ = nodehelper::newscale9sprite()
                 ->size(head)
                 ->anchor({0.5f, 1})
                 ->color(dress::palette().panelColor)
                 ->add(this)
                 ->center(nullptr)
                 ->get();
    // With the bar at index 4 the title says that level 3 is complete.
    const std::string title =
        "Level " + std::to_string(running::scene()->getJuiceBar()->getLevelIndex() - 1) + " complete";
    titleLabel_ = labelhelper::newlabel(14, title)->anchor({0.5f, 1})->add(this)->center(nullptr)->addy(-15)->get();

    // On a view 568 high this is (568 - 200 + 30) * 0.95, about 378. The anchor at the top makes
    // the panel grow downwards.
    const float height = (nodehelper::vs.height - 200 + head.height / 2) * 0.95f;
    auto* growth =
        actionhelper::newaction()->sequence()->delay(0.25f)->resizeto(0.15f, head.width, height)->easebackout();
    // addReward measures by the panel's size, so it must wait until the growth is over.
    growth->func([this] { addReward(); })->end()->run(panel_);
}

void LevelAdvanceLayer::addReward() {
    const auto [width, height] = panel_->getContentSize();
    auto* rule =
        primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare({-0.35f * width, 0, 0.7f * width, 1});
    Node* line = rule->offsetfrom(titleLabel_, {0, -RULE_GAP}, {0, -1})->scale(0)->add(this)->get();
    actionhelper::newaction()->scaleto(0.5f, 1)->run(line);

    // The upper edge of the panel, from which the rest counts down. At a height of 400 the
    // reward's area reaches from 100 to 340 below it, and the buttons, 45 wide, are centred at
    // 350.
    const float top = panel_->getPositionY();
    if (reward_)
        drawReward(
            nodehelper::set(Node::create())->size({width, 0.6f * height})->y(top - 0.85f * height)->add(this)->get());
    addButtons(top - 0.875f * height, 0.1125f * height);
}

void LevelAdvanceLayer::drawReward(Node* area) {
    const auto addHeading = [&](const char* text) {
        heading_ = labelhelper::newlabel(16, text)->name("prizeName")->add(area)->posrparent({0.5f, 0.9f})->get();
        // Stays hidden until unveilPrize, so that the text doesn't give the prize away.
        heading_->setVisible(false);
    };
    shown_ = reward_->palette;
    if (reward_->kind == FortuneWheelReward::Kind::Theme) {
        addHeading("Theme selected!");
        if (shown_) themeshelper::setPalette(reward_->palette.get());
    } else if (reward_->kind == FortuneWheelReward::Kind::Gift) {
        addHeading("Surprise!\nNew theme unlocked!");
        giveSurpriseTheme(reward_->themeIndex);
        // Read after the gift, so the swatch shows the palette that is in force by then.
        shown_ = themeshelper::getCurrentPalette();
    }
    // Made for other kinds of reward too; they have no heading, which unveilPrize allows for.
    swatch_ = ThemeSwatch::create(PRIZE_SIDE, shown_);
    nodehelper::set(swatch_)->visible(false)->add(area)->centerWithSize(area);
}

// How far a thing centred on the screen must sink to keep its top below the title and the rule.
// With the centre at 284, a half height of 63 and headingEnd_ at 330, it is 284 + 63 - 330 = 17;
// with headingEnd_ at 388 there is room and it is 0.
float LevelAdvanceLayer::prizeDrop(float halfHeight) const {
    return std::max(0.0f, nodehelper::visibler({0.5f, 0.5f}).y + halfHeight - headingEnd_);
}

void LevelAdvanceLayer::presentPrize() {
    if (!swatch_) return unveilPrize();
    // After a tap or a departure the flight would come too late.
    if (unveiled_ || leaving_) return;
    Node* prize = nodehelper::set(Node::create())
                      ->name("prize")
                      ->size({PRIZE_SIDE, PRIZE_SIDE})
                      ->anchor({0.5f, 0.5f})
                      ->scale(0)
                      ->zorder(level::COINS)
                      ->add(running::scene())
                      ->posr({0.5f, 0.5f})
                      ->addy(-prizeDrop(PRIZE_JUMP * PRIZE_SIDE * 0.6f))
                      ->get();
    prize->addChild(ThemeSwatch::create(PRIZE_SIDE, shown_));
    // It swings to 9 degrees, back through 16 to -7 and then upright. With the wait this takes one
    // second before settlePrize sends it off.
    auto* jump = actionhelper::newaction()->sequence()->scaleto(0.15f, PRIZE_JUMP)->easebackout()->rotateby(0.1f, 9);
    jump->rotateby(0.15f, -16)->easesineinout()->rotateto(0.15f, 0)->easesineout()->delay(0.45f);
    // The prize hangs on the scene but calls into this layer, so removeShow has to take it away
    // before the layer goes.
    jump->func([this, prize] { settlePrize(prize); })->end()->run(prize);
}

void LevelAdvanceLayer::settlePrize(Node* prize) {
    // Swatch and prize have different parents, so the centre of the swatch goes through world
    // space. That fits the prize as long as the scene stands at the origin.
    const Vec2 place = swatch_->convertToWorldSpace(Vec2(swatch_->getContentSize()) / 2);
    auto* landing = actionhelper::newaction()->sequence()->spawn()->moveto(0.3f, place)->easesineinout();
    // The real swatch appears before the copy is removed, so the place is never empty.
    landing->scaleto(0.3f, 1)->easesineinout()->end()->func([this] { unveilPrize(); })->removeself()->end()->run(prize);
}

void LevelAdvanceLayer::unveilPrize() {
    // A landing, a tap and a missing swatch all lead here, and only the first may start the
    // heading's fade.
    if (std::exchange(unveiled_, true)) return;
    if (swatch_) swatch_->setVisible(true);
    if (!heading_) return;
    nodehelper::set(heading_)->visible(true)->opacity(0);
    actionhelper::newaction()->fadein(0.25f)->run(heading_);
}

void LevelAdvanceLayer::hurry() {
    if (unveiled_) return;
    // Taking the prize away also ends its actions, so its landing will not unveil anything; the
    // next line has to.
    removeShow();
    unveilPrize();
}

void LevelAdvanceLayer::addButtons(float y, float width) {
    const bool canReview = common::ServiceSettings::has("StorePage"), canShare = flow()->canShare();
    const float step = width + 20;
    // The two flags count as 0 or 1 and centre the row on the panel. With both extra buttons and a
    // step of 65 the first stands 65 left of the middle, with one 32.5, and with none the play
    // button is in the middle.
    float x = panel_->getPositionX() - step * static_cast<float>(canReview + canShare) / 2;
    const auto add = [&](const char* name, const char* icon, bool once, std::function<void()> onTap) {
        // Uses the present x and moves it one step on for the next button.
        const Vec2 place(std::exchange(x, x + step), y);
        Node* button = spritehelper::newsprite(icon)->name(name)->stw(width)->pos(place)->add(this)->get();
        buttonhelper::set(button)->callback(std::move(onTap))->disableonclick(once)->setsimplepopout();
        return button;
    };
    if (canReview) add("reviewButton", "widgets/buttons/leaderboard.png", true, [] { engine::Review::get().rate(); });
    if (canShare) twirl(add("shareButton", "widgets/buttons/share.png", false, [] { flow()->share(); }));

    Node* next = add("nextLevelButton", "widgets/buttons/play.png", false, [this] { playOn(); });
    common::beat(next, 0.58f, 1.15f);
    countdown_ = dress::createCountdown("widgets/buttons/bg.png", 1.1f * width, 7, [this] { playOn(); });
    nodehelper::set(countdown_)->pos(next->getPosition())->opacity(0.1f)->add(this);
}

void LevelAdvanceLayer::playOn() {
    // The button and the countdown can both call this; a second pass would restart the game again.
    if (std::exchange(leaving_, true)) return;
    common::stopInput(this);
    removeShow();
    layerhelper::set(this)->hiderollout();
    // The layer still slides away for 0.2 seconds while the flow already restarts the game below.
    actionhelper::newaction()->moveby(0.2f, Vec2(0, 300))->run(this);
    flow()->restartGame();
    flow()->setGamePaused(false);
}

}  // namespace vashtel
