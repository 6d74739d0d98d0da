#pragma once

#include <string>

// What the game keeps between runs, beside its progress.
namespace dranbe::model {

int readStoredInt(const std::string& key, int least, int most);  // 0, with an error line, when it lies outside
void storeFlag(const std::string& key, bool value);              // and flushes

inline constexpr int SKIN_TONES[] = {0xF9C1A5, 0x8E5623, 0xD89A71, 0xF6D396, 0x6B3D1C};
int getSkinToneIndex();
void setSkinToneIndex(int index);
inline int getSkinTone() { return SKIN_TONES[getSkinToneIndex()]; }

void toggleMusic();
void toggleSound();
void refreshMusicState();  // muted or not, as the player has chosen
void refreshSoundState();

}  // namespace dranbe::model
