/*
 * Packs glyph pictures into a square texture, from left to right in rows, and begins another
 * texture when the current one has no room. Only the current page is referenced here; a full one
 * lives on through the spots handed out.
 */
#include "engine/text/GlyphPages.h"

namespace engine {

namespace {

constexpr int SIDE = 1024;  // pixels

}  // namespace

GlyphPages& GlyphPages::get() {
    static GlyphPages& pages = *new GlyphPages;
    return pages;
}

void GlyphPages::clear() {
    page_.reset();
    rows_.clear();
}

GlyphPages::Row* GlyphPages::findRow(int width, int height) {
    // A row may be up to a quarter higher than the picture: height 20 goes into rows of 20 to 25,
    // so that low glyphs don't waste high rows.
    for (Row& row : rows_)
        if (row.used + width <= SIDE && row.height >= height && row.height <= height + height / 4) return &row;
    const int top = rows_.empty() ? 0 : rows_.back().top + rows_.back().height;
    if (top + height > SIDE) return nullptr;
    return &rows_.emplace_back(top, height, 0);
}

GlyphPages::Spot GlyphPages::add(const Image& picture) {
    Row* row = page_ ? findRow(picture.width, picture.height) : nullptr;
    // The rows describe the current page alone, so both are replaced together.
    if (!row) {
        rows_.clear();
        page_ = Texture::createEmpty(SIDE, SIDE);
        row = findRow(picture.width, picture.height);
    }
    if (!page_ || !row) return {};

    page_->replacePart(row->used, row->top, picture);
    constexpr float PIXEL = 1.0f / SIDE;
    const TextureArea area{float(row->used) * PIXEL, float(row->top) * PIXEL, float(row->used + picture.width) * PIXEL,
                           float(row->top + picture.height) * PIXEL};
    row->used += picture.width;
    return {page_, area};
}

}  // namespace engine
