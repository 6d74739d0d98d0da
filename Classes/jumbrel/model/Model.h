#pragma once

#include "simulation/model/Level.h"
#include "simulation/model/Model.h"

namespace jumbrel::model {

// The court and the banner above it, both from their level files.
class Model : public simulation::Model {
public:
    void createWorld() override;
    simulation::Level* getLevel() const { return level_; }

private:
    engine::RefPtr<simulation::Level> level_;
};

}  // namespace jumbrel::model
