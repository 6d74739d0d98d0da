#pragma once

#include "pelkin/BackgroundEffect.h"

namespace quorvel {

// A slowly turning pattern of faint birds.
class QRVBackgroundEffect : public pelkin::BackgroundEffect {
public:
    bool init() override;
    virtual void updateSize() {}  // it is large enough for every screen
};

}  // namespace quorvel
