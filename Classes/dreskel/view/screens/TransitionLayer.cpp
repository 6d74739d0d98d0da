/*
 * Covers the screen with two black panels, runs a callback behind them and uncovers it again, all
 * timed by one sequence of actions. init() sends both panels in, and after a second comes the
 * callback, then open(), which uses the side stored with each panel to send it back out. A quarter
 * of a second later the layer removes itself.
 */
#include "dreskel/view/screens/TransitionLayer.h"

#include "engine/scene/DrawNode.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/render/view.h"

namespace dreskel {

using namespace muvex;
using engine::Vec2;

TransitionLayer* TransitionLayer::create(std::function<void()> whileClosed) {
    auto* layer = new TransitionLayer;
    return engine::created(layer, layer->init(std::move(whileClosed)));
}

bool TransitionLayer::init(std::function<void()> whileClosed) {
    GameplayLayer::init();
    setName(NAME);
    closePanel(-1);
    closePanel(1);
    auto* steps = actionhelper::newaction()->sequence()->delay(1)->func(whileClosed)->func([this] { open(); });
    steps->delay(0.25f)->removeself()->end()->run(this);
    nodehelper::set(this)->swallowtouchesunder(-1);
    backkey::waits(this);
    return true;
}

void TransitionLayer::closePanel(float side) {
    const auto at = [](float x, float y) { return view::getPositionRelativeVisible({x, y}); };
    const float width = view::getVisibleSize().width;
    // The outer edge is at 0 for the left panel and 1 for the right. Both share the slanting inner
    // edge from 0.4 below to 0.6 above, so they meet without a gap.
    const float outer = 0.5f + side / 2;

    auto* panel = engine::DrawNode::create();
    panel->drawSolidPoly({at(outer, 0), at(0.4f, 0), at(0.6f, 1), at(outer, 1)}, {0, 0, 0, 1});
    // The left panel reaches 0.6 of the width and the right one begins at 0.4, so a shift of 0.6
    // just hides either.
    panel->setPositionX(side * 0.6f * width);
    addChild(panel);
    actionhelper::newaction()->moveto(0.5f, {0, 0})->easesineout()->run(panel);
    panels_.emplace_back(panel, side);

    auto* duck = spritehelper::newsprite("animals/duck.png")->flipx(side > 0)->stw(100)->add(panel)->get();
    duck->setPosition(at(side < 0 ? -0.12f : 0.72f, 0.5f));
    // The left duck rides from -0.12 to 0.2 of the width, then drifts towards 0.35; open() comes
    // halfway through the drift's time.
    auto* ride = actionhelper::newaction()->sequence()->moveto(0.5f, at(0.5f + side * 0.3f, 0.5f))->easesineout();
    ride->moveby(1, Vec2(-side * 0.15f * width, 0))->easesinein()->end()->run(duck);
}

void TransitionLayer::open() {
    for (const auto& [panel, side] : panels_) {
        panel->cleanup();
        const Vec2 away(side * 0.6f * view::getVisibleSize().width, 0);
        actionhelper::newaction()->moveby(0.25f, away)->easesineout()->run(panel);
    }
}

}  // namespace dreskel
