#pragma once

#include "engine/base/Containers.h"
#include "engine/render/Texture.h"

#include <functional>
#include <set>
#include <string>

namespace engine {

// Loads each picture file once.
class TextureCache {
public:
    static TextureCache& get();

    // Null when the file is missing or no picture.
    Texture* add(const std::string& file);
    Texture* find(const std::string& file) const;  // null when it isn't loaded
    // Decodes on another thread. Each request is answered once, at the start of a later frame, in order of
    // completion; with null when the file fails.
    void addAsync(const std::string& file, std::function<void(Texture*)> callback);
    Texture* add(const Image& image, const std::string& name);
    void remove(const std::string& file);
    void purge();  // lets go of all; what sprites still show stays with them
    void purgeUnused();

private:
    Texture* addDecoded(const std::string& file, const Image& image);

    RefMap<std::string, Texture> textures_;
    std::set<std::string> reported_;  // broken files that have had their error line
};

}  // namespace engine
