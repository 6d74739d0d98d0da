/*
 * Builds the pause screen and leads each way out through dismiss(). Play button, back key and menu
 * button compete, and the first one used decides which callback runs.
 */
#include "wires/view/screens/PauseGameplayLayer.h"

#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/stringhelper.h"
#include "wires/model/Running.h"
#include "wires/model/Settings.h"

namespace wires {

PauseGameplayLayer* PauseGameplayLayer::create(std::function<void()> onResume, std::function<void()> onMenu) {
    auto* layer = engine::autoreleased(new PauseGameplayLayer);
    layer->init();
    layer->setName("pause");
    // Kept in a field because hideAndShowMenu() can also be called from outside. `onResume` lives
    // only in the lambda that the play button and the back key share.
    layer->onMenu_ = std::move(onMenu);
    addDim(layer, 0.45f);
    layer->addMenuButton(70, [layer] { layer->hideAndShowMenu(); });
    const auto resume = [layer, onResume = std::move(onResume)] { layer->dismiss(onResume); };
    layer->addPlayButton(resume);
    muvex::backkey::closes(layer, resume);
    engine::Node* title = addCaption(layer, 32, muvex::stringhelper::get("ui", "paused"));
    title->setPosition(muvex::VisibleRect::top() - engine::Vec2(0, running::settings().screens.pauseTitleDrop));
    return layer;
}

}  // namespace wires
