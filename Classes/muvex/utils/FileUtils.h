#pragma once

#include <string>

namespace muvex {

class FileUtils {
public:
    static void saveFile(const std::string& name, const std::string& content);  // in the writable folder
    static std::string readFile(const std::string&) { return {}; }
    static bool removeFile(const std::string& path);  // exactly this path

    // The phone's clipboard, which this platform does not offer.
    static void toClipboard(const std::string&) {}
    static std::string fromClipboard() { return {}; }
    static void clipboardHelper(const char*) {}
};

}  // namespace muvex
