#pragma once

#include <string>
#include <string_view>

namespace muvex {

class StringUtils {
public:
    // Replaces the first occurrence; false when there is none.
    static bool replace(std::string& text, std::string_view from, std::string_view to);

    static std::string toString(int number) { return std::to_string(number); }
    static std::string longToString(long number) { return std::to_string(number); }
};

}  // namespace muvex
