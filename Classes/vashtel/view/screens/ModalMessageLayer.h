#pragma once

#include "vashtel/view/screens/CircleDimLayer.h"

namespace vashtel {

// A few words on a dimmed screen, until the player taps "Ok".
class ModalMessageLayer : public CircleDimLayer {
public:
    static ModalMessageLayer* create(const std::string& text, std::function<void()> onOk);
};

}  // namespace vashtel
