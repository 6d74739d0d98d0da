#include "brunquet/view/WallPictures.h"

namespace brunquet::view {

std::string wallPictureFor(const muvex::Pivot9x9BooleanMask& openNeighbours) {
    using Mask = muvex::Pivot9x9BooleanMask;
    const auto fits = [open = openNeighbours.getMaskValue()](const Mask& needed, const Mask& allowed) {
        return (open & ~allowed.getMaskValue()) == needed.getMaskValue();
    };
    const auto towards = [](int x, int y) { return "block" + std::to_string(x) + "x" + std::to_string(y); };
    for (int x : {-1, 1}) {
        if (fits({{x, 0}}, {{x, -1}, {x, 1}})) return towards(x, 0) + ".png";
        if (fits({{0, x}}, {{-1, x}, {1, x}})) return towards(0, x) + ".png";
        for (int y : {-1, 1}) {
            if (fits({{x, y}}, {})) return towards(x, y) + ".png";
            if (fits({{x, 0}, {x, y}, {0, y}}, {{x, -y}, {-x, y}})) return towards(x, y) + "-inverted.png";
        }
    }
    return "";
}

}  // namespace brunquet::view
