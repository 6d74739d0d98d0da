#pragma once

#include <string>

// A file that is missing or broken gets one error line, however often and by however many it is asked for.
namespace engine {

// As logError, unless there has been a complaint about that file.
[[gnu::format(printf, 2, 3)]] void complain(const std::string& file, const char* format, ...);
// The same for a picture, unless a sheet is lost: any picture may have lain on that.
[[gnu::format(printf, 2, 3)]] void complainOfPicture(const std::string& file, const char* format, ...);
void noteLostSheet();
bool hasHadItsLine(const std::string& file);

// For readers that would rather do without a file than with a part of it.
void noteCut(const std::string& file);
bool isKnownToBeCut(const std::string& file);

void forgetComplaints();  // when other files are read from now on

}  // namespace engine
