/*
 * Covers the change to a boss level with black that closes in on a point and opens from it again.
 * The black is clipped by an inverted circle, the iris, so scaling the iris moves the edge. One
 * sequence on the overlay shrinks the iris, waits, loads the level, grows the iris and removes the
 * overlay.
 */
#include "dranbe/view/screens/BossTransition.h"

#include "dranbe/Mvc.h"
#include "dranbe/model/Model.h"
#include "dranbe/view/Overlays.h"
#include "engine/scene/ClippingNode.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace dranbe::view {

using namespace engine;
using namespace muvex;

void BossTransition::show(const Vec2& point, int bossIndex) {
    // Checked before anything is shown, since the index is used much later, inside the sequence.
    if (!Assertion::make(bossIndex >= 0 && bossIndex < std::ssize(Mvc::model()->getBossLevels()))) return;
    Node* overlay = nodehelper::set(addOverlay(11, "bossTransitionLayer"))->swallowalltouches()->get();
    backkey::waits(overlay);

    // The circle is drawn with radius 64, so this scale makes its radius two screen heights: at
    // 640 it is 20, and the radius 1280.
    const float open = 2 * nodehelper::vs.height / 64;
    Node* iris = primitivehelper::newprimitive()
                     ->fillcolor({1, 1, 1, 1})
                     ->drawfillcircle(64, 128)
                     ->pos(point)
                     ->scale(open)
                     ->get();
    ClippingNode* outside = ClippingNode::create(iris);
    outside->setInverted(true);
    overlay->addChild(outside);
    const Rect screen({-5, -5}, overlay->getContentSize() + Size(10, 10));
    primitivehelper::newprimitive()->fillcolor({0, 0, 0, 1})->drawfillsquare(screen)->add(outside);

    actionhelper::newaction()->sequence()->targeted(iris)->scaleto(1, 0)->easesineout()->end()->delay(0.5f);
    // Runs while the iris is at scale 0, so the swap of levels happens behind full black.
    actionhelper::helper()->func([bossIndex] { Mvc::model()->loadLevel(Mvc::model()->getBossLevels()[bossIndex]); });
    actionhelper::helper()->targeted(iris)->scaleto(0.5f, open)->easesinein()->end()->removeself()->end()->run(overlay);
}

}  // namespace dranbe::view
