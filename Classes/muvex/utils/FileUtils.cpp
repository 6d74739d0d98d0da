/*
 * Passes writes and deletions to the engine's file service; only removal hands its outcome back to
 * the caller.
 */
#include "muvex/utils/FileUtils.h"

#include "engine/files/Files.h"

namespace muvex {

void FileUtils::saveFile(const std::string& name, const std::string& content) {
    engine::Files::get().writeText(name, content);  // logs what goes wrong
}

bool FileUtils::removeFile(const std::string& path) { return engine::Files::get().remove(path); }

}  // namespace muvex
