#pragma once

#include "jumbrel/model/Model.h"
#include "simulation/Mvc.h"
#include "simulation/controller/Controller.h"

namespace jumbrel {

using Mvc = simulation::Mvc<model::Model, simulation::Controller, common::WorldLayer>;

}  // namespace jumbrel
