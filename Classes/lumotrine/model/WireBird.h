#pragma once

#include "wires/model/wire/WireBird.h"

namespace lumotrine {

// A bomb on a wire; at night an owl, which is just as touchy. It swells when it comes into sight.
class WireBird : public wires::WireBird {
public:
    static WireBird* create();

    void attachTo(wires::LevelSession* session, wires::Wire* wire, b2Body* link, int size) override;
    void explode();  // once; it is gone with the next frame
    void update(float dt) override;

protected:
    std::string getDayPath(WireBirdType, WireBirdState) const override { return "bomb.png"; }
    float getWidth(WireBirdType, bool big) const override { return big ? 40 : 20; }

private:
    static constexpr int SWELL_TAG = 10;

    void swell();

    bool exploded_ = false;
    bool seen_ = false;
};

}  // namespace lumotrine
