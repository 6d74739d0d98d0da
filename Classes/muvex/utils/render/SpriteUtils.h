#pragma once

// All builders that screens are made with.
#include "muvex/utils/render/buttonhelper.h"
#include "muvex/utils/render/clipperhelper.h"
#include "muvex/utils/render/colorhelper.h"
#include "muvex/utils/render/labelhelper.h"
#include "muvex/utils/render/layerhelper.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/utils/render/nodeshelper.h"
#include "muvex/utils/render/particlehelper.h"
#include "muvex/utils/render/positionhelper.h"
#include "muvex/utils/render/primitivehelper.h"
#include "muvex/utils/render/spritehelper.h"
#include "muvex/utils/render/view.h"
