/*
 * Builds the whole screen at once and lets timed actions bring it to life. The layout goes from
 * top to bottom, each part placed by the one before: the caption hangs from the praise, the sign
 * is sized by the caption, and the plaques lie below it. The animations start from poses that are
 * set after the resting ones are known, and wait for the wipe to clear.
 */
#include "yabbel/view/screens/LevelCompleteScreen.h"

#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "shapes/view/ShapeNode.h"
#include "yabbel/view/Suits.h"
#include "yabbel/view/Words.h"

namespace yabbel {

using engine::Vec2;
using muvex::actionhelper;
using muvex::labelhelper;
using muvex::nodehelper;

namespace {

// The praise, the hint and the plaques all count their delays from this.
constexpr float SECONDS_OF_WIPE = 0.2f;  // until the white has cleared

}  // namespace

LevelCompleteScreen* LevelCompleteScreen::create(int levelNumber, const Palette& palette, Action onContinue) {
    auto* screen = engine::autoreleased(new LevelCompleteScreen);
    screen->setName("levelComplete");
    const float width = screen->getContentSize().width;
    const engine::ColorRgb ink = inkOn(palette.background);

    Node* praise = labelhelper::color(ink)->newlabel(35, getRandomAffirmation())->scaleToMaxWidth(0.85f * width)->get();
    nodehelper::set(praise)->add(screen)->posrparent({0.5f, 0.6f});
    labelhelper::color(ink)->newlabel(20, std::to_string(levelNumber) + "\n" + getDialogText("level-complete"));
    Node* caption = labelhelper::helper()
                        ->name("caption")
                        ->scaleToMaxWidth(0.8f * width)
                        ->add(screen)
                        ->offsetfrom(praise, {0, -40}, {0, -1})
                        ->get();
    // The sign and the plaques read the caption's final size and place, so they come after it has
    // been scaled and moved.
    screen->addSign(caption, palette);
    screen->dealPlaques(caption->getBoundingBox().getMinY() - 30, palette);
    screen->showHint(ink, SECONDS_OF_WIPE + 1);

    // The praise may have been shrunk to fit the width, so the pop is relative to that scale and
    // not to 1. At a rest of 0.8 it goes from 0.48 to about 0.9 and back to 0.8.
    const float rest = praise->getScale();
    praise->setScale(0.6f * rest);
    auto* popUp = actionhelper::newaction()->sequence()->delay(SECONDS_OF_WIPE)->scaleto(0.2f, 1.12f * rest);
    popUp->easesineout()->scaleto(0.15f, rest)->easesineinout()->end()->run(praise);

    // Until this runs, neither a touch nor the back key leads on.
    const auto listen = [screen, onContinue] { screen->leaveOnTouch(onContinue); };
    actionhelper::newaction()->sequence()->delay(0.5f)->func(listen)->end()->run(screen);
    return screen;
}

void LevelCompleteScreen::addSign(Node* caption, const Palette& palette) {
    // The scaled size counts, as the caption may have been shrunk. One of 100 by 40 gets a plate
    // of 130 by 54, and the rim behind it is 134 by 58.
    const engine::Size size = nodehelper::getscaledsize(caption) + engine::Size(30, 14);
    const auto addPlate = [&](float rim, const engine::ColorRgb& color) {
        nodehelper* plate = nodehelper::newscale9sprite("small")->size(size + engine::Size(2 * rim, 2 * rim));
        plate->color(color)->zorder(-1)->add(this)->pos(caption->getPosition());
    };
    // Both plates have the same z-order, so the larger one is added first to lie beneath.
    addPlate(2, palette.shape);
    addPlate(0, lighter(palette.background, -40));
}

// From the right, one after the other.
void LevelCompleteScreen::dealPlaques(float top, const Palette& palette) {
    constexpr float SIDE = 44, GAP = 12, SECONDS_BETWEEN = 0.1f;
    const float middle = getContentSize().width / 2;
    for (int i = 0; i < std::ssize(SUITS); ++i) {
        // A body would tint its suit.
        Node* plaque = nodehelper::set(Node::create())->size(SIDE)->centerAnchor()->add(this)->get();
        Node* body = shapes::ShapeNode::create({{0, 0}});
        nodehelper::set(body)->color(palette.shape)->stw(SIDE)->add(plaque)->center(nullptr);
        nodehelper* suit = muvex::spritehelper::newsprite(SUITS[i])->stw(0.4f * SIDE);
        suit->color(lighter(palette.background, 30))->add(plaque)->center(nullptr);

        // The 1.5 centres a row of exactly four: with a step of 44 + 12 = 56 they rest at -84,
        // -28, 28 and 84 from the middle. Another number of suits would need another offset.
        const Vec2 rest(middle + (i - 1.5f) * (SIDE + GAP), top - SIDE / 2);
        nodehelper::set(plaque)->pos({getContentSize().width + SIDE, rest.y + 20})->rot(60);
        const auto land = [] { muvex::audiohelper::play("audio/tap.mp3", false, true)->volume(0.35f); };
        // The plaques set off at 0.3, 0.4, 0.5 and 0.6 s, and each flies for 0.25 s, so the last
        // one lands at 0.85 s.
        auto* flight = actionhelper::newaction()->sequence()->delay(SECONDS_OF_WIPE + 0.1f + SECONDS_BETWEEN * i);
        flight->spawn()->moveto(0.25f, rest)->easesineout()->rotateto(0.25f, 0)->easesineout()->end();
        flight->func(land)->end()->run(plaque);
    }
}

}  // namespace yabbel
