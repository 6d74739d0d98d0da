#pragma once

namespace common {

// The player's switch for the sounds or for the music, which is remembered between runs.
struct MuteSwitch {
    enum Channel { Sounds, Music };

    Channel channel;
    const char* key;  // in the store, where true means muted
    bool mutedAtFirst = false;

    void restore() const;  // as the player has chosen: at the start, and after an advertisement
    bool isMuted() const;
    void setMuted(bool muted) const;
    void toggle() const { setMuted(!isMuted()); }
};

}  // namespace common
