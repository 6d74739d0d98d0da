#pragma once

#include "engine/base/Dictionary.h"

#include <string>
#include <string_view>

namespace engine {

// XML property lists: dictionary, array, integer, real, text, true and false.

// A missing or broken file is logged once and gives an empty dictionary, never null. Autoreleased.
Dictionary* readPropertyList(const std::string& file);
// Null when the text is no property list; `name` stands in the error line.
Dictionary* parsePropertyList(std::string_view xml, const std::string& name);
std::string toPropertyList(const Dictionary& dictionary);
bool writePropertyList(const Dictionary& dictionary, const std::string& file);  // below the writable folder

}  // namespace engine
