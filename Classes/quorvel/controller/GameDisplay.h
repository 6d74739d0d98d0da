#pragma once

#include "quorvel/model/Display.h"

#include <memory>

namespace quorvel {

// Does what the model asks for, on the screens and with the controller of the running session.
std::unique_ptr<Display> createDisplay();

}  // namespace quorvel
