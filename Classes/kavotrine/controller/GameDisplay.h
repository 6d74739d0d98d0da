#pragma once

#include "kavotrine/model/Display.h"

#include <memory>

namespace kavotrine {

// Does what the model asks for, with the pictures of the view.
std::unique_ptr<Display> createDisplay();

}  // namespace kavotrine
