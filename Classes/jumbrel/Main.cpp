/*
 * Opens the court by starting its model, controller and layer as one Mvc.
 */
#include "jumbrel/Main.h"

#include "jumbrel/Mvc.h"

namespace jumbrel {

void Main::init() { open<Mvc>({.font = FONT}); }

}  // namespace jumbrel
