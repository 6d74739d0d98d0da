#pragma once

namespace lumotrine {

// Counts perfect dunks in a row: those within two seconds of the last, or within four if the ball has kept off the
// wires. It goes by the time of play, so a pause doesn't break it.
class ComboStreak {
public:
    static int pointsFor(int streak) { return streak >= 3 ? 6 : streak == 2 ? 3 : 1; }

    void advance(float dt) { sinceDunk_ += dt; }
    void touchWire() { touchedWire_ = true; }

    void dunk() {
        length_ = sinceDunk_ <= (touchedWire_ ? 2 : 4) ? length_ + 1 : 0;
        sinceDunk_ = 0;
        touchedWire_ = false;
    }

    void reset() {  // its clock runs on
        length_ = 0;
        touchedWire_ = false;
    }

    int getLength() const { return length_; }

private:
    int length_ = 0;
    float sinceDunk_ = 1000;  // seconds
    bool touchedWire_ = false;
};

}  // namespace lumotrine
