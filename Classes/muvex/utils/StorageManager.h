#pragma once

#include "engine/base/Ref.h"

namespace muvex {

// The phone's storage service, which this platform does not have.
class StorageManager : public engine::Ref {};

}  // namespace muvex
