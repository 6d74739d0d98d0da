/*
 * Flashes a white cover over the screen, with a sound, when a sausage sticks.
 */
#include "dranbe/model/LevelTable.h"
#include "dranbe/model/level/Level.h"
#include "dranbe/model/machinery/Lights.h"
#include "muvex/utils/render/ActionUtils.h"

namespace dranbe::model {

using namespace muvex;

// The camera takes a picture of the winning sausage.
class CameraLevel : public Level {
    void handleSausageAttachedToSpike() override {
        Node* flash = coverScreen(0xFFFFFF);
        // The flash peaks after 0.05 seconds and takes another 0.75 to fade, so it is over in 0.8.
        actionhelper::newaction()->sequence()->fadein(0.05f)->fadeout(0.75f)->easesineout()->end()->run(flash);
        playSound("audio/flash.mp3");
    }
};

const LevelEntry<CameraLevel> CAMERA("levelCamera");

}  // namespace dranbe::model
