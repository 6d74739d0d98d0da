#pragma once

#include "quorvel/model/board/BoardControl.h"

namespace quorvel {

// The player's: lets new sets come in and carries out drops. It also watches for boards that can't be solved any more.
class BoardManualControl : public BoardControl {
public:
    static BoardManualControl* create();

    void setBoard(MainGameBoard* board) override;
    void update() override;

    // Hears after each search whether there still is a solution.
    bool hasGameOverMonitorCallback() const { return static_cast<bool>(gameOverMonitorCallback_); }
    void setGameOverMonitorCallback(std::function<void(bool)> callback);
    void monitorGameOver();

private:
    BoardManualControl();
    void onSolutions(const Solutions& solutions);

    const bool detectsGameOver_;
    std::function<void(bool)> gameOverMonitorCallback_;
};

}  // namespace quorvel
