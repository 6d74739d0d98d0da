/*
 * Builds short-lived words and bands from sprites, labels and action sequences. The reminder and
 * the praise remove themselves, so the caller keeps nothing. The game-over label stays, and the
 * caller hands it back when it is to go. Its letters are animated one by one, both on the way in
 * and on the way out, with delays from one shared helper.
 */
#include "fennoway/view/hud/Announcements.h"

#include "engine/scene/Layer.h"
#include "fennoway/view/Palette.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace fennoway {

using engine::Node;
using engine::Vec2;
using muvex::actionhelper;
using muvex::nodehelper;

namespace {

constexpr float LETTER_GAP_SECONDS = 0.025f;

// Calls back with each letter and the seconds that it waits.
void forEachLetter(engine::Label* label, const std::function<void(Node*, float)>& visit) {
    // Counts the letters that have a node, not the places in the string. A null letter is skipped
    // and adds no pause, so the letter after it follows 0.025 s after the one before it.
    int count = 0;
    for (int i = 0; i < label->getStringLength(); ++i) {
        if (Node* letter = label->getLetter(i)) visit(letter, LETTER_GAP_SECONDS * count++);
    }
}

}  // namespace

void showReminder(Node* screen, float bottom, int remainingSeconds, const engine::ColorRgb& color) {
    const bool isLastMinute = remainingSeconds < 60;
    if (isLastMinute) muvex::audiohelper::play("audio/countTimer.mp3", false, true);
    // Whole minutes are rounded down: 120 gives "2 minutes left!", while 30 gives "30 seconds
    // left!".
    const std::string text = isLastMinute ? std::to_string(remainingSeconds) + " seconds left!"
                                          : std::to_string(remainingSeconds / 60) + " minutes left!";

    Node* band = nodehelper::newscale9sprite("very-small")->size({nodehelper::vs.width - 80, 25})->color(color)->get();
    // The band is 25 high, so its centre lies 12.5 above `bottom`.
    nodehelper::set(band)
        ->opacity(0)
        ->pos({screen->getContentSize().width / 2, bottom + 12.5f})
        ->zorder(3)
        ->add(screen);
    Node* words = muvex::labelhelper::newlabel(16, text)->sth(22.5f)->opacity(0)->add(band)->center(nullptr)->get();
    nodehelper::set(words)->scaleToMaxWidth(band->getContentSize().width - 12);

    // The band stops at opacity 150 while its words go on to full, hence two sequences. Both last
    // 2 s and have to keep the same times. Only the band removes itself, as the words are its
    // child and go with it.
    actionhelper::newaction()
        ->sequence()
        ->fadeto(0.25f, 150)
        ->delay(1.5f)
        ->fadeout(0.25f)
        ->removeself()
        ->end()
        ->run(band);
    actionhelper::newaction()->sequence()->fadein(0.25f)->delay(1.5f)->fadeout(0.25f)->end()->run(words);
}

engine::Label* showGameOverMessage(Node* screen, const std::string& text, const engine::ColorRgba& color,
                                   const Vec2& offset) {
    engine::Label* label = muvex::labelhelper::font(ROUND_FONT)->newlabel(32, text)->get();
    nodehelper::set(label)->zorder(10)->add(screen)->center(nullptr)->scaleToMaxWidth(0.9f * nodehelper::vs.width);
    forEachLetter(label, [&](Node* letter, float delay) {
        // Each letter starts 20 to the left of its place, offset included, and the move below
        // brings it back by the same 20. Change both together.
        nodehelper::set(letter)->color(color.rgb())->opacity(0)->addpos(offset - Vec2(20, 0));
        actionhelper* steps = actionhelper::newaction()->sequence()->delay(delay)->spawn();
        steps->fadeto(0.15f, color.a)->moveby(0.25f, Vec2(20, 0))->easebackout()->end()->end()->run(letter);
    });
    return label;
}

void hideTimesUpMessage(engine::Label* label) {
    forEachLetter(label, [](Node* letter, float delay) {
        actionhelper* steps = actionhelper::newaction()->sequence()->delay(delay)->spawn();
        steps->fadeout(0.5f)->moveby(0.5f, Vec2(40, 0))->easebackin()->end()->end()->run(letter);
    });
    const float seconds = LETTER_GAP_SECONDS * label->getStringLength();
    actionhelper::newaction()->sequence()->delay(seconds)->removeself()->end()->run(label);
}

void showComboEffect(Node* screen, int index) {
    constexpr const char* PRAISE[] = {"great", "super", "fantastic", "mega", "superb", "maniac", "astonishing"};
    constexpr float HEIGHT = 35;
    const engine::Size size = screen->getContentSize();

    // Made with alpha 0, so that the fade-in starts from nothing. The band is gone after 1.25 s, a
    // little before the word, which takes 1.4 s.
    Node* band = engine::ColorLayer::create({255, 255, 255, 0}, size.width, HEIGHT);
    nodehelper::set(band)->y(size.height - HEIGHT)->zorder(3)->add(screen);
    actionhelper* glow = actionhelper::newaction()->sequence()->fadein(0.5f)->easesineout()->delay(0.5f);
    glow->fadeout(0.25f)->easesinein()->removeself()->end()->run(band);

    // The index counts from 1 and is clamped before it becomes an array position: 0 gives "great",
    // 9 gives "astonishing".
    const std::string image = std::string("combo/") + PRAISE[std::clamp<int>(index, 1, std::size(PRAISE)) - 1] + ".png";
    Node* word = muvex::spritehelper::newsprite(image)->sth(HEIGHT)->anchor({0.5f, 1})->zorder(3)->add(screen)->get();
    nodehelper::set(word)->posrparent({-0.25f, 1});
    actionhelper* way =
        actionhelper::newaction()->sequence()->moveto(0.4f, {size.width / 2, size.height})->easebackout();
    // The word comes from a quarter of the width outside the left edge and is in the middle after
    // 0.4 s. It creeps on by 5, then moves three quarters of the width, so its centre ends a
    // quarter beyond the right edge.
    way->moveby(0.6f, Vec2(5, 0))
        ->moveby(0.4f, Vec2(0.75f * size.width, 0))
        ->easebackin()
        ->removeself()
        ->end()
        ->run(word);
}

}  // namespace fennoway
