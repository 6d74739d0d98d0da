/*
 * Registers the game's audio files and keeps the number that each one gets, so init has to run
 * before a sound is played by its number.
 */
#include "vashtel/model/sounds/soundhelper.h"

#include "muvex/audio/audiohelper.h"

#include <utility>

namespace vashtel {

void soundhelper::init() {
    // Pairs the address of an id with its file. A new sound needs a row here, or its id stays at
    // -1.
    const std::pair<int*, const char*> sounds[] = {
        {&buttonTapPathId, "audio/menu-043.mp3"},
        {&wooshInRollout, "audio/woosh.mp3"},
        {&wallFrictionWooshEnd, "audio/sliding_end_woosh.mp3"},
        {&wallFrictionWooshConstant, "audio/sliding_constant_woosh.mp3"},
        {&coinPickup, "audio/coinpickup.mp3"},
        {&selectCharacter, "audio/selectcharacter.mp3"},
        {&buyCharacter, "audio/buycharacter.mp3"},
        {&buyTheme, "audio/buytheme.mp3"},
        {&errorSound, "audio/error.mp3"},
        {&combo, "audio/combo.mp3"},
        {&affirmation, "audio/affirmation.mp3"},
        {&levelup, "audio/levelup.mp3"},
        {&shutter, "audio/shutter.mp3"},
        {&wheelTick, "audio/wheeltick.mp3"},
    };
    for (const auto& [id, file] : sounds) *id = muvex::audiohelper::registerpath(file);
}

}  // namespace vashtel
