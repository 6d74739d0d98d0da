#include "muvex/utils/FileUtils.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace muvex {

void FileUtils::saveFile(const std::string& name, const std::string& content) {
    if (!engine::Files::get().writeText(name, content)) engine::logError("File not written: %s", name.c_str());
}

bool FileUtils::removeFile(const std::string& path) { return engine::Files::get().remove(path); }

}  // namespace muvex
