#include "dreskel/model/players/Reins.h"

#include "dreskel/model/players/EntityManager.h"

namespace dreskel {

void Reins::press(int finger) {
    fingers_.insert(finger);
    Player* racer = field_->getPlayer();
    racer->propel = racer->propelRestore = true;
}

void Reins::letGo(int finger) {
    fingers_.erase(finger);
    // `propelRestore` stays set: whoever has pushed once comes out of every turn pushing.
    if (fingers_.empty()) field_->getPlayer()->propel = false;
}

}  // namespace dreskel
