#pragma once

#include "wires/model/wire/WireBird.h"

namespace lumotrine {

// A bomb on a wire; at night an owl, which is just as touchy.
class WireBird : public wires::WireBird {
public:
    static WireBird* create();

    void attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) override;
    float getTouchyRadius() const { return touchyRadius_; }
    float getSecondsInSight() const { return secondsInSight_; }
    void forgetSight() { secondsInSight_ = 0; }  // the player has looked away
    void swell();                                // for a moment, to be seen
    void explode();                              // once; it is gone with the next frame
    void update(float dt) override;

protected:
    std::string getDayPath(WireBirdType, WireBirdState) const override { return "bomb.png"; }
    float getWidth(WireBirdType, bool big) const override { return big ? 40 : 20; }
    float getTouchyShare() const override;

private:
    static constexpr int SWELL_TAG = 10;

    bool exploded_ = false;
    float touchyRadius_ = 0;
    float secondsInSight_ = 0;
};

}  // namespace lumotrine
