#pragma once

#include "engine/base/Random.h"
#include "engine/base/Ref.h"

#include <limits>

namespace common {

// When an invitation, say to rate the game, is due: every so many chances, and half as often each time that the
// player sends it away. The count starts afresh at each launch.
class Invitation : public engine::Ref {
public:
    // Of those that may be shown, the one that comes least often; equal ones take turns by chance. Null without any.
    template <class List, class Test>
    static auto chooseRarest(const List& invitations, Test mayBeShown) {
        decltype(&**invitations.begin()) rarest = nullptr;
        for (const auto& candidate : invitations) {
            if (!mayBeShown(*candidate)) continue;
            const int lead = rarest ? candidate->getFrequency() - rarest->getFrequency() : 1;
            if (lead > 0 || (lead == 0 && engine::uniformInt(0, 1) == 0)) rarest = &*candidate;
        }
        return rarest;
    }

    int getId() const { return id_; }
    int getFrequency() const { return frequency_; }  // chances from one showing to the next
    void setFrequency(int frequency);                // of one that has none
    virtual bool isReady() const { return countdown_ <= 0; }
    void reset();  // it has been shown

protected:
    // Of the game's stored values; the id is their index.
    struct Keys {
        int countdown;
        int frequency;
    };
    explicit Invitation(const Keys& keys) : keys_(keys) {}

    void restore();  // a stored frequency takes the place of the game's own
    void countChance(int floor = std::numeric_limits<int>::min());  // the count is stored, and goes no lower
    void makeRarer(bool never);

    int id_ = 0;
    int frequency_ = 0;

private:
    Keys keys_;
    int countdown_ = 0;
};

}  // namespace common
