#pragma once

#include "dranbe/model/obstacles/SausageSpike.h"
#include "muvex/view/widgets/TimedSwitch.h"

#include <functional>
#include <string>

namespace dranbe::model {

// The words and the bobbing arrow that show where to aim, until the first sausage is dropped.
class Hint {
public:
    struct Settings {
        Vec2 position;  // of the arrow
        bool pointsDown = true;
        std::string text;
        int color = 0;
        int zOrder = 0;
        bool shown = true;
        bool lingers = false;  // for three seconds more
    };

    explicit Hint(const Settings& settings);
    ~Hint();
    Hint(const Hint&) = delete;
    Hint& operator=(const Hint&) = delete;

    bool isOn() const { return switch_->get(); }
    void set(bool on) { switch_->set(on); }
    void vanish();  // for good, also one that lingers

    // A ring that spreads from the spike every few seconds, for as long as it is wanted.
    void pulseAround(SausageSpike* spike, std::function<bool()> isWanted);

private:
    Settings settings_;
    RefVector<Node> nodes_;
    RefPtr<muvex::TimedSwitch<bool>> switch_;
};

}  // namespace dranbe::model
