#pragma once

#include "muvex/utils/Assertion.h"

#include <algorithm>
#include <initializer_list>
#include <type_traits>
#include <vector>

namespace muvex {

// The numbers between two ends, each of which may belong to it or not.
template <class T>
struct Range {
    T min{};
    T max{};
    bool minIncluded = true;
    bool maxIncluded = true;

    Range() = default;
    Range(T min, T max, bool minIncluded = true, bool maxIncluded = true)
        : min(min), max(max), minIncluded(minIncluded), maxIncluded(maxIncluded) {
        validate();
    }

    bool contains(T value) const {
        return (value > min && value < max) || (minIncluded && value == min) || (maxIncluded && value == max);
    }

    // Calls `visit` with every value from the lower end upwards in steps of at least 1.
    template <class Visit>
    void enumerate(Visit&& visit, int step = 1) const {
        Assertion::make(step >= 1);
        step = std::max(step, 1);
        // Wider than T: the step beyond the upper end must neither overflow nor get lost in rounding.
        using Wide = std::conditional_t<std::is_integral_v<T>, long long, double>;
        const auto last = static_cast<Wide>(max);
        Wide value = static_cast<Wide>(min) + (minIncluded ? 0 : step);
        for (; value < last || (maxIncluded && value == last); value += step) visit(static_cast<T>(value));
    }

    void validate() const { Assertion::make(!(max < min)); }
};

// Several ranges one after the other, for example the valid indices of a stored property.
template <class T>
struct MultiRange {
    std::vector<Range<T>> ranges;

    MultiRange() = default;
    MultiRange(std::initializer_list<Range<T>> ranges) : ranges(ranges) {}

    void add(const Range<T>& range) { ranges.push_back(range); }

    bool contains(T value) const {
        return std::any_of(ranges.begin(), ranges.end(), [&](const auto& range) { return range.contains(value); });
    }

    template <class Visit>
    void enumerate(Visit&& visit, int step = 1) const {
        for (const auto& range : ranges) range.enumerate(visit, step);
    }
};

}  // namespace muvex
