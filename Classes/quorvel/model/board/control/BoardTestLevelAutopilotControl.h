#pragma once

#include "engine/base/Containers.h"
#include "engine/input/InputListener.h"
#include "quorvel/model/board/block/BlockSetState.h"
#include "quorvel/model/board/control/BoardControl.h"

namespace quorvel {

// For developers: S finds a solution and plays it for as long as it is held, M ends that.
class BoardTestLevelAutopilotControl : public BoardControl {
public:
    BoardTestLevelAutopilotControl();
    static BoardTestLevelAutopilotControl* create();
    ~BoardTestLevelAutopilotControl() override;

    void setBoard(MainGameBoard* board) override;
    void update() override;

private:
    void search();
    void exit();  // a level without a solution is left
    void stopListening();

    engine::RefVector<BlockSetState> replay_;  // the next one last
    engine::RefPtr<BoardSolutionCalculator> calculator_;
    engine::RefPtr<engine::KeyListener> keys_;
    bool running_ = false;
    bool stepRequested_ = false;
    bool searching_ = false;
};

}  // namespace quorvel
