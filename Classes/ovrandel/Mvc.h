#pragma once

#include "common/app/Mvc.h"
#include "ovrandel/controller/Controller.h"
#include "ovrandel/model/Model.h"
#include "ovrandel/view/MainLayer.h"

namespace ovrandel {

using Mvc = common::Mvc<model::Model, controller::Controller, view::MainLayer>;

}  // namespace ovrandel
