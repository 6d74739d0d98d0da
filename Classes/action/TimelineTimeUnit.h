#pragma once

namespace action {

// A cursor on a timeline, in seconds: where the next entry goes, and where the one before it went.
class TimelineTimeUnit {
public:
    explicit TimelineTimeUnit(float start = 0, float offset = 0) : previous_(start), current_(start + offset) {}
    TimelineTimeUnit& operator=(float seconds) {
        previous_ = current_ = seconds;
        return *this;
    }

    TimelineTimeUnit& operator+=(float seconds) {
        previous_ = current_;
        current_ += seconds;
        return *this;
    }
    TimelineTimeUnit& operator-=(float seconds) { return *this += -seconds; }
    TimelineTimeUnit operator+(float seconds) const { return TimelineTimeUnit(current_, seconds); }
    TimelineTimeUnit operator-(float seconds) const { return TimelineTimeUnit(current_, -seconds); }
    void undo() { current_ = previous_; }  // takes the last move back

    float getCurrentValue() const { return current_; }
    float getPreviousValue() const { return previous_; }
    float getDelta() const { return current_ - previous_; }

private:
    float previous_;
    float current_;
};

}  // namespace action
