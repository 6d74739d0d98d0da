#pragma once

#include <string>

// What is kept between runs. A stored value that makes no sense gets one line in the log and counts as none. It stays
// in the store until the player has earned or chosen something else.
namespace common {

int readStoredInt(const std::string& key, int min, int max, int fallback = 0);
bool readStoredFlag(const std::string& key, bool fallback = false);
float readStoredChance(const std::string& key, float fallback);  // from 0 to 1

// On the disk at once.
void storeInt(const std::string& key, int value);
void storeFlag(const std::string& key, bool value);

// A flag, or a count from 0 up, that is read once.
template <class Value>
class Stored {
public:
    Stored(const char* key, Value fallback);

    Value get() const { return value_; }
    void set(Value value) { storeInt(key_, value_ = value); }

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
