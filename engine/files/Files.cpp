/*
 * Turns names into paths and moves whole files between disk and memory. Questions about existence,
 * state and path, and reading too, go through find, which asks stateAt about one candidate after
 * another; that compares the size on the disk with the one in the root's packing list. These lists
 * and the record of logged errors are dropped when the asset roots change. Writing doesn't search:
 * the data goes to a temporary name below the writable folder and is renamed at the end.
 */
#include "engine/files/Files.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/files/PackingList.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <filesystem>

namespace engine {

namespace {

std::string joined(const std::string& folder, const std::string& name) {
    // An empty folder adds no slash, or a relative name would turn into an absolute one.
    return folder.empty() || folder.back() == '/' ? folder + name : folder + "/" + name;
}

bool isFile(const std::string& path) {
    std::error_code error;
    return std::filesystem::is_regular_file(path, error);
}

// By asset root; each is read when it is first needed.
std::map<std::string, PackingList>& packingLists() {
    static auto& lists = *new std::map<std::string, PackingList>;  // files are read up to the very end
    return lists;
}

// What the root has at that path. A file that isn't as the build has left it is logged here, under the name that its
// reader knows.
FileState stateAt(const std::string& root, const std::string& path, const std::string& name) {
    std::error_code missing;
    const std::uintmax_t size = std::filesystem::file_size(joined(root, path), missing);
    const auto built = packingLists().try_emplace(root, root).first->second.sizeOf(path);
    // Without a listed size, being there is all that counts.
    if (!built) return missing ? FileState::Unknown : FileState::Whole;
    if (missing) return logErrorOnce(name, "The file %s is missing", name.c_str()), FileState::Missing;
    // Only a shorter file is cut: with 1000 bytes listed, 900 give Cut and 1100 give Whole.
    if (size >= *built) return FileState::Whole;
    logErrorOnce(name, "The file %s breaks off after %ju of %ju bytes", name.c_str(), size, *built);
    return FileState::Cut;
}

template <typename Content>
bool readWhole(const std::string& path, Content& content) {
    std::FILE* file = std::fopen(path.c_str(), "rb");
    if (!file) return false;
    char block[64 * 1024];
    while (std::size_t size = std::fread(block, 1, sizeof block, file))
        content.insert(content.end(), block, block + size);
    // fread returns 0 at the end and on an error alike; only ferror tells them apart.
    const bool ok = !std::ferror(file);
    std::fclose(file);
    return ok;
}

}  // namespace

Files& Files::get() {
    static Files files;
    return files;
}

void Files::setAssetRoots(std::vector<std::string> folders) {
    assetRoots_ = std::move(folders);
    // Sizes and logged names belong to the old roots, so files are measured and reported anew.
    packingLists().clear();
    forgetLoggedErrors();
}

void Files::setWritableFolder(std::string folder) {
    if (folder.empty()) folder = ".";
    if (folder.back() != '/') folder += '/';
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) logError("The folder %s can't be made: %s", folder.c_str(), error.message().c_str());
    writableFolder_ = std::move(folder);
}

void Files::setSearchPaths(std::vector<std::string> paths) { searchPaths_ = std::move(paths); }

bool Files::exists(const std::string& name) const { return !fullPath(name).empty(); }

FileState Files::getState(const std::string& name) const { return find(name).state; }

std::string Files::fullPath(const std::string& name) const { return find(name).path; }

// The first candidate that exists wins, even a cut one. Search paths are tried in all roots before
// the bare roots. An absolute name skips both the roots and the packing lists.
Files::Found Files::find(const std::string& name) const {
    if (name.empty()) return {};
    if (name.front() == '/') return isFile(name) ? Found{name, FileState::Whole} : Found{};

    std::vector<std::string> roots{writableFolder_};
    roots.insert(roots.end(), assetRoots_.begin(), assetRoots_.end());
    Found found;
    const auto isAt = [&](const std::string& root, const std::string& path) {
        const FileState state = stateAt(root, path, name);
        // Missing sticks. If one root has lost a listed file and a later root has a whole one, the
        // result is the later path together with the state Missing.
        if (found.state != FileState::Missing) found.state = state;
        if (state == FileState::Cut || state == FileState::Whole) found.path = joined(root, path);
        return !found.path.empty();
    };
    for (auto& root : roots)
        for (auto& searchPath : searchPaths_)
            if (isAt(root, joined(searchPath, name))) return found;
    for (auto& root : roots)
        if (isAt(root, name)) return found;
    return found;
}

std::string Files::readText(const std::string& name) const {
    std::string text;
    // When nothing is found the path is empty, fopen fails on it, and the name is reported below.
    // Text read before an error is thrown away.
    if (readWhole(fullPath(name), text)) return text;
    reportOnce(name);
    return "";
}

Bytes Files::readBytes(const std::string& name) const {
    Bytes bytes;
    if (readWhole(fullPath(name), bytes)) return bytes;
    reportOnce(name);
    return {};
}

// Adds no line if the lookup has already logged this name, since both use the same record.
void Files::reportOnce(const std::string& name) const {
    (name.ends_with(".png") ? logMissingPictureOnce : logErrorOnce)(name, "The file %s is missing or can't be read",
                                                                    name.c_str());
}

bool Files::writeText(const std::string& name, const std::string& text) {
    return write(name, text.data(), text.size());
}

bool Files::writeBytes(const std::string& name, const Bytes& bytes) { return write(name, bytes.data(), bytes.size()); }

bool Files::write(const std::string& name, const void* data, std::size_t size) {
    // The "./" makes an absolute name relative, and normalizing brings any way out to the front:
    // "/a" becomes "a", while "a/../../b" becomes "../b" and is refused.
    const auto inside = std::filesystem::path("./" + name).lexically_normal();
    if (name.empty() || *inside.begin() == "..") {
        logError("The name %s leads out of the writable folder", name.c_str());
        return false;
    }
    // The temporary file lies in the same folder because rename can't cross file systems.
    const std::string path = joined(writableFolder_, inside.string()), fresh = path + ".new";
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);

    const int file = ::open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    bool ok = file >= 0;
    for (auto* rest = static_cast<const char*>(data); ok && size > 0;) {
        const ssize_t written = ::write(file, rest, size);
        // A short write goes on with the rest, and an interrupted one is repeated from the same
        // place. Anything else ends the loop.
        ok = written > 0 || (written < 0 && errno == EINTR);
        if (written <= 0) continue;
        rest += written;
        size -= static_cast<std::size_t>(written);
    }
    // On the disk before it takes the old file's place, or a power cut could leave neither.
    ok = ok && ::fsync(file) == 0;
    // Closes after a failure too, and an error from close itself keeps the old file from being
    // replaced.
    if (file >= 0) ok = ::close(file) == 0 && ok;
    ok = ok && std::rename(fresh.c_str(), path.c_str()) == 0;
    if (ok) return true;

    // Comes before unlink, which may overwrite errno.
    logError("The file %s can't be written: %s", path.c_str(), std::strerror(errno));
    if (file >= 0) ::unlink(fresh.c_str());
    return false;
}

bool Files::remove(const std::string& path) { return ::unlink(path.c_str()) == 0; }

}  // namespace engine
