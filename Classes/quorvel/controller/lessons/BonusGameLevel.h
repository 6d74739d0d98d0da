#pragma once

#include "quorvel/controller/lessons/QrvGameLevel.h"

namespace quorvel {

// A level with one more small shape at its end than its file lists. No level has it at present.
class BonusGameLevel : public QrvGameLevel {
public:
    void start() override;
    bool showPanelsWhenLevelLoaded() override { return true; }
    bool showAutosolveHint() override { return false; }
    bool isNoSolutionGameOverDetectionEnabled() override { return false; }
};

}  // namespace quorvel
