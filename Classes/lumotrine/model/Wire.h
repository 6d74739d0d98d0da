#pragma once

#include "lumotrine/model/hoop/WireNet.h"
#include "wires/model/wire/Wire.h"

namespace lumotrine {

// A rope that bears the ball, with a hoop in its one gap and bombs on a few of its seats.
class Wire : public wires::Wire {
public:
    static Wire* create() { return engine::autoreleased(new Wire); }

    void generateBirds(wires::LevelSession* session) override;
    WireNet* getHoop() const { return hoop_; }  // null on the record's wire, and once it has parted

    void burn();  // the ball falls through at once, and half a second later it parts at the gap

    void onHit() override { removePlayerCollisionFromWireLinks(); }
    void onFruitlessTear() override { fadeOutAllWireLinks(); }
    void removePlayerCollisionFromWireLinks() override;
    void detachEverything() override;

protected:
    void onTear() override { fadeOutAllWireLinks(); }

private:
    struct Seat {
        int linkIndex;
        int size;
    };

    void hangHoop(int firstLinkIndex);
    void seatBombs(wires::LevelSession* session, std::vector<Seat> free);

    engine::RefPtr<WireNet> hoop_;
};

}  // namespace lumotrine
