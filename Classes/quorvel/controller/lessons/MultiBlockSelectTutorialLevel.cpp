/*
 * Sets up the board, asks which shape to complete first and waits for the choice. start() plays
 * this as one script: the board has to exist before the box can ask, and 0.2 seconds later the box
 * opens with its OK button hidden. The selection event then closes it.
 */
#include "quorvel/controller/lessons/MultiBlockSelectTutorialLevel.h"

#include "muvex/model/actions/ActionSteps.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/controller/QRVGameplayController.h"
#include "quorvel/controller/Running.h"
#include "quorvel/model/QrvEvent.h"
#include "quorvel/model/board/MainGameBoard.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/view/boxes/ModalFocusMessageLayer.h"
#include "quorvel/view/shapes/BlockShapePreview.h"

namespace quorvel {

void MultiBlockSelectTutorialLevel::start() {
    const auto ask = [this] {
        engine::Node* text = initTutorialLabel("Select which shape you want to complete first.", false);
        engine::Layer* layer =
            running::controller()->showModalFocusMessage({text, running::scene()->getBlockShapePreview()});
        // The choice closes it.
        if (auto* focus = dynamic_cast<ModalFocusMessageLayer*>(layer)) focus->getOkButton()->setVisible(false);
    };
    const auto onSelected = [](muvex::Event*) {
        auto* focus = dynamic_cast<ModalFocusMessageLayer*>(running::controller()->getGameplayOverlayLayer());
        // The hidden button is clicked from code to close the box. With another overlay or none,
        // the cast gives null and only the board is updated.
        if (focus) focus->getOkButton()->click();
        if (running::board()) running::board()->updateScreenFacingRotation();
    };
    play({
        call([] { running::mode()->initGameBoard(); }),
        wait(0.2f),
        call(ask),
        muvex::EventAction::create()->id(QrvEvent::ON_MULTIBLOCK_SELECTED)->func(onSelected),
    });
}

}  // namespace quorvel
