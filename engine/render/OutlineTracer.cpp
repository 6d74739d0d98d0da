/*
 * Finds the outline of the largest opaque figure in a picture, as a polygon with few points. The
 * picture's part is cut out in pixels, and Silhouette walks round each border in it and keeps the
 * ring with the greatest area. That ring is then straightened and scaled back to units. Points
 * count from the lower left corner of the part with y up, whereas the part itself is measured from
 * the picture's top.
 */
#include "engine/render/OutlineTracer.h"

#include "engine/base/LogOnce.h"
#include "engine/base/Text.h"
#include "engine/render/Screen.h"

#include <algorithm>

namespace engine {

namespace {

using Ring = std::vector<Vec2>;

// A pixel, or a step to its neighbour.
struct Pixel {
    int x = 0;
    int y = 0;

    Pixel operator+(const Pixel& o) const { return {x + o.x, y + o.y}; }
    Pixel turnedLeft() const { return {-y, x}; }
    Pixel turnedRight() const { return {y, -x}; }
    Vec2 vector() const { return {float(x), float(y)}; }
    bool operator==(const Pixel&) const = default;
};

// How opaque the pixels of a picture's part are, with y up. All round it is clear.
class Silhouette {
public:
    Silhouette(const Image& image, int left, int top, int right, int bottom)
        : width_(right - left), height_(bottom - top), walked_(std::size_t(width_) * std::size_t(height_)) {
        alpha_.reserve(walked_.size());
        for (int y = bottom - 1; y >= top; --y)
            for (int x = left; x < right; ++x)
                alpha_.push_back(image.pixels[4 * (std::size_t(y) * image.width + x) + 3]);
        // Half of this is the limit for what counts as covered, so a faint picture has an outline
        // too: with 100 at most, pixels above 50 count. In a clear one none do.
        if (!alpha_.empty()) densest_ = std::ranges::max(alpha_);
    }

    // In pixels.
    Ring largestRing() {
        Ring largest;
        float largestArea = 0;
        for (int y = 0; y < height_; ++y) {
            for (int x = 0; x < width_; ++x) {
                // A walk starts at a lower side that no walk has passed. Every closed border has a
                // lower side somewhere, so each one is found, and only once.
                if (!covers({x, y}) || covers({x, y - 1}) || walked_[indexOf({x, y})]) continue;
                Ring ring = walkRound({x, y});
                const float area = areaOf(ring);  // below 0 for a hole
                if (area <= largestArea) continue;
                largestArea = area;
                largest = std::move(ring);
            }
        }
        return largest;
    }

private:
    static constexpr Pixel DOWN{0, -1};

    static float areaOf(const Ring& ring) {
        float area = 0;
        for (std::size_t i = 2; i < ring.size(); ++i) area += (ring[i - 1] - ring[0]).cross(ring[i] - ring[0]) / 2;
        return area;
    }

    std::size_t indexOf(const Pixel& at) const { return std::size_t(at.y) * std::size_t(width_) + std::size_t(at.x); }
    float alpha(const Pixel& at) const {
        // Clear outside, so a figure that touches the picture's rim gets its border there.
        return at.x < 0 || at.y < 0 || at.x >= width_ || at.y >= height_ ? 0 : alpha_[indexOf(at)];
    }
    bool covers(const Pixel& at) const { return alpha(at) > densest_ / 2; }

    // Along the sides of pixels, from the lower side of `start`, with the figure to the left.
    Ring walkRound(const Pixel& start) {
        Ring ring;
        Pixel at = start, out = DOWN;
        do {
            if (out == DOWN) walked_[indexOf(at)] = true;
            // A soft edge tells how far between two pixels it really lies.
            const Vec2 middle = at.vector() + Vec2(0.5f, 0.5f);
            const float inner = alpha(at), outer = alpha(at + out);
            // `at` is covered and its neighbour isn't, so the divisor is above 0. With 255 at
            // most, 255 beside 0 gives 0.5, the pixel's very side; 255 beside 100 gives 127.5 /
            // 155 = 0.82, further out.
            ring.push_back(middle + out.vector() * ((inner - densest_ / 2) / (inner - outer)));

            const Pixel ahead = out.turnedLeft();
            // The diagonal pixel comes first, so figures that touch at a corner only are walked as
            // one.
            if (covers(at + ahead + out)) {
                at = at + ahead + out;
                out = out.turnedRight();
            } else if (covers(at + ahead)) {
                at = at + ahead;
            } else {
                // Without this point a sharp box would lose its corners, as the others lie in the
                // middle of pixel sides.
                const bool hardCorner = inner == densest_ && outer == 0 && alpha(at + ahead) == 0;
                if (hardCorner) ring.push_back(middle + (out + ahead).vector() / 2);
                out = ahead;
            }
        } while (at != start || out != DOWN);
        return ring;
    }

