/*
 * Sets up the board through the game mode, then has explain() open a box with a picture of spikes;
 * no steps are played.
 */
#include "quorvel/controller/lessons/SpikesTutorialLevel.h"

#include "muvex/utils/render/SpriteUtils.h"
#include "quorvel/model/Running.h"
#include "quorvel/model/modes/GameMode.h"

namespace quorvel {

void SpikesTutorialLevel::start() {
    running::mode()->initGameBoard();
    explain("spikes-info", 50,
            [](engine::Node* content) { muvex::spritehelper::newsprite("spikesPreview.png")->add(content)->stw(50); });
}

}  // namespace quorvel
