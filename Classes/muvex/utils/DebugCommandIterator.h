#pragma once

#include "engine/base/Ref.h"

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace muvex {

// The words of one console command. A listener recognises its command and reads the arguments:
//
//     if (words->isString({"spawn", "star"})) spawnStar(words->getInt(2));
class DebugCommandIterator : public engine::Ref {
public:
    explicit DebugCommandIterator(const std::string& command);

    int size() const { return static_cast<int>(words_.size()); }

    bool isString(int i) const { return word(i) != nullptr; }
    bool isString(int i, std::string_view text) const { return word(i) && *word(i) == text; }
    bool isString(std::initializer_list<std::string_view> firstWords) const;
    bool isNumber(int i) const;
    bool isInt(int i) const;
    bool isBool(int i) const { return isString(i, "true") || isString(i, "false"); }

    // A word that does not exist reads as −1, or as an empty text.
    bool getBool(int i) const { return isString(i, "true"); }
    int getInt(int i) const;
    float getNumber(int i) const;
    std::string getString(int i) const { return word(i) ? *word(i) : std::string(); }

private:
    const std::string* word(int i) const;

    std::vector<std::string> words_;
};

}  // namespace muvex
