/*
 * Keeps the audio helper in step with the stored mute choice: setMuted writes the flag, then
 * restore reads it back and applies it, so a restore and a toggle share one path.
 */
#include "common/model/MuteSwitch.h"

#include "common/model/Stored.h"
#include "muvex/audio/audiohelper.h"

namespace common {

using muvex::audiohelper;

void MuteSwitch::restore() const {
    const bool muted = readStoredFlag(key, mutedAtFirst);
    if (muted == isMuted()) return;  // or the song would begin anew
    channel == Music ? audiohelper::setmusicmuted(muted) : audiohelper::setsfxmuted(muted);
}

bool MuteSwitch::isMuted() const { return channel == Music ? audiohelper::ismusicmuted() : audiohelper::issfxmuted(); }

void MuteSwitch::setMuted(bool muted) const {
    storeFlag(key, muted);
    restore();
}

}  // namespace common
