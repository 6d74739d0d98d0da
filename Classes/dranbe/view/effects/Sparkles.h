#pragma once

#include "dranbe/model/Basics.h"

namespace dranbe::view {

// One glint somewhere on the node: once, or again and again.
void addSparkleEffect(Node* parent, bool repeat);
void addSnowflakeEffect(Node* parent, bool repeat);

}  // namespace dranbe::view
