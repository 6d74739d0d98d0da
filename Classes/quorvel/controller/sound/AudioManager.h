#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/widgets/TimedSwitch.h"

namespace quorvel {

// The music of the puzzle, louder in play than between levels, and the device's vibrations.
class AudioManager : public engine::Ref {
public:
    enum class TrackType : int { Main = 0, LowPass = 1 };
    static constexpr float VOLUME_BETWEEN_LEVELS = 0.6f;

    static AudioManager* getInstance();
    void init();          // once there is a session
    void leaveSession();  // before that ends

    bool isSelectionVibrationFeedbackSupported() const { return vibrationSupported_; }
    // Starts a track at full volume. While music plays it is only made louder or quieter.
    void playMusicTrack(TrackType track, float volume);

private:
    void registerVibrations();

    muvex::AtomicRef<muvex::TimedSwitch<bool>*> inPlay_;
    bool loading_ = false;
    bool vibrationSupported_ = false;
};

}  // namespace quorvel
