#pragma once

#include "engine/input/InputListener.h"
#include "muvex/model/core/vars/AtomicRef.h"

#include <cstdint>
#include <deque>
#include <string>

namespace engine {
class Node;
}

namespace quorvel {

// Writes down the player's touches and makes them again, for developers and for tests of how the game feels.
class TouchRecorder {
public:
    struct Record {
        float x = 0;  // fractions of the visible part of the screen
        float y = 0;
        bool touching = false;  // false where the finger lifts
        int64_t time = 0;       // milliseconds since the recording began
    };

    TouchRecorder();
    ~TouchRecorder();

    void start();
    void stop(const std::string& path);        // saves the records and forgets them
    void load(const std::string& path);        // adds those of a file
    void play(engine::Node* pausedMeanwhile);  // the records are used up

    const std::deque<Record>& getRecords() const { return records_; }

private:
    class Playback;

    std::deque<Record> records_;
    muvex::AtomicRef<engine::TouchListener*> listener_;  // while recording
    int64_t startedAt_ = 0;
    muvex::AtomicRef<Playback*> playback_;
};

}  // namespace quorvel
