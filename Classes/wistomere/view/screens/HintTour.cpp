/*
 * Runs a guided look at the clues: a round hole in a veil travels along a fixed table of stops
 * while the story's timeline is wound to match. create() pauses touch, builds the veil and hands
 * the hole to travel(), which chains all stops into one action. Both the end of that chain and the
 * back key lead to finish(), which resets the story, gives touch back and fades the tour out.
 */
#include "wistomere/view/screens/HintTour.h"

#include "engine/scene/ClippingNode.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"

namespace wistomere {

namespace {

// Marks a stop that leaves the timeline where it is. It is compared exactly, which works because
// the table stores this very constant.
constexpr float NO_WINDING = -1;
constexpr struct {
    float storyTime;
    bool reads;  // the speech bubble
    float x, y;  // fractions of the screen, or of what a 3 : 2 screen shows of the drawing
    float seconds;
} TOUR_STOPS[] = {
    {1, false, 0.2f, 0.35f, 0.75f},                                 // the father
    {12.5f, true, 0.75f, 0.85f, 1},                                 // his rule
    {NO_WINDING, true, 0.5f, 0.85f, 1}, {4, false, 0.8f, 0.4f, 1},  // the sons
    {NO_WINDING, false, 0.4f, 0.5f, 1},                             // the horses
};

}  // namespace

HintTour* HintTour::create() {
    auto* tour = engine::autoreleased(new HintTour);
    tour->init();
    tour->setName("hintTour");
    running::model().setTouchPaused(true);

    Node* spot = spritehelper::newsprite("circle.png")->stw(100)->positionRelativeVisible({0.5f, 0.5f})->get();
    auto* outside = engine::ClippingNode::create(spot);
    // Inverted, the circle cuts a hole instead of limiting the veil to itself. The threshold keeps
    // its softer edge pixels from counting as hole.
    outside->setInverted(true);
    outside->setAlphaThreshold(0.9f);
    tour->addChild(outside);
    tour->veil_ = spritehelper::newsprite("square.png")
                      ->scaleXToWidth(visibleWidth())
                      ->scaleYToHeight(visibleHeight())
                      ->positionRelativeVisible({0.5f, 0.5f})
                      ->add(outside)
                      ->get();
    tour->words_ = labelhelper::newlabel(14, stringhelper::get("solution", "search-for-clues"))
                       ->add(tour)
                       ->color(50, 50, 50)
                       ->positionRelativeSafeArea({0.5f, 0.15f})
                       ->addy(-17)
                       ->get();
    tour->spot_ = spot;
    tour->travel(spot);
    muvex::backkey::closes(tour, [tour] { tour->finish(); });
    return tour;
}

void HintTour::travel(Node* spot) {
    const Rect& drawing = running::model().getPuzzle()->getReferenceRect();
    actionhelper* steps = actionhelper::newaction()->sequence();
    for (const auto& stop : TOUR_STOPS) {
        steps->func([stop] {
            if (stop.storyTime != NO_WINDING) running::model().rewindTimelineTo(stop.storyTime, 0.5f);
        });
        // With a drawing 320 high, the stop {0.2, 0.35} lies 1.5 * 0.2 * 320 = 96 to the right of
        // its origin and 112 above it.
        const Vec2 place = stop.reads ? muvex::view::getPositionRelativeSafeArea({stop.x, stop.y})
                                      : drawing.origin + Vec2(1.5f * stop.x, stop.y) * drawing.size.height;
        steps->moveto(stop.seconds, place)->easesineinout();
    }
    steps->func([this] { finish(); })->end()->run(spot);
}

void HintTour::finish() {
    // The back key can still arrive while the tour fades, so only the first call has an effect.
    if (std::exchange(finished_, true)) return;
    // Halts the journey first, or a later stop would wind the story away from its start again.
    spot_->stopAllActions();
    running::model().rewindTimelineTo(0, 0);
    running::model().setAudioDubEnabled(true);
    running::model().setTouchPaused(false);
    for (Node* node : {veil_, words_}) actionhelper::newaction()->fadeout(0.5f)->run(node);
    actionhelper::newaction()->sequence()->delay(0.5f)->removeself()->end()->run(this);
}

}  // namespace wistomere
