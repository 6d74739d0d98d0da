#pragma once

#include <utility>

namespace muvex {

// A part of the game that can be switched on and off. It is off at first.
class EnableableStateObject {
public:
    virtual ~EnableableStateObject() = default;

    // True when that was a change.
    virtual bool setEnabled(bool enabled) { return std::exchange(enabled_, enabled) != enabled; }
    bool isEnabled() const { return enabled_; }
    // Off and on, so that it begins anew.
    virtual void reenable() {
        setEnabled(false);
        setEnabled(true);
    }

private:
    bool enabled_ = false;
};

}  // namespace muvex
