#pragma once

#include "dranbe/model/Basics.h"
#include "pelkin/BackgroundEffect.h"

namespace dranbe::view {

// The slowly turning wallpaper of food behind the loading screen.
class BackgroundEffect : public pelkin::BackgroundEffect {
public:
    static BackgroundEffect* create();
};

}  // namespace dranbe::view
