#pragma once

#include "muvex/utils/render/nodehelper.h"
#include "wires/model/wire/WireBird.h"

namespace lumotrine {

// A bomb on a wire; at night an owl, which is just as touchy.
class WireBird : public wires::WireBird {
public:
    static WireBird* create();

    void attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) override;
    float getTouchyRadius() { return RADIUS_PER_WIDTH * muvex::nodehelper::width(this) * getTouchyShare(); }
    float getSecondsInSight() const { return secondsInSight_; }
    void forgetSight() { secondsInSight_ = 0; }  // the player has looked away
    void explode();                              // once; it is gone with the next frame
    void update(float dt) override;

protected:
    std::string getDayPath(WireBirdType, WireBirdState) const override { return "bomb.png"; }
    float getWidth(WireBirdType, bool big) const override { return big ? 40 : 20; }
    float getTouchyShare() const override;

private:
    bool exploded_ = false;
    float secondsInSight_ = 0;
};

}  // namespace lumotrine
