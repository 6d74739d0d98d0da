/*
 * Cuts a sheet's texture into named frames and keeps them for lookup by name. readSheet() reads
 * the property list, finds the picture and turns each entry's pixels into a rectangle in units;
 * addSheet() puts the result into the cache. Whatever can't be used is left out and reported
 * through setSheetIsLost(), so one bad entry doesn't cost the others.
 */
#include "engine/render/SpriteFrame.h"

#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "engine/render/Screen.h"
#include "engine/render/TextureCache.h"

namespace engine {

namespace {

bool isDamaged(const std::string& file) {
    const FileState state = Files::get().getState(file);
    return state == FileState::Missing || state == FileState::Cut;
}

}  // namespace

SpriteFrame* SpriteFrame::create(Texture* texture, const Rect& rect, std::string name) {
    if (!texture) return nullptr;
    auto* frame = new SpriteFrame;
    frame->texture_ = texture;
    frame->rect_ = rect;
    frame->name_ = std::move(name);
    return autoreleased(frame);
}

RefMap<std::string, SpriteFrame> readSheet(const std::string& plist, Texture* texture) {
    RefMap<std::string, SpriteFrame> read;
    const Dictionary* list = readPropertyList(plist);
    const Dictionary* frames = list->getDictionary("frames");
    if (!frames) return logErrorOnce(plist, "%s: no sheet", plist.c_str()), setSheetIsLost(), read;
    // "hero.plist" gives "hero.png"; a name without a dot just gets ".png" added.
    const std::string picture = plist.substr(0, plist.rfind('.')) + ".png";
    if (!texture) texture = TextureCache::get().add(picture);
    // Without its own picture the frames would show parts of another.
    const bool hasPicture = texture && !isDamaged(picture);
    // A damaged list still gives the frames that can be read from it, a damaged picture gives
    // none. The picture's file counts even when the caller passed a texture.
    if (!hasPicture || isDamaged(plist)) setSheetIsLost();
    if (!hasPicture) return read;

    const float scale = Screen::get().contentScale;
    for (const std::string& name : frames->allKeys()) {
        const Dictionary* entry = frames->getDictionary(name);
        // An entry that is no dictionary gives 0 for all four numbers and is then refused for its
        // width.
        const auto pixels = [&](const char* key) { return entry ? entry->getText(key)->intValue() : 0; };
        const int x = pixels("x"), y = pixels("y"), width = pixels("width"), height = pixels("height");
        // Compares with what is left beside x instead of adding x and width, which could overflow
        // for huge numbers. In a picture 100 pixels wide, x = 90 leaves room for a width of 10 at
        // most. The tests for negative x and y must come first.
        if (x < 0 || y < 0 || width <= 0 || height <= 0 || width > texture->getPixelsWide() - x ||
            height > texture->getPixelsHigh() - y) {
            logErrorOnce(plist, "%s: \"%s\" lies outside of the picture", plist.c_str(), name.c_str());
            setSheetIsLost();
            continue;
        }
        // From pixels to units: at a scale of 2, a frame of 20 x 10 pixels at (64, 32) becomes 10
        // x 5 at (32, 16).
        const Rect rect(Vec2(float(x), float(y)) / scale, Size(float(width), float(height)) / scale);
        read.insert(name, SpriteFrame::create(texture, rect, name));
    }
    return read;
}

SpriteFrameCache& SpriteFrameCache::get() {
    // Never destroyed: the graphics card's pictures last as long as the process.
    static SpriteFrameCache& cache = *new SpriteFrameCache;
    return cache;
}

void SpriteFrameCache::addSheet(const std::string& plist, Texture* texture) {
    for (const auto& [name, frame] : readSheet(plist, texture)) add(frame, name);
}

void SpriteFrameCache::add(SpriteFrame* frame, const std::string& name) {
    if (frame) frames_.insert(name, frame);
}

SpriteFrame* SpriteFrameCache::find(const std::string& name) const { return frames_.at(name); }

void SpriteFrameCache::clear() { frames_.clear(); }

}  // namespace engine
