/*
 * Plays voice clips and musical notes, each from its own small inline function so that several
 * sources can include them.
 */
#pragma once

#include "dranbe/model/Basics.h"
#include "engine/base/Random.h"

namespace dranbe::model {

// What the people and things of the levels say and sing.
inline void playOhSpeechSound() { playSound("audio/voices/oh.mp3"); }
inline void playBabblingSpeechSound() { playSound("audio/voices/babbling.mp3"); }
inline void playLaughingSpeechSound() { playSound("audio/voices/laugh.mp3"); }
inline void playAngrySound() { playSound("audio/voices/angry.mp3"); }
inline void playHeySound() { playSound("audio/voices/hey.mp3"); }
inline void playHoHoHoSound() { playSound("audio/voices/hohoho.mp3"); }

// Picks one of the files note1 to note4 and a volume between a quarter and three quarters, so
// repeated notes differ.
inline void playMusicNoteSound() {
    auto* note = playSound("audio/notes/note" + std::to_string(engine::uniformInt(1, 4)) + ".mp3");
    note->volume(engine::uniformFloat(0.25f, 0.75f));
}

}  // namespace dranbe::model
