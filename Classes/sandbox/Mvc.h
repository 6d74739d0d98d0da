#pragma once

#include "common/app/Mvc.h"
#include "sandbox/controller/Controller.h"
#include "sandbox/model/Model.h"
#include "sandbox/view/MainLayer.h"

namespace pelkin {

using Mvc = common::Mvc<model::Model, controller::Controller, view::MainLayer>;

}  // namespace pelkin
