#pragma once

#include "engine/base/Containers.h"
#include "engine/render/Texture.h"

#include <array>
#include <cstdint>
#include <functional>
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

    // The key to packed pictures, in parts 0 to 3. There are none in these assets, so it is kept and never used.
    void setTextureKeyPart(int part, std::uint32_t value);

private:
    Texture* addDecoded(const std::string& file, const Image& image);

    std::array<std::uint32_t, 4> textureKey_{};
    RefMap<std::string, Texture> textures_;
};

}  // namespace engine
