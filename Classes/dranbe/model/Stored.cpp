/*
 * Keeps small settings in the key-value store. The toggles change the audio helper first and store
 * the state it then reports; the refresh functions carry the stored state back to it.
 */
#include "dranbe/model/Stored.h"

#include "engine/base/Log.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/audio/audiohelper.h"

namespace dranbe::model {

using namespace engine;
using namespace muvex;

// A value out of range is replaced with 0 in the store as well, so the next read finds a valid
// one; the range has to contain 0.
int readStoredInt(const std::string& key, int least, int most) {
    const int value = KeyValueStore::get().getInt(key);
    if (value >= least && value <= most) return value;
    logError("The stored \"%s\" can't be %d", key.c_str(), value);
    KeyValueStore::get().setInt(key, 0);
    return 0;
}

void storeFlag(const std::string& key, bool value) {
    KeyValueStore::get().setBool(key, value);
    KeyValueStore::get().flush();
}

// Five tones allow 0 to 4, which keeps getSkinTone inside its array.
int getSkinToneIndex() { return readStoredInt("SkinToneIndex", 0, std::ssize(SKIN_TONES) - 1); }

void setSkinToneIndex(int index) {
    KeyValueStore::get().setInt("SkinToneIndex", index);
    KeyValueStore::get().flush();
}

void toggleMusic() { storeFlag("musicMuted", audiohelper::togglemutemusic()->ismusicmuted()); }
void toggleSound() { storeFlag("soundMuted", audiohelper::togglemutesfx()->issfxmuted()); }

void refreshMusicState() {
    const bool muted = KeyValueStore::get().getBool("musicMuted");
    if (muted != audiohelper::ismusicmuted()) audiohelper::setmusicmuted(muted);
}

void refreshSoundState() { audiohelper::setsfxmuted(KeyValueStore::get().getBool("soundMuted")); }

}  // namespace dranbe::model
