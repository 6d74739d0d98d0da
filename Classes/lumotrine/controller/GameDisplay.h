#pragma once

#include "lumotrine/model/Display.h"

#include <memory>

namespace lumotrine {

// Does what the model asks for, on the screens and with the controller of the running session.
std::unique_ptr<Display> createDisplay();

}  // namespace lumotrine
