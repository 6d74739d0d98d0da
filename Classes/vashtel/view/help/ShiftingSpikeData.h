#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

// A band of up to six spikes that walks round the edge of a help card's planet: each grows at its head, stays, and
// shrinks at its tail. The spikes on show keep it alive.
class ShiftingSpikeData : public engine::Ref {
public:
    static ShiftingSpikeData* create(Node* drawing, float radius);

    void tryAddSpike();  // the next follows by itself

private:
    Node* drawing_ = nullptr;  // the spikes' parent
    float radius_ = 0;
    float angle_ = 0;  // of the next spike; radians
    size_t count_ = 0;
};

}  // namespace vashtel
