#pragma once

#include "common/app/GameServices.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "tests/Stage.h"

// A stage with what every game has made by the time it shows its first screen.
struct ComponentStage : Stage {
    explicit ComponentStage(engine::Run::Settings settings = {}) : Stage(std::move(settings)) {}

    static engine::Run::Settings notched() { return {.width = 1080, .height = 2340, .safeTop = 110, .safeBottom = 60}; }
    engine::Node* addScreenLayer() {
        using muvex::nodehelper;
        return nodehelper::set(engine::Node::create())->size(nodehelper::vs)->pos(nodehelper::vo)->add(scene)->get();
    }

    common::GameServices services{{.font = "GameSans-Bold"}};
};
