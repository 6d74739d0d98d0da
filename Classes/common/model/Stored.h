#pragma once

namespace common {

// A value that is kept between runs: a flag, or a count from 0 up. It is read once. What makes no sense gets a line in
// the log and the default, and stays in the store until the player has earned or chosen something else.
template <class Value>
class Stored {
public:
    Stored(const char* key, Value fallback);

    Value get() const { return value_; }
    void set(Value value);  // on the disk at once

    // Whether it was higher than before.
    bool raiseTo(Value value) {
        if (value <= value_) return false;
        set(value);
        return true;
    }

private:
    const char* key_;
    Value value_;
};

}  // namespace common
