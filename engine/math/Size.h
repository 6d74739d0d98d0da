#pragma once

#include "engine/math/Vec2.h"  // Size lives beside Vec2: each converts to the other
