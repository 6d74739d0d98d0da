#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

using Bytes = std::vector<std::uint8_t>;

// A file beside what the build has put there. Many a file still makes sense when its end is lost, and another folder's
// file of the same name may stand in for one that is gone.
enum class FileState {
    Unknown,  // there is none, and never was
    Missing,
    Cut,
    Whole,
};

// Finds, reads and writes files. A relative name is looked for in each search path below each root:
// first the writable folder, then the asset roots in their order; last in the roots themselves.
// Names are case-sensitive.
class Files {
public:
    static Files& get();

    void setAssetRoots(std::vector<std::string> folders);
    void setWritableFolder(std::string folder);  // made when it is missing
    // Ends in "/".
    const std::string& getWritablePath() const { return writableFolder_; }

    void setSearchPaths(std::vector<std::string> paths);  // replaces the whole list
    const std::vector<std::string>& getSearchPaths() const { return searchPaths_; }

    bool exists(const std::string& name) const;
    FileState getState(const std::string& name) const;
    std::string fullPath(const std::string& name) const;  // empty when it isn't found
    // A missing or unreadable file reads as empty, and is logged once.
    std::string readText(const std::string& name) const;
    Bytes readBytes(const std::string& name) const;

    // Below the writable folder, by way of a temporary file, so that a reader never sees half of it. False, with an
    // error line, when it can't be written or the name leads out of the folder.
    bool writeText(const std::string& name, const std::string& text);
    bool writeBytes(const std::string& name, const Bytes& bytes);
    // Deletes the file at exactly this path; false when there is none.
    bool remove(const std::string& path);

private:
    struct Found {
        std::string path;  // empty when there is none
        FileState state = FileState::Unknown;
    };
    Found find(const std::string& name) const;
    bool write(const std::string& name, const void* data, std::size_t size);
    void reportOnce(const std::string& name) const;

    std::vector<std::string> assetRoots_;
    std::string writableFolder_ = "./";
    std::vector<std::string> searchPaths_;
};

}  // namespace engine
