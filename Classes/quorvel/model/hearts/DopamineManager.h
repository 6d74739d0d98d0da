#pragma once

#include "engine/base/Ref.h"
#include "muvex/model/core/vars/Range.h"

namespace engine {
class Node;
}

namespace quorvel {

// How well the player has been doing lately: moves and successes raise it, losses lower it, and it fades with time.
// The better it goes, the longer the next hint takes.
class DopamineManager : public engine::Ref {
public:
    struct Settings {
        float start = -200;
        float decay = 3;  // a second
        muvex::Range<float> range{-300, 300};
    };

    DopamineManager() = default;
    explicit DopamineManager(const Settings& settings) : settings_(settings) {}

    virtual void init();     // from now on it fades with the session's loop
    virtual void destroy();  // ends that
    virtual void update(float dt);
    virtual void reward(int amount);
    virtual void punish(int amount);
    virtual float getRatio() const;  // 0 to 1

    engine::Node* createGraph(float);  // an empty panel for developers

private:
    void set(float value);

    Settings settings_;
    float value_ = 0;
};

}  // namespace quorvel
