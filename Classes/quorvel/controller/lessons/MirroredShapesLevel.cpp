/*
 * Sets up the board and then, if the panel may open, shows a picture with a text below it. The
 * board comes first, so the level has one even when the panel stays away.
 */
#include "quorvel/controller/lessons/MirroredShapesLevel.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/controller/lessons/BoardIllustration.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/modes/GameMode.h"
#include "quorvel/view/boxes/Panel.h"

namespace quorvel {

void MirroredShapesLevel::start() {
    running::mode()->initGameBoard();
    Panel panel("tutorial-symmetric-shape");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    panel.display->shakeWhenClickedOutside = true;
    engine::Node* content = panel.addContent({0.85f * muvex::nodehelper::vs.width, 130});
    engine::Node* picture =
        muvex::spritehelper::newsprite("symmetricityHint.png")->add(content)->stw(100)->y(15)->get();
    // A picture 60 units high puts the text at -30 - 15 = -45.
    const float below = -muvex::nodehelper::height(picture) / 2 - 15;
    BoardIllustration::addText(content, "symmetric-shape", 14, below, 0x455967);
    panel.box->addButton(ButtonType::Continue, nullptr);
    panel.open(muvex::stringhelper::get("level", "hint"));
}

}  // namespace quorvel
