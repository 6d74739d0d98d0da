#pragma once

namespace muvex {

// A part of the game that can return to its state before play.
class ReloadableStateObject {
public:
    virtual ~ReloadableStateObject() = default;

    virtual void reloadState() = 0;
};

}  // namespace muvex
