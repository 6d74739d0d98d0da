#pragma once

#include "hasprel/model/Model.h"
#include "simulation/Mvc.h"
#include "simulation/controller/Controller.h"

namespace hasprel {

using Mvc = simulation::Mvc<model::Model, simulation::Controller, common::WorldLayer>;

}  // namespace hasprel
