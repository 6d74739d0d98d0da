/*
 * Wraps std::from_chars and std::to_chars and settles what they leave to the caller: blanks and a
 * plus sign in front, numbers out of range, and infinities.
 */
#include "engine/base/Text.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// The number at the start of the text, blanks and a plus sign before it allowed.
template <typename T>
T leadingNumber(const std::string& text) {
    const char* begin = text.data();
    const char* end = begin + text.size();
    while (begin != end && (*begin == ' ' || (*begin >= '\t' && *begin <= '\r'))) ++begin;
    const bool negative = begin != end && *begin == '-';
    // from_chars takes no plus sign, so it is skipped, but not before a minus: "+-5" stays
    // unreadable and gives 0.
    if (begin != end && *begin == '+' && begin + 1 != end && begin[1] != '-') ++begin;
    T number = 0;
    auto result = std::from_chars(begin, end, number);
    if (result.ec == std::errc::result_out_of_range) {
        // For a fraction this may also mean "too small".
        if constexpr (std::is_floating_point_v<T>) {
            const std::string digits(begin, result.ptr);
            // A negative exponent tells the two apart: "1e-60" gives 0, "-1e60" the lowest float.
            const auto exponent = digits.find_first_of("eE");
            if (exponent != std::string::npos && digits.compare(exponent + 1, 1, "-") == 0) return 0;
        }
        return negative ? std::numeric_limits<T>::lowest() : std::numeric_limits<T>::max();
    }
    return number;
}

}  // namespace

int leadingInt(const std::string& text) { return leadingNumber<int>(text); }

float leadingFloat(const std::string& text) {
    const float number = leadingNumber<float>(text);
    // from_chars also accepts "inf" and "nan"; here they count as no number.
    return std::isfinite(number) ? number : 0;
}

bool isTrueText(const std::string& text) { return !text.empty() && text != "0" && text != "false"; }

int toInt(double number) {
    // Casting NaN or a number beyond the range of int is undefined, so these cases leave first.
    if (std::isnan(number)) return 0;
    if (number >= std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (number <= std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return static_cast<int>(number);
}

std::string toText(float number) {
    char text[64];
    auto result = std::to_chars(text, text + sizeof text, number);
    return {text, result.ptr};
}

}  // namespace engine
