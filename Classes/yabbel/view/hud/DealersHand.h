#pragma once

#include "engine/scene/Node.h"

#include <functional>

namespace yabbel {

// The gloved hand that shows a drag over and over: it takes a pale copy of a form along, as a finger would take the
// form itself, and stops where the player has to let go. The node lies at the origin of the board's layer.
class DealersHand : public engine::Node {
public:
    struct Drag {
        engine::RefPtr<engine::Node> form;  // in its slot
        engine::Node* copy = nullptr;       // of the size that it has on the board
        engine::Vec2 place;                 // of the copy's middle, where it fits
        std::function<void(bool)> light;    // whether the plaques that it fits shine
    };

    static DealersHand* create();

    void showDrag(const Drag& drag);  // in place of the last one
    void giveWay(bool hidden);        // to the player's own finger; it comes back a moment after that has let go
    void withdraw();
    void stop();  // the board has gone: the hand must not light up the next one's plaques

private:
    void repeat();
    void lift();
    void carry();
    void showFit();
    void clear();
    engine::Vec2 restPlace() const;

    engine::Node* finger_ = nullptr;  // a child, from the first drag on
    Drag drag_;
    bool hidden_ = false;
};

}  // namespace yabbel
