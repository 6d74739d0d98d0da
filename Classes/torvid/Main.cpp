/*
 * Opens the pub's Mvc with review, social and ads switched on.
 */
#include "torvid/Main.h"

#include "torvid/Mvc.h"

namespace torvid {

void Main::init() { open<Mvc>({.font = FONT, .review = true, .social = true, .ads = true}); }

}  // namespace torvid
