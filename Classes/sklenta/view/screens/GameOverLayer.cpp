/*
 * Shows the end of a game: a dark cover, then a page with the score and the best, counted up from
 * 0, until a tap leaves it. create starts the cover and hands showTexts over to it as a callback.
 * The way out is made in create too and passed along, so the page knows nothing of the layer's
 * removal.
 */
#include "sklenta/view/screens/GameOverLayer.h"

#include "common/view/screens/AnyTouch.h"
#include "common/view/screens/Arrival.h"
#include "common/view/screens/GameOverHeadings.h"
#include "engine/actions/LookActions.h"
#include "engine/scene/Label.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "pelkin/LoadingScene.h"
#include "sklenta/view/Masks.h"

namespace sklenta::view {

using namespace engine;
using namespace muvex;

namespace {

constexpr float COUNTING = 0.5f;  // seconds

void countUp(Label* label, int value, bool hops) {
    auto* count = actionhelper::newaction()->sequence();
    count->updatefunc(COUNTING, [label, value](float share) {
        // The share runs from 0 to 1: halfway to 250 it reads 125.
        label->setString(std::to_string(int(std::lround(share * float(value)))));
    });
    // The two factors cancel out, so the label returns to the scale that showTexts gave it.
    if (hops) count->scaleby(0.12f, 1.4f)->easesineout()->scaleby(0.18f, 1 / 1.4f)->easesinein();
    count->end()->run(label);
}

}  // namespace

GameOverLayer* GameOverLayer::create(const Values& values, std::function<void()> onLeave) {
    auto* layer = autoreleased(new GameOverLayer);
    layer->init();
    layer->setCascadeOpacityEnabled(true);
    const auto leave = [layer, onLeave = std::move(onLeave)] {
        // The fade only begins here. onLeave runs at once, while the layer is still to be seen for
        // a quarter of a second.
        actionhelper::newaction()->sequence()->fadeout(0.25f)->removeself()->end()->run(layer);
        onLeave();
    };
    pelkin::LoadingScene::fade([layer, values, leave](Node*, Cancellable*) { layer->showTexts(values, leave); }, 0,
                               {0, 0, 0, 180}, layer, [](Node* cover) { cover->setCameraMask(INTERFACE); });
    return layer;
}

void GameOverLayer::showTexts(const Values& values, std::function<void()> onLeave) {
    constexpr int VALUE_SIZE = 26;
    constexpr float ARRIVAL = 0.25f;  // seconds
    const Size screen = nodehelper::vs;
    Node* page = nodehelper::set(Node::create())->size(screen)->pos(nodehelper::vo)->add(this)->get();
    const common::GameOverHeadings headings(page, {"GAME OVER", "SCORE", "BEST", 20, 16});
    headings.title->setName("gameOver");
    // Neither is wider than "SCORE", also while it is counted up.
    const std::string widest(std::to_string(values.best).size(), '0');
    const float room = 0.15f * screen.width, full = nodehelper::width(labelhelper::newlabel(VALUE_SIZE, widest)->get());
    // Only ever shrinks: with a room of 72 and a width of 96 both numbers get 0.75, a narrow one
    // stays at 1.
    const float scale = std::min(1.0f, room / full);
    for (const auto& [word, name, value, hops] : {std::tuple(headings.score, "score", values.score, false),
                                                  {headings.best, "best", values.best, values.record}}) {
        Label* label = labelhelper::newlabel(VALUE_SIZE, "0")->getlabel();
        nodehelper::set(label)->name(name)->scale(scale)->add(page)->offsetfrom(word, {0, -6}, {0, -1});
        countUp(label, value, hops);
    }
    labelhelper::newlabel(20, "TAP TO CONTINUE")->stw(0.35f * screen.width)->add(page)->posrparent({0.5f, 0.1f});

    // Comes after the texts were added, so that the mask and the fade apply to them as well.
    nodehelper::set(page)->cascadeOpacity(true)->opacity(0)->cameraMask(INTERFACE);
    page->runAction(FadeIn::create(ARRIVAL));
    common::clearsAway(page, std::move(onLeave));
    // Taps count only once the page has arrived, so one left over from the race does not skip it.
    common::answerAfter(page, ARRIVAL);
}

}  // namespace sklenta::view
