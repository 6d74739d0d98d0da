#pragma once

#include "simulation/Mvc.h"
#include "simulation/controller/Controller.h"
#include "torvid/model/Model.h"
#include "torvid/view/MainLayer.h"

namespace torvid {

using Mvc = simulation::Mvc<model::Model, simulation::Controller, view::MainLayer>;

}  // namespace torvid
