#pragma once

#include "engine/base/Containers.h"
#include "muvex/model/core/ScreenObject.h"

namespace dreskel {

// The stars on the slopes. The player's racer takes those that it touches.
class Stars : public engine::Ref {
public:
    static int EVENT_TAKEN;  // sender: the star

    void add(const engine::Vec2& position);
    void takeNear(const engine::Vec2& racer);
    void bringBack();  // all that were taken

private:
    engine::RefVector<muvex::ScreenObject> waiting_;
    engine::RefVector<muvex::ScreenObject> taken_;
};

}  // namespace dreskel
