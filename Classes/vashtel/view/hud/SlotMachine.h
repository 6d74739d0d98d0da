#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "muvex/view/widgets/TimedSwitch.h"
#include "vashtel/view/hud/SlotMachineRoll.h"

#include <functional>
#include <vector>

namespace vashtel {

// Three reels that a combo sets rolling. Each further combo stops one on the picture of the reel before it; when the
// combo breaks, the rest stop where they are. Three of a kind win.
class SlotMachine : public muvex::ScreenObject {
public:
    static SlotMachine* create();
    bool init() override;
    void shutDown();  // its owner's last call: the machine and its switch hold one another

    virtual void setListener(std::function<void(bool won)> listener) { listener_ = std::move(listener); }
    virtual bool setShown(bool shown);  // takes effect half a second later; false when it changes nothing
    virtual bool isShown() const { return !busy_ && shownSwitch_->get(); }
    virtual void stopCurrentRoll(bool match);
    virtual void stopAllAndHide(bool evaluate);
    virtual int getSuccessIconIndex() const { return successIconIndex_; }  // the winning position; -1 after a loss

private:
    void rollIn();
    void rollOut();
    void createRolls();
    void finishRound(bool evaluate);

    std::function<void(bool)> listener_;
    std::vector<muvex::AtomicRef<SlotMachineRoll*>> rolls_;  // from the left
    muvex::AtomicRef<muvex::TimedSwitch<bool>*> shownSwitch_;
    Node* rule_ = nullptr;  // a child: the words below the reels
    int successIconIndex_ = -1;
    bool busy_ = false;  // the reels are being stopped and read
};

}  // namespace vashtel
