#pragma once

#include "engine/base/Containers.h"
#include "quorvel/controller/missions/Mission.h"
#include "quorvel/controller/missions/MissionMonitor.h"

namespace quorvel {

// Missions that run at the same time.
class MissionSet : public engine::Ref {
public:
    MissionSet(engine::RefVector<Mission> missions, MissionMonitor* monitor);  // the monitor may be null

    void addListeners();
    void removeListeners();
    Mission* getMissionAt(int index) const;  // null outside the list

private:
    engine::RefVector<Mission> missions_;
    engine::RefPtr<MissionMonitor> monitor_;
};

}  // namespace quorvel
