#pragma once

#include "common/view/notifications/NotificationBanner.h"

namespace quorvel {

// Of the achievements at the top of the screen, and of the invitations at its foot.
constexpr common::NotificationBanner::Look BANNER_LOOK{.face = 0x617281, .baseDarkerBy = 40};

}  // namespace quorvel
