#include "muvex/utils/StringUtils.h"

namespace muvex {

bool StringUtils::replace(std::string& text, std::string_view from, std::string_view to) {
    const size_t at = text.find(from);
    if (at == std::string::npos) return false;
    text.replace(at, from.size(), to);
    return true;
}

}  // namespace muvex
