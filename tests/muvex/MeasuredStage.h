#pragma once

#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "tests/Stage.h"

// What the framework's helpers are told at a launch: the screen's measures, the time and a font.
inline void prepareHelpers() {
    muvex::VisibleRect::reset();
    muvex::nodehelper::inithelper();
    muvex::view::init();
    muvex::timehelper::init();
    muvex::labelhelper::defaultfont("GameSans-Bold");
}

// A stage on which the helpers can be used.
class MeasuredStage : public Stage {
protected:
    explicit MeasuredStage(engine::Run::Settings settings = {}) : Stage(std::move(settings)) { prepareHelpers(); }
};
