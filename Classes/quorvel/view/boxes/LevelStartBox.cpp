/*
 * Shows the shapes of the current level in a panel with the level's number as its title, while
 * play goes on behind it. It builds a fresh game definition from the level's id for this.
 */
#include "quorvel/view/boxes/LevelStartBox.h"

#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/stringhelper.h"
#include "quorvel/model/QRVGameplayModel.h"
#include "quorvel/model/Running.h"
#include "quorvel/view/boxes/Panel.h"
#include "quorvel/view/flow/LevelFlow.h"
#include "quorvel/view/shapes/ShapeRow.h"

namespace quorvel {

using muvex::nodehelper;
using muvex::stringhelper;
using running::model;

void LevelStartBox::show(MessageRectangleLayer* box) {
    Panel panel("call-for-action");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    // Must come before the content is added, so that it goes into the caller's box.
    if (box) panel.box = box;
    GameLevelId* id = model()->getGameLevelId();
    panel.addContent({0.75f * nodehelper::vs.width, 75})->addChild(ShapeRow::create(flow::levels()->createGameDef(id)));
    panel.box->setDim(0.6f);
    panel.display->verticalPosition = 0.4f;
    // Levels count from 0 inside, so level 0 is shown as 1.
    panel.open(stringhelper::get("level", "level") + " " + std::to_string(id->getLevel() + 1));
}

}  // namespace quorvel
