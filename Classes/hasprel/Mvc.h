#pragma once

#include "common/app/Mvc.h"
#include "hasprel/model/Model.h"
#include "simulation/controller/Controller.h"

namespace hasprel {

using Mvc = common::Mvc<model::Model, simulation::Controller, common::WorldLayer>;

}  // namespace hasprel
