#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"

#include <functional>

namespace engine {
class Node;
}

namespace pelkin {
class Cover;
}

namespace quorvel {

// How one screen leads to another.
class ScreenFlow {
public:
    using Callback = std::function<void()>;
    static constexpr engine::ColorRgb WIPE_COLOR{235, 235, 235};  // of the cover between two screens

    virtual void showSelectLayer() = 0;          // the level grid
    virtual void showChapters(bool toMenu) = 0;  // else to the last open chapter
    virtual void startFromMenu() = 0;            // leaves the level and builds all screens anew, behind a wipe
    virtual bool onBackButton() = 0;             // whether it did anything
    virtual void resetBoardInput() = 0;          // the settings for touches are read anew

    // A wipe covers the screen, the function changes what is behind it, and the wipe goes. The node, if any, is removed
    // under the cover. Duration in seconds; 0 is a quick one. It needs no session.
    static void transitionOutAndCallFunc(engine::Node* node, Callback function, float duration,
                                         const engine::ColorRgb& color = WIPE_COLOR);
    static void updateFont();  // one that has the letters of the current language

protected:
    ScreenFlow();
    ~ScreenFlow();

    bool isWiping() const { return !waitingWipes_.empty(); }
    // For a screen that needs time to build: the wipes that cover the screen now stay until the result is called.
    Callback takeTransitionOut();

private:
    engine::RefVector<pelkin::Cover> waitingWipes_;  // they will clear by themselves
};

namespace flow {
ScreenFlow* screens();
}

}  // namespace quorvel
