#pragma once

#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/view/ViewLayer.h"
#include "muvex/view/effects/Particle.h"

#include <array>

namespace dreskel {

// The sky behind the island. It drifts to the left whichever way the camera moves, since the picture turns over with
// the racer and the race always runs to the right.
class BackgroundLayer : public muvex::ViewLayer {
public:
    static BackgroundLayer* create();
    bool init() override;

    void setBgTexture(const std::string& path);  // the picture repeats; the one before it fades away
    void moveBy(const engine::Vec2& cameraDelta);

    // It drifts `factor` times as fast as the camera. The caller shows it, with addScreenObject().
    void addSkyScreenObject(muvex::ScreenObject* object, float factor) { skyObjects_.push_back({object, factor}); }
    void removeAllSkyScreenObject() { skyObjects_.clear(); }
    std::vector<muvex::ScreenObject*> getSkyScreenObjects() const;

    void addSnow();
    void removeSnow();  // what is falling falls on

private:
    struct SkyObject {
        muvex::AtomicRef<muvex::ScreenObject*> object;
        float factor;
    };

    std::array<engine::Sprite*, 2> backgrounds_{};  // side by side; null until there is a picture
    std::vector<SkyObject> skyObjects_;
    muvex::AtomicRef<muvex::Particle*> snow_;
};

}  // namespace dreskel
