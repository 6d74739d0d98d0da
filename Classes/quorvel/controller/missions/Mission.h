#pragma once

#include "engine/base/RefPtr.h"

#include <string>

namespace quorvel {

class MissionObjective;

// A goal beside the levels, such as "Clear a ring". It is reached once.
class Mission : public engine::Ref {
public:
    explicit Mission(std::string name);
    ~Mission() override;

    int getIndex() const { return index_; }  // from 1, in the order in which missions were made
    const std::string& getName() const { return name_; }
    void setObjective(MissionObjective* objective);
    bool isActive() const { return active_; }
    bool isCompleted() const { return completed_; }

    // From the first call on the objective is watched until it is met.
    void activate();
    void addListeners() { activate(); }
    void deactivate() {}
    void removeListeners() {}

    virtual void objectiveComplete(MissionObjective* objective);

private:
    static int indexes;

    const int index_;
    const std::string name_;
    engine::RefPtr<MissionObjective> objective_;
    bool active_ = false;
    bool completed_ = false;
};

}  // namespace quorvel
