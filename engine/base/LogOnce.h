#pragma once

#include <string>

// Error lines about files. One that is missing or broken is asked for again and again, by many readers, and one line
// about it is enough.
namespace engine {

// As logError, unless there has been a line about that file.
[[gnu::format(printf, 2, 3)]] void logErrorOnce(const std::string& file, const char* format, ...);
// The same for a picture that can't be found, unless a sheet is lost: any picture may have lain on that.
[[gnu::format(printf, 2, 3)]] void logMissingPictureOnce(const std::string& picture, const char* format, ...);
void setSheetIsLost();

void forgetLoggedErrors();  // when other files are read from now on

}  // namespace engine
