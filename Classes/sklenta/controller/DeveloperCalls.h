#pragma once

namespace sklenta::controller {

// For scripts: the "lessons" again, a "race" by its number, and the "start-message" that the game does without.
void offerDeveloperCalls();

}  // namespace sklenta::controller
