#pragma once

#include "common/app/Mvc.h"
#include "ovrandel/controller/Controller.h"
#include "ovrandel/model/Model.h"
#include "ovrandel/view/MainLayer.h"

namespace ovrandel {

struct Mvc : common::Mvc<model::Model, controller::Controller, view::MainLayer> {
    static void init() {  // the layer is not in a scene yet
        create();
        model()->createLevel(layer());
        layer()->init();
        controller()->init(layer(), model());
    }
};

}  // namespace ovrandel
