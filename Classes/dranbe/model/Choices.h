#pragma once

#include "common/model/MuteSwitch.h"
#include "common/model/Stored.h"

#include <iterator>

// What the player chooses in the settings. It is kept between runs.
namespace dranbe::model {

inline constexpr common::MuteSwitch MUSIC{common::MuteSwitch::Music, "musicMuted"};
inline constexpr common::MuteSwitch SOUNDS{common::MuteSwitch::Sounds, "soundMuted"};

inline constexpr int SKIN_TONES[] = {0xF9C1A5, 0x8E5623, 0xD89A71, 0xF6D396, 0x6B3D1C};
inline int getSkinToneIndex() { return common::readStoredInt("SkinToneIndex", 0, std::ssize(SKIN_TONES) - 1); }
inline void setSkinToneIndex(int index) { common::storeInt("SkinToneIndex", index); }
inline int getSkinTone() { return SKIN_TONES[getSkinToneIndex()]; }

}  // namespace dranbe::model
