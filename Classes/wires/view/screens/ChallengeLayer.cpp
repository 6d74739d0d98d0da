/*
 * Shows a dark waiting screen on which squares fall from a cloud towards a line of words and a
 * moving figure. create() puts it all together and starts a one-shot timer; after two seconds that
 * passes the layer and `onPlay` to MenuLayer::leaveForPlay, so the run begins without a tap.
 */
#include "wires/view/screens/ChallengeLayer.h"

#include "engine/base/Random.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/view/widgets/LoadingAnimation.h"
#include "pelkin/SheetLoader.h"
#include "wires/view/screens/MenuLayer.h"
#include "wires/view/screens/Overlay.h"

namespace wires {

using engine::Node;
using muvex::nodehelper;

ChallengeLayer* ChallengeLayer::create(std::function<void()> onPlay) {
    auto* layer = engine::autoreleased(new ChallengeLayer);
    layer->init();
    layer->setName("challenge");
    // 200 of 255 is an alpha of about 0.78. The dim also takes the touches, so nothing beneath
    // reacts during the wait.
    nodehelper::set(addDim(layer, 200 / 255.0f))->swallowalltouches();
    layer->addCloud();
    layer->addWaitingLine();
    layer->scheduleOnce("play", 2,
                        [layer, onPlay = std::move(onPlay)](float) { MenuLayer::leaveForPlay(layer, onPlay); });
    return layer;
}

void ChallengeLayer::addCloud() {
    const float screenWidth = nodehelper::vs.width;
    Node* cloud = muvex::spritehelper::newsprite("cloud.png")->stw(0.5f * screenWidth)->zorder(2)->add(this)->get();
    nodehelper::set(cloud)->posr({0.5f, 0.7f});
    // The source is spread sideways only and sits at the lower edge of the cloud, so the squares
    // seem to drop out of its width.
    muvex::particle::Helper::create()
        ->forever()
        ->init("particles/squareFall.plist")
        ->sourcePositionVariance({0.2f * screenWidth, 0})
        ->add(this)
        ->offsetfrom(cloud, {0, 0}, {0, -1});
}

void ChallengeLayer::addWaitingLine() {
    Node* words = muvex::labelhelper::newlabel(16, "Pulling bird data from the cloud...")->add(this)->get();
    nodehelper::set(words)->scaleToMaxWidth(0.9f * nodehelper::vs.width)->posr({0.5f, 0.1f});

    constexpr int KINDS[] = {0, 4, 12, 16};
    Node* figure = muvex::LoadingAnimation::create(pelkin::describeLoadingFigure(engine::pickOne(KINDS)));
    nodehelper::set(figure)->zorder(1)->scale(0.75f)->add(this)->offsetfrom(words, {0, 30}, {0, 1});
}

}  // namespace wires
