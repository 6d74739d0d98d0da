#pragma once

#include "engine/base/Containers.h"
#include "engine/render/Quad.h"

#include <vector>

namespace engine {

// The textures on which all fonts keep their glyphs in all sizes, so that texts are drawn together. Glyphs stand in
// rows, each as high as its first one.
class GlyphPages {
public:
    static GlyphPages& get();

    struct Spot {
        RefPtr<Texture> page;
        TextureArea area;
    };
    // Copies the picture onto a page. No page when the graphics card refuses one.
    Spot add(const Image& picture);
    void clear();  // what is still shown stays with those who show it

private:
    struct Row {
        int top = 0;
        int height = 0;
        int used = 0;  // pixels from the left
    };
    Row* findRow(int width, int height);

    RefPtr<Texture> page_;  // the one that is being filled
    std::vector<Row> rows_;
};

}  // namespace engine
