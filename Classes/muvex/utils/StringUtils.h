#pragma once

#include <string>
#include <string_view>

namespace muvex {

class StringUtils {
public:
    // Replaces the first occurrence; false when there is none.
    static bool replace(std::string& text, std::string_view from, std::string_view to);

    // A text of more characters than that ends in "..." and then has as many. UTF-8.
    static std::string shorten(const std::string& text, size_t characters);

    static std::string toString(int number) { return std::to_string(number); }
    static std::string longToString(long number) { return std::to_string(number); }
};

}  // namespace muvex
