#pragma once

#include "vashtel/view/Dress.h"

namespace vashtel {

// The menu's table of records, a column for each mode.
class StatsPage {
public:
    static Node* create(Node* menu);  // the menu outlives the page; a shared photo is shown on it
};

}  // namespace vashtel
