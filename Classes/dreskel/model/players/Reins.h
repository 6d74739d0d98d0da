#pragma once

#include "engine/base/Ref.h"

#include <set>

namespace dreskel {

class EntityManager;

// The player's fingers on his racer: it pushes until the last one lifts.
class Reins : public engine::Ref {
public:
    explicit Reins(const EntityManager* field) : field_(field) {}

    void press(int finger);
    void letGo(int finger);

private:
    const EntityManager* field_;  // owned by the same level
    std::set<int> fingers_;
};

}  // namespace dreskel
