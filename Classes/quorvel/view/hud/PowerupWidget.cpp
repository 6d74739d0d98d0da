/*
 * Slides a panel in from the top edge and then lets it sway. With a handle it first comes down
 * only a little; pressing the handle calls rollin() again without one, which brings it down fully.
 */
#include "quorvel/view/hud/PowerupWidget.h"

#include "muvex/utils/ContentLoader.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/widgets/Button.h"

namespace quorvel {

using engine::Vec2;
using muvex::actionhelper;

void PowerupWidget::rollin(bool withHandle) {
    if (withHandle) addHandle();
    // For a height of 200 at scale 0.5, this is 10 with a handle and 100 without.
    const float shown = getContentSize().height * (withHandle ? 0.05f : getScale());
    actionhelper::newaction()
        ->sequence()
        ->moveto(1, muvex::VisibleRect::top() - Vec2(0, shown))
        ->easeelasticout()
        ->repeat(999)
        ->sequence()
        ->moveby(0.75f, Vec2(0, 5))
        ->easesinein()
        ->moveby(1.5f, Vec2(0, -5))
        ->easesinein()
        ->end()
        ->end()
        ->end()
        ->run(this);
}

void PowerupWidget::addHandle() {
    auto* handle = engine::autoreleased(new muvex::SimpleButton);
    muvex::ContentLoader::init(handle, "layers/powerupwidgethandle.png");
    muvex::nodehelper::set(handle)->anchor({1, 0.9f})->pos({getContentSize().width * 0.9f * getScale(), 0})->add(this);
    handle->clickOnPress = true;
    handle->setCallback([this, handle] {
        // A second press during the fade would start the roll again.
        handle->disabled = true;
        // Otherwise the first roll or its sway would go on moving the panel along with the new
        // one.
        stopAllActions();
        actionhelper::newaction()->fadeout(0.5f)->run(handle);
        rollin(false);
    });
}

}  // namespace quorvel
