#pragma once

#include "lumotrine/model/ball/Roll.h"
#include "lumotrine/model/hoop/WireNet.h"
#include "wires/model/wire/Wire.h"

namespace lumotrine {

// A rope that bears the ball, with a hoop in its one gap and bombs on a few of its seats.
class Wire : public wires::Wire {
public:
    static Wire* create() { return engine::autoreleased(new Wire); }

    void generateBirds(wires::LevelSession* session) override;  // the hoop; the bombs wait until it is known
    bool awaitsBombs() const { return !seats_.empty(); }        // how the ball will come
    void seatBombs(int count, const Roll& roll);
    WireNet* getHoop() const { return hoop_; }                    // null on the record's wire, and once it has parted
    float getHoopPlace() const { return getPlaceOf(hoopLink_); }  // units from the middle of the path

    void burn();  // the ball falls through at once, and half a second later it parts at the gap

    void onHit() override { removePlayerCollisionFromWireLinks(); }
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
    std::vector<Seat> chooseSeats(std::vector<Seat> seats, const Roll& roll) const;
    float getPlaceOf(int linkIndex) const;

    std::vector<Seat> seats_;  // until the bombs come
    engine::RefPtr<WireNet> hoop_;
    int hoopLink_ = 0;
};

}  // namespace lumotrine
