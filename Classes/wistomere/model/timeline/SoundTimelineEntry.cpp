/*
 * Plays one recording along with the story and pulls it back when the two drift apart. Crossing a
 * bound of the span asks for the sound, whose id arrives later through a callback. From then on
 * keepInStep() hangs on the session's loop, not on the story's scheduler, and compares active time
 * with story time until the story has left the span.
 */
#include "wistomere/model/timeline/SoundTimelineEntry.h"

#include "engine/files/Files.h"
#include "muvex/audio/audiohelper.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/ActionUtils.h"
#include "wistomere/model/timeline/Timeline.h"

#include <cmath>

namespace wistomere {

namespace {

using muvex::audiohelper;

constexpr float MOST_DRIFT = 0.25f;  // seconds

double activeSeconds() { return static_cast<double>(muvex::timehelper::getActiveMillis()) / 1000; }
muvex::MainGameLoop* sessionLoop() { return muvex::GameplaySession::getInstance()->getLoop(); }

}  // namespace

void SoundTimelineEntry::change(float from, float to) {
    if (muvex::Assertion::make(from != to)) playSound();
}

void SoundTimelineEntry::playSound() {
    if (request_ || audiohelper::issfxmuted() || !engine::Files::get().exists(path_)) return;
    // The bool's value isn't read; what counts is that it lives. stopSound() and the entry's own
    // end let go of it, after which the callback leaves `this` alone.
    request_ = std::make_shared<bool>();
    const auto started = [this, request = std::weak_ptr(request_)](int id) {
        if (request.expired()) {  // stopped meanwhile, or gone
            audiohelper::set(id)->stop();
        } else {
            onStarted(id);
        }
    };
    audiohelper::preloadAndPlay(sessionLoop(), path_, started, false, false);
}

void SoundTimelineEntry::onStarted(int id) {
    // Ends an earlier sound, and clears request_ even after a failed start; otherwise playSound()
    // would refuse from then on.
    stopSound();
    if (id < 0) return;
    const float offset = timeline_->getCurrentTime() - getStartTime();
    if (offset < 0 || offset > getEndTime() - getStartTime()) {  // the story has rushed past it
        audiohelper::set(id)->stop();
        return;
    }
    id_ = id;
    playbackStart_ = activeSeconds();
    if (offset > 0.5f) {
        playbackStart_ -= offset;
        audiohelper::set(id_)->time(offset)->volume(0);
        fade(audiohelper::fadein(0.5f));
    }
    syncOwner_ = engine::RefPtr<engine::Ref>::adopt(new engine::Ref);
    sessionLoop()->addUpdatable(syncOwner_, [this](float) { keepInStep(); });
}

void SoundTimelineEntry::keepInStep() {
    const float time = timeline_->getCurrentTime();
    if (time < getStartTime() || time > getEndTime()) return stopSound();
    const float wanted = time - getStartTime();
    if (std::abs(activeSeconds() - playbackStart_ - wanted) <= MOST_DRIFT) return;

    // With the beginning at active second 100, the clock at 103 and the story 2 s into the
    // recording, the drift is 1 s and the beginning moves to 101. It is set before a restart too,
    // so that the next calls find no drift.
    playbackStart_ = activeSeconds() - wanted;
    if (!audiohelper::exists(id_)) return playSound();  // it ran out while the story was held
    audiohelper::set(id_)->time(wanted);
    engine::Action* down = audiohelper::fadeto(0, 0.25f);
    engine::Action* up = audiohelper::fadeto(1, 0.25f);
    fade(muvex::actionhelper::newaction()->sequence()->custom(down)->custom(up)->end()->getaction());
}

void SoundTimelineEntry::stopSound() {
    request_.reset();
    if (id_ >= 0) {
        audiohelper::set(std::exchange(id_, -1));
        fade(audiohelper::fadeoutandstop(0.5f));
    }
    if (const auto owner = std::exchange(syncOwner_, nullptr)) sessionLoop()->removeUpdatable(owner);
}

void SoundTimelineEntry::fade(engine::Action* action) {
    // An entry may get here from its destructor while the timeline is being destroyed: stage_ is
    // declared before the lists of entries, and so goes after them.
    if (action) timeline_->getStage()->runAction(action);
}

}  // namespace wistomere
