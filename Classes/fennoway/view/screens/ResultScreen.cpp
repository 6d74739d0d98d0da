/*
 * Fills the end screen from a Result: heading, record rosette, four rows of figures and the button
 * to play again. The rows fade in one after another while the main score counts up. A chest is not
 * part of open(); the caller adds it to the finished screen with offerChest.
 */
#include "fennoway/view/screens/ResultScreen.h"

#include "common/view/effects/EmojiEffect.h"
#include "engine/scene/Label.h"
#include "fennoway/view/Palette.h"
#include "fennoway/view/chest/ChestButton.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

void showEmojiEffect() {
    common::EmojiEffect::showBurst({
        .pictures = {"coins/coin1.png", "coins/coin2.png", "coins/coin3.png", "coins/coin4.png"},
        .minSeconds = 0.5f,
        .maxSeconds = 0.75f,
        .overshoots = true,
    });
}

ResultScreen* ResultScreen::open(const Result& result, std::function<void()> onPlayAgain) {
    auto* screen = engine::autoreleased(new ResultScreen);
    screen->load("completedImproved", {.dimAlpha = 180,
                                       .drawsPlaceholders = false,
                                       .usesZOrders = true,
                                       .swallowsTouches = true,
                                       .closesOnBackground = false});
    addTurningButtons(screen, -1);
    // The heading takes the banner's own z order, so it moves with the banner when the layout
    // changes that.
    if (Node* banner = screen->requireSprite("banner"))
        addHeading(screen, banner, result.title, banner->getLocalZOrder());
    if (Node* rosette = screen->requireSprite("newRecordStart")) rosette->setVisible(result.isRecord);
    screen->addFigures(result);
    screen->addPlayAgain(std::move(onPlayAgain));
    screen->show();
    showEmojiEffect();
    return screen;
}

void ResultScreen::addFigures(const Result& result) {
    constexpr engine::ColorRgb STRONG = rgb(0xEE2E52), SOFT = lighter(STRONG, 100);
    const struct {
        std::string place;
        std::string title;
        std::string value;
        engine::ColorRgb color;
    } rows[] = {
        {"score", "Score:", std::to_string(result.score), STRONG},
        {"bestScore", "Best:", std::to_string(result.bestScore), SOFT},
        {"combo", "Highest Combo:", "x" + std::to_string(result.combo), STRONG},
        {"bestCombo", "Best:", "x" + std::to_string(result.bestCombo), SOFT},
    };
    // Both labels of a row share one delay, so the four rows begin to fade in at 0, 0.25, 0.5 and
    // 0.75 seconds.
    float delay = 0;
    for (const auto& row : rows) {
        const auto addLabel = [&](const std::string& name, const std::string& text,
                                  const Vec2& align) -> engine::Label* {
            const common::Image* place = require(name);
            // A missing place costs this one label; the caller checks the null before it counts
            // up.
            if (!place) return nullptr;
            engine::Label* label = muvex::labelhelper::color(row.color)->newlabel(40, text)->get();
            // The same point serves as the place in the box and as the anchor. With x 0 a title
            // starts at the left edge; with x 1 a value ends at the right edge and grows leftwards
            // as it gets longer.
            nodehelper::set(label)->box(place->getRect(), align)->moveAnchor(align);
            nodehelper::set(label)->opacity(0)->zorder(place->zOrder)->name(name)->add(this);
            actionhelper::newaction()->sequence()->delay(delay)->fadein(0.25f)->end()->run(label);
            return label;
        };
        addLabel(row.place + "Title", row.title, {0, 0.5f});
        engine::Label* value = addLabel(row.place + "Value", row.value, {1, 0.5f});
        // countUp starts at once and knows nothing of the delay. That fits because the score is
        // the first row, with delay 0; further down, part of the counting would pass unseen.
        if (value && row.place == "score") countUp(value, result.score);
        delay += 0.25f;
    }
}

// The ease ends a hair short of 1, so the last number is set by itself.
void ResultScreen::countUp(engine::Label* label, int score) {
    // The product is cut to a whole number, so 1250 at a share of 0.9999 still reads 1249. It is
    // worked out in double because a float can't hold every int above 16777216.
    const auto show = [=](float share) { label->setString(std::to_string(static_cast<int>(score * double{share}))); };
    actionhelper::newaction()->sequence()->updatefunc(1, show)->easeexpout()->func([=] { show(1); })->end()->run(label);

    // The swelling runs beside the counting as an action of its own: 0.75 seconds up and 0.5 back
    // to the scale the label had.
    const float scale = label->getScale();
    actionhelper::newaction()
        ->sequence()
        ->scaleto(0.75f, 1.3f * scale)
        ->scaleto(0.5f, scale)
        ->easeelasticout()
        ->end()
        ->run(label);
}

void ResultScreen::addPlayAgain(std::function<void()> onPlayAgain) {
    // Without the picture there is no text either, but wayOut below still supplies something to
    // tap.
    if (Node* face = requireSprite("continueButton")) {
        muvex::labelhelper::newlabel(40, "Play Again")
            ->sth(0.7f * face->getContentSize().height)
            ->add(face)
            ->center(nullptr);
    }
    // The screen is closed before onPlayAgain runs, so the caller starts the new game with the
    // closing already under way.
    const auto playAgain = [this, onPlayAgain = std::move(onPlayAgain)] {
        muvex::audiohelper::play("audio/upgrade.mp3", false, true);
        close();
        onPlayAgain();
    };
    addButton(wayOut("continueButton"), playAgain, ONE_SHOT);
}

void ResultScreen::offerChest(std::function<void()> onOpened) {
    Node* chest = nodehelper::set(createChestButton())->zorder(100)->add(this)->posrparent({0.85f, 0.75f})->get();
    // On a tall screen it would stand before the title. It hangs below the ribbon, or stands on it.
    if (Node* banner = getSprite("banner")) {
        // Say the banner's middle is at 400, its height 100 and the chest's 80, so onTop is 400 +
        // 35 + 40 = 475. A chest wanted at 380 goes down to 364, one wanted at 420 goes up to 475,
        // and one at 300 or 500 stays.
        const float wanted = chest->getPositionY(), middle = banner->getPositionY();
        const float onTop = middle + 0.35f * nodehelper::height(banner) + nodehelper::height(chest) / 2;
        chest->setPositionY(wanted < middle ? std::min(wanted, middle - 36) : std::max(wanted, onTop));
    }
    // onOpened runs right at the tap; the chest fades meanwhile and is removed a quarter of a
    // second later.
    const auto open = [chest, onOpened = std::move(onOpened)] {
        nodehelper::set(chest)->cascadeOpacity(false);
        actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(chest);
        onOpened();
    };
    addButton(chest, open, ONE_SHOT);
}

}  // namespace fennoway
