#pragma once

namespace vashtel {

// The game's sounds by number: muvex::audiohelper::playpath(soundhelper::coinPickup, false).
class soundhelper {
public:
    static constexpr float MUSIC_VOLUME = 0.25f;

    static void init();

    inline static int buttonTapPathId = -1;
    inline static int wooshInRollout = -1;
    inline static int wallFrictionWooshEnd = -1;
    inline static int wallFrictionWooshConstant = -1;
    inline static int coinPickup = -1;
    inline static int selectCharacter = -1;
    inline static int buyCharacter = -1;
    inline static int buyTheme = -1;
    inline static int errorSound = -1;
    inline static int combo = -1;
    inline static int affirmation = -1;
    inline static int levelup = -1;
    inline static int shutter = -1;  // of the camera that keeps a crash
    inline static int wheelTick = -1;
};

}  // namespace vashtel
