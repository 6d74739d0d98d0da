#pragma once

#include "engine/base/Ref.h"
#include "engine/math/Vec2.h"
#include "quorvel/scenes/QRVGameplayScene.h"

#include <set>

namespace quorvel {

// What a level adds to the plain rules: tutorials, help and celebrations.
class QrvGameLevel : public engine::Ref {
public:
    static QrvGameLevel* createLevel(int levelNumber, const std::string& tag);

    QrvGameLevel();
    ~QrvGameLevel() override;

    virtual void start();
    virtual void stop();
    virtual bool isStopped() { return stopped_; }
    virtual bool isTagged() { return tagged_; }  // it has a script of its own

    // What the level allows.
    virtual bool showPanelsWhenLevelLoaded() { return true; }
    virtual bool showAutosolveHint() { return autosolveHint_; }
    virtual bool isNoSolutionGameOverDetectionEnabled() { return true; }
    virtual bool isCallForActionEnabled() { return true; }
    virtual bool reactToTouchInput(const engine::Vec2&) { return true; }
    virtual void getExcludedBackgroundColors(std::set<BackgroundColor>&) {}

    virtual void createShowHintsAction();

private:
    bool stopped_ = false;
    bool autosolveHint_ = false;
    bool tagged_ = false;
};

}  // namespace quorvel
