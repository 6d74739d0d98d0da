#pragma once

namespace sklenta::controller {

// For scripts: the "lessons", which nothing in the game opens, and a "race" by its number.
void offerDeveloperCalls();

}  // namespace sklenta::controller
