#pragma once

#include "wistomere/model/Display.h"

#include <memory>

namespace wistomere {

// Does what the model asks for, on the screens and with the controller of the running session.
std::unique_ptr<Display> createDisplay();

}  // namespace wistomere