    int width_;
    int height_;
    std::vector<bool> walked_;  // the pixel's lower side
    Bytes alpha_;
    float densest_ = 0;
};

float distanceToStretch(const Vec2& point, const Vec2& from, const Vec2& to) {
    const Vec2 way = to - from;
    // A ring's first stretch begins and ends at the same point, which would divide by 0.
    const float share = way == Vec2() ? 0 : std::clamp((point - from).dot(way) / way.lengthSquared(), 0.0f, 1.0f);
    return point.distance(from + way * share);
}

// Keeps the point that strays furthest from a short cut, and looks at both halves again.
Ring straightened(Ring ring, float epsilon) {
    if (ring.empty()) return ring;
    // The first point stays in any case, so it had better be a corner.
    const auto distanceFromFirst = [first = ring[0]](const Vec2& point) { return point.distanceSquared(first); };
    std::ranges::rotate(ring, std::ranges::max_element(ring, {}, distanceFromFirst));
    // Closes the ring, so that the way back to the first point is straightened as well.
    ring.push_back(ring[0]);

    Ring kept;
    std::vector<std::pair<std::size_t, std::size_t>> open = {{0, ring.size() - 1}};
    while (!open.empty()) {
        const auto [from, to] = open.back();
        open.pop_back();
        std::size_t furthest = from;
        float most = epsilon;
        for (std::size_t i = from + 1; i < to; ++i) {
            const float distance = distanceToStretch(ring[i], ring[from], ring[to]);
            if (distance <= most) continue;
            most = distance;
            furthest = i;
        }
        // A finished stretch gives only its first point, as its last one begins the next.
        // Otherwise the nearer half goes on top of the stack, which keeps the points in order.
        if (furthest == from)
            kept.push_back(ring[from]);
        else
            open.insert(open.end(), {{furthest, to}, {from, furthest}});
    }
    ring.pop_back();
    // An epsilon larger than the figure leaves too few points for a polygon; then the whole ring
    // is returned.
    return kept.size() >= 3 ? kept : ring;
}

}  // namespace

std::vector<Vec2> OutlineTracer::trace(const std::string& file, float epsilon, const std::optional<Rect>& part) {
    const Bytes png = Files::get().readBytes(file);
    if (png.empty()) return {};  // logged by the reader
    const Ring ring = trace(decodePng(png), epsilon, part);
    if (ring.empty()) logErrorOnce(file, "%s: shows nothing that could be traced", file.c_str());
    return ring;
}

std::vector<Vec2> OutlineTracer::trace(const Image& image, float epsilon, const std::optional<Rect>& part) {
    if (image.empty()) return {};
    const float scale = Screen::get().contentScale;
    const Rect wanted =
        part ? Rect(part->origin * scale, part->size * scale) : Rect(0, 0, float(image.width), float(image.height));
    const auto within = [](float pixels, int low, int high) { return std::clamp(toInt(pixels + 0.5f), low, high); };
    // The far sides can't fall below the near ones, so a part that lies outside the picture
    // becomes empty and gives no outline.
    const int left = within(wanted.getMinX(), 0, image.width), right = within(wanted.getMaxX(), left, image.width);
    const int top = within(wanted.getMinY(), 0, image.height), bottom = within(wanted.getMaxY(), top, image.height);

    Ring ring = straightened(Silhouette(image, left, top, right, bottom).largestRing(), epsilon * scale);
    for (Vec2& point : ring) point = point / scale;
    return ring;
}

}  // namespace engine
