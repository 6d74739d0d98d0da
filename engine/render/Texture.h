#pragma once

#include "engine/base/RefPtr.h"
#include "engine/files/Image.h"
#include "engine/math/Vec2.h"

#include <array>
#include <map>
#include <string>

namespace engine {

// A picture on the graphics card. Colours are held multiplied by alpha. Its size in units is half its size in
// pixels (the content scale). Smooth when scaled unless told otherwise; edges are clamped.
class Texture : public Ref {
public:
    enum class Filter { Smooth, Sharp };

    static Texture* create(const Image& image);                   // null for an empty picture
    static Texture* createEmpty(int pixelsWide, int pixelsHigh);  // clear, to be drawn into
    static Texture* missing();                                    // the grey tile that stands in for missing pictures
    ~Texture() override;

    int getPixelsWide() const { return pixelsWide_; }
    int getPixelsHigh() const { return pixelsHigh_; }
    Size getContentSize() const;
    void replacePart(int x, int y, const Image& part);  // pixels from the top left; what is pending isn't redrawn
    void setFilter(Filter filter);
    void setRepeat(bool repeat);                       // only for pictures whose sides are powers of two
    bool isOpaque() const { return opaque_; }          // without a clear pixel
    bool isUpsideDown() const { return upsideDown_; }  // drawn into by the card: row 0 is the lowest
    unsigned getHandle() const { return handle_; }

    // A part (left, top, right, bottom, 0..1) as a picture of its own, halved so many times. Made at the first call and
    // kept. Null for pictures that change or are meant to look sharp.
    Texture* getReduced(const std::array<float, 4>& part, int halvings);

private:
    friend class RenderTarget;
    Texture() = default;
    static Texture* make(int width, int height, const void* pixels);
    Texture* halve(const std::array<float, 4>& part);

    unsigned handle_ = 0;
    int pixelsWide_ = 0;
    int pixelsHigh_ = 0;
    bool upsideDown_ = false;
    bool opaque_ = false;
    bool sharp_ = false;
    bool changes_ = false;
    std::map<std::pair<std::array<float, 4>, int>, RefPtr<Texture>> reduced_;  // by part and halvings
};

}  // namespace engine
