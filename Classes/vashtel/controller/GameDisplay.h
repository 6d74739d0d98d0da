#pragma once

#include "vashtel/model/Display.h"

#include <memory>

namespace vashtel {

// Does what the model asks for, on the screens and with the controller of the running session.
std::unique_ptr<Display> createDisplay();

}  // namespace vashtel
