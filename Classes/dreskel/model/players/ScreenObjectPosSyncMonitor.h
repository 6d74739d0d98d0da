#pragma once

#include "muvex/model/actions/Action.h"
#include "muvex/model/core/ScreenObject.h"

namespace dreskel {

// Lets one thing trail another, as the sign trails its racer.
class ScreenObjectPosSyncMonitor : public muvex::Action {
public:
    ScreenObjectPosSyncMonitor* master(muvex::ScreenObject* master);
    ScreenObjectPosSyncMonitor* slave(muvex::ScreenObject* slave);
    ScreenObjectPosSyncMonitor* speed(float share);  // of the distance, in each frame

    void start() override;  // goes on while both are shown
    void end() override;

private:
    void catchUp();

    muvex::AtomicRef<muvex::ScreenObject*> master_;
    muvex::AtomicRef<muvex::ScreenObject*> slave_;
    float speed_ = 0;
};

}  // namespace dreskel
