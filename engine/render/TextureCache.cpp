#include "engine/render/TextureCache.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/frame/MainThreadQueue.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

// Decodes pictures beside the game. Lasts as long as the process.
class Decoder {
public:
    static Decoder& get() {
        static Decoder& decoder = *new Decoder;
        return decoder;
    }

    void add(std::function<void()> work) {
        {
            std::lock_guard lock(mutex_);
            waiting_.push_back(std::move(work));
        }
        arrived_.notify_one();
    }

private:
    Decoder() {
        std::thread([this] { run(); }).detach();
    }

    void run() {
        for (;;) {
            std::unique_lock lock(mutex_);
            arrived_.wait(lock, [this] { return !waiting_.empty(); });
            const auto work = std::move(waiting_.front());
            waiting_.pop_front();
            lock.unlock();
            work();
        }
    }

    std::mutex mutex_;
    std::condition_variable arrived_;
    std::deque<std::function<void()>> waiting_;
};

}  // namespace

TextureCache& TextureCache::get() {
    // Never destroyed: the graphics card's pictures last as long as the process.
    static TextureCache& cache = *new TextureCache;
    return cache;
}

Texture* TextureCache::find(const std::string& file) const { return textures_.at(file); }

Texture* TextureCache::add(const std::string& file) {
    if (Texture* texture = find(file)) return texture;
    const Bytes png = Files::get().readBytes(file);
    return png.empty() ? nullptr : addDecoded(file, decodePng(png));
}

Texture* TextureCache::addDecoded(const std::string& file, const Image& image) {
    if (Texture* texture = find(file)) return texture;
    if (!image.empty()) return add(image, file);
    logError("%s: no picture that can be read", file.c_str());
    return nullptr;
}

Texture* TextureCache::add(const Image& image, const std::string& name) {
    Texture* texture = Texture::create(image);
    if (texture) textures_.insert(name, texture);
    return texture;
}

void TextureCache::addAsync(const std::string& file, std::function<void(Texture*)> callback) {
    // A scripted run repeats exactly, so there nothing may depend on how quick another thread is.
    if (find(file) || Clock::isScripted()) {
        const RefPtr<Texture> texture = add(file);
        MainThreadQueue::add([texture, callback = std::move(callback)] { callback(texture); });
        return;
    }
    auto png = std::make_shared<const Bytes>(Files::get().readBytes(file));
    Decoder::get().add([this, file, png = std::move(png), callback = std::move(callback)]() mutable {
        auto image = std::make_shared<const Image>(decodePng(*png));
        MainThreadQueue::add(
            [this, file, image = std::move(image), missing = png->empty(), callback = std::move(callback)] {
                callback(missing ? nullptr : addDecoded(file, *image));
            });
    });
}

void TextureCache::remove(const std::string& file) { textures_.erase(file); }

void TextureCache::purge() { textures_.clear(); }

void TextureCache::purgeUnused() {
    std::vector<std::string> unused;
    for (auto& [file, texture] : textures_)
        if (texture->getReferenceCount() == 1) unused.push_back(file);
    for (auto& file : unused) textures_.erase(file);
}

}  // namespace engine
