#pragma once

#include <string>

namespace engine {

class Node;

// Panels written as text: one node a line, with its kind, its name, what the kind needs, and settings in any order.
// What stands further in than the line above lies inside it. "#" begins a comment.
//
//     node panel size 320 150
//         box back scale9Medium.png size 320 150 at 160 75 color 2a3b4c
//         label title fonts/GameSans-Bold.ttf 18 "Settings" at 160 120
//
// Kinds: node; sprite FILE; box FILE (stretches); label FONT SIZE TEXT; slider TRACK PROGRESS THUMB (sprite frames);
// checkbox BOX MARK. Settings: at X Y, size W H, anchor X Y, scale N, color RRGGBB, opacity N, z N.
namespace layoutfile {

// The first node of the file with all the others below it. Null when there is none; what can't be understood costs an
// error line and is left out.
Node* load(const std::string& file);

}  // namespace layoutfile

}  // namespace engine
