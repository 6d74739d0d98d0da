#pragma once

#include "ovrandel/controller/Controller.h"
#include "ovrandel/model/Model.h"
#include "ovrandel/view/MainLayer.h"
#include "simulation/Mvc.h"

namespace ovrandel {

using Mvc = simulation::Mvc<model::Model, controller::Controller, view::MainLayer>;

}  // namespace ovrandel
