#pragma once

#include "engine/input/InputListener.h"
#include "quorvel/model/board/BoardControl.h"

namespace quorvel {

// For developers: S finds a solution and plays it for as long as it is held, M ends that.
class BoardTestLevelAutopilotControl : public BoardControl {
public:
    BoardTestLevelAutopilotControl() : BoardControl(false) {}
    static BoardTestLevelAutopilotControl* create();
    ~BoardTestLevelAutopilotControl() override;

    void setBoard(MainGameBoard* board) override;
    void update() override;
    void exit();  // leaves the level, as it does when there is no solution

private:
    void onKeyPressed(int key);
    void onSolutions(const Solutions& solutions);

    void stopListening();

    engine::RefPtr<engine::KeyListener> keys_;
    MoveList replay_;
    bool running_ = false;
    bool stepRequested_ = false;
    bool searching_ = false;
};

}  // namespace quorvel
