/*
 * Shows the result of a run on a card that slides in from the top, counts the score up and pays
 * the coins earned. show() promises all the coins at once, and countUp() then turns the promise
 * into coins bit by bit. The counting action runs on the score label, so it ends with the card.
 * leave() cuts the counting short and pays the rest.
 */
#include "vashtel/view/screens/GameOverStatsSummary.h"

#include "engine/base/Log.h"
#include "vashtel/model/VSHGameplayModel.h"
#include "vashtel/model/progress/CoinManager.h"
#include "vashtel/view/Running.h"
#include "vashtel/view/VSHGameplayScene.h"

namespace vashtel {

// The card slides 180 on screens at least 480 high, and 160 on one of 420.
GameOverStatsSummary* GameOverStatsSummary::show(int circles, int best, Node* coinWidget) {
    auto* card = engine::autoreleased(new GameOverStatsSummary);
    card->init();
    card->build(circles, best);
    nodehelper::set(card)->zorder(level::STRIP)->add(running::scene())->centerWithSize(running::scene());
    // On a short screen it stays higher, and leaves the photo free.
    const float distance = 180 - (480 - std::min(nodehelper::vs.height, 480.0f)) / 3;
    // The height lost above the visible area, by which the card is moved further down.
    const float notch = running::scene()->getContentSize().height - nodehelper::vr.getMaxY() - nodehelper::vo.y;
    layerhelper::set(card)->disablerollouttouch()->rollout({0, 1}, distance, distance, {0, -notch});

    card->score_ = running::scene()->getScore();
    // Rounded up: a score of 0 gives no coin, 1 to 50 give one, 51 gives two.
    card->coins_ = (card->score_ + 49) / 50;
    running::model()->getCoinManager()->promiseCoins(card->coins_);
    engine::log("Target score: %d coins: %d", card->score_, card->coins_);
    // Holds its own reference, since it runs two and a half seconds later.
    const auto dismissCoins = [widget = muvex::AtomicRef<Node*>(coinWidget)] {
        actionhelper::newaction()->moveby(0.5f, Vec2(0, 100))->run(widget);
    };
    auto* counting = actionhelper::newaction()->sequence()->delay(0.5f);
    counting->updatefunc(2, [card](float progress) { card->countUp(progress); })->easeexpout();
    counting->func(dismissCoins)->end()->run(card->scoreLabel_);
    return card;
}

void GameOverStatsSummary::build(int circles, int best) {
    nodehelper::set(this)->name("statsSummary")->size({120, 90});
    nodehelper::newscale9sprite()
        ->size(getContentSize())
        ->color(dress::palette().panelColor)
        ->add(this)
        ->center(nullptr);
    const auto addLine = [this](const std::string& text, float height) {
        return labelhelper::newlabel(14, text)->scaleToMaxWidth(104)->add(this)->posrparent({0.5f, height})->getlabel();
    };
    addLine("Circles: " + std::to_string(circles), 0.8f);
    addLine("Best Run: " + std::to_string(best), 0.6f);
    scoreLabel_ = addLine("", 0.2f);

    // Drawn around its own middle, from -42 to 42, so it grows to both sides.
    auto* rule = primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare({-42, -0.5f, 84, 1});
    Node* line = rule->add(this)->posrparent({0.5f, 0.4f})->scale(0)->get();
    actionhelper::newaction()->scaleto(0.5f, 1)->run(line);
    // `best` must already include this run. A tie brings the crown too, as does 0 with a best of
    // 0.
    if (circles == best) addCrown();
}

void GameOverStatsSummary::addCrown() {
    Node* crown =
        spritehelper::newsprite("crown.png")->name("crown")->stw(60)->add(this)->center(nullptr)->addy(65)->get();
    // The turns of 20, -40 and 20 add up to 0, so the crown does not drift however often this
    // repeats.
    auto* rocking = actionhelper::newaction()->forever()->sequence()->rotateby(0.25f, 20)->easesineinout();
    rocking->rotateby(0.5f, -40)->easesineout()->rotateby(0.75f, 20)->easeelasticout()->delay(2)->end()->end()->run(
        crown);
}

void GameOverStatsSummary::countUp(float progress) {
    // Rounded down: at half way, a score of 130 shows 65 and one of its three coins is paid. At 1
    // the totals are exact.
    const auto shareOf = [progress](int total) { return static_cast<int>(static_cast<double>(progress) * total); };
    scoreLabel_->setString("Score: " + std::to_string(shareOf(score_)));
    nodehelper::set(scoreLabel_)->scaleToMaxWidth(104);
    CoinManager* purse = running::model()->getCoinManager();
    // Pays what is due since the last call, perhaps several coins in one step. For each, the
    // promise shrinks by one as the purse gains one.
    for (; paidCoins_ < shareOf(coins_); ++paidCoins_) {
        purse->addCoinAnimation(0);
        purse->promiseCoins(-1);
        purse->addCoin();
    }
}

// Stopping the label's actions also drops the coin widget's exit if it is still to come. Calling
// this again pays nothing more, as paidCoins_ has reached the total.
void GameOverStatsSummary::leave() {
    scoreLabel_->stopAllActions();
    countUp(1);
    layerhelper::set(this)->hiderollout();
}

}  // namespace vashtel
