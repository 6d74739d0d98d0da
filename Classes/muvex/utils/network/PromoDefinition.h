#pragma once

#include "engine/base/Ref.h"

#include <string>

namespace muvex {

// Another game that this one recommends.
class PromoDefinition : public engine::Ref {
public:
    std::string downloadUri;
    std::string name;
    std::string promoImageUri;
};

}  // namespace muvex
