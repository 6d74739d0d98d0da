/*
 * Keeps textures by name and loads picture files when they are first asked for. add() reads and
 * decodes at once; addAsync() leaves the decoding to BackgroundWork and makes the texture in the
 * answer. Both end in addDecoded(), which looks in the map again, because another request may have
 * loaded the same file while this one was being decoded.
 */
#include "engine/render/TextureCache.h"

#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/frame/BackgroundWork.h"
#include "engine/frame/MainThreadQueue.h"

namespace engine {

TextureCache& TextureCache::get() {
    // Never destroyed: the graphics card's pictures last as long as the process.
    static TextureCache& cache = *new TextureCache;
    return cache;
}

Texture* TextureCache::find(const std::string& file) const { return textures_.at(file); }

Texture* TextureCache::add(const std::string& file) {
    if (Texture* texture = find(file)) return texture;
    const Bytes png = Files::get().readBytes(file);
    // A missing file ends here without a message, while one that exists but is empty goes on to
    // addDecoded(), which logs it.
    return png.empty() && !Files::get().exists(file) ? nullptr : addDecoded(file, decodePng(png));
}

Texture* TextureCache::addDecoded(const std::string& file, const Image& image) {
    if (Texture* texture = find(file)) return texture;
    if (!image.empty()) return add(image, file);
    logErrorOnce(file, "%s: no picture that can be read", file.c_str());
    return nullptr;
}

Texture* TextureCache::add(const Image& image, const std::string& name) {
    Texture* texture = Texture::create(image);
    if (texture) textures_.insert(name, texture);
    return texture;
}

void TextureCache::addAsync(const std::string& file, std::function<void(Texture*)> callback) {
    // A loaded texture is answered through the queue too, so callers see the same order of events
    // either way. The captured reference keeps it alive even if it is removed before its turn.
    if (const RefPtr<Texture> texture = find(file))
        return MainThreadQueue::add([texture, callback = std::move(callback)] { callback(texture); });

    struct Picture {
        Bytes png;
        Image image;
    };
    // The file is read here, on the calling thread. Work and answer share this object: the one
    // writes the image, the other reads it afterwards.
    auto picture = std::make_shared<Picture>(Picture{Files::get().readBytes(file), {}});
    BackgroundWork::add([picture] { picture->image = decodePng(picture->png); },
                        [this, file, picture, callback = std::move(callback)] {
                            // The texture is made here and not in the work, since GL calls need
                            // the thread that has the context. Capturing this is fine because the
                            // cache is never destroyed.
                            callback(picture->png.empty() ? nullptr : addDecoded(file, picture->image));
                        });
}

void TextureCache::remove(const std::string& file) { textures_.erase(file); }

void TextureCache::purge() { textures_.clear(); }

void TextureCache::purgeUnused() {
    std::vector<std::string> unused;
    // A count of 1 means that the map holds the last reference. Names are gathered first, since
    // erasing inside the loop would invalidate its iterator.
    for (auto& [file, texture] : textures_)
        if (texture->getReferenceCount() == 1) unused.push_back(file);
    for (auto& file : unused) textures_.erase(file);
}

void TextureCache::setTextureKeyPart(int part, std::uint32_t value) {
    if (part < 0 || part >= 4) return assertion();
    textureKey_[static_cast<std::size_t>(part)] = value;
}

}  // namespace engine
