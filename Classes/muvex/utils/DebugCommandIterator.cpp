/*
 * Splits a command at its spaces and gives checked access to the words. The tests and readers go
 * through word, which answers null for an index outside the list.
 */
#include "muvex/utils/DebugCommandIterator.h"

#include "muvex/utils/stringhelper.h"

#include <cstdlib>

namespace muvex {

DebugCommandIterator::DebugCommandIterator(const std::string& command) : words_(stringhelper::split(command, ' ')) {}

const std::string* DebugCommandIterator::word(int i) const {
    return i >= 0 && i < size() ? &words_[static_cast<size_t>(i)] : nullptr;
}

// Compares from the first word on; further words in the command are allowed, as they are its
// arguments.
bool DebugCommandIterator::isString(std::initializer_list<std::string_view> firstWords) const {
    int i = 0;
    for (const auto text : firstWords) {
        if (!isString(i++, text)) return false;
    }
    return true;
}

bool DebugCommandIterator::isNumber(int i) const {
    if (!word(i)) return false;
    char* end = nullptr;
    std::strtod(word(i)->c_str(), &end);
    // The whole word has to be used up: "1.5" passes here, but isInt stops at the point and
    // refuses it.
    return *end == '\0';
}

bool DebugCommandIterator::isInt(int i) const {
    if (!word(i)) return false;
    char* end = nullptr;
    std::strtol(word(i)->c_str(), &end, 10);
    return *end == '\0';
}

// Reads as far as the digits go: "12x" gives 12 and "x" gives 0, so call isInt first where that
// matters.
int DebugCommandIterator::getInt(int i) const { return word(i) ? static_cast<int>(std::atol(word(i)->c_str())) : -1; }

float DebugCommandIterator::getNumber(int i) const {
    return word(i) ? static_cast<float>(std::atof(word(i)->c_str())) : -1;
}

}  // namespace muvex
