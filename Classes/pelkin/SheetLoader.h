#pragma once

#include "engine/base/Containers.h"
#include "engine/math/Color.h"
#include "engine/render/Texture.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class Node;
}

namespace muvex {
class LoadingAnimation;
class LoadingAnimationPathsDefinition;
}  // namespace muvex

namespace pelkin {

// Loads sprite sheets in the background: "NAME.png" with its sprites in "NAME.plist". A sheet that can't be read leaves
// a line in the log and doesn't hold up the others.
class SheetLoader : public engine::Ref {
public:
    // Calls back once, when all pictures have arrived. Lives until then by itself.
    static SheetLoader* load(const std::vector<std::string>& names, std::function<void(SheetLoader*)> onArrived);
    void registerFrames();  // makes the sprites known by name

private:
    void arrived(const std::string& name, engine::Texture* texture);

    std::vector<std::string> names_;  // in order of arrival, as are the textures
    engine::RefVector<engine::Texture> textures_;
    std::size_t missing_ = 0;
    std::function<void(SheetLoader*)> onArrived_;
};

// The same, registered on arrival, with a small moving figure on the screen meanwhile.
void loadSheetsWithFigure(const std::vector<std::string>& names, const engine::ColorRgb& figureColor,
                          std::function<void()> onLoaded);

// Sheets that are loaded once, when a screen first needs them.
class SheetsOnDemand {
public:
    explicit SheetsOnDemand(std::vector<std::string> names) : names_(std::move(names)) {}

    // Calls back at once when they are there. Calls that come while they load wait for the same load.
    void load(const engine::ColorRgb& figureColor, std::function<void()> onLoaded);
    void forget();  // when the game ends: its pictures go with it

private:
    std::vector<std::string> names_;
    std::vector<std::function<void()>> waiting_;  // not empty while they load
    bool loaded_ = false;
};

// The figures that show that the game is busy.
inline constexpr int LOADING_FIGURES[] = {0, 4, 8, 12, 16};
muvex::LoadingAnimationPathsDefinition* describeLoadingFigure(int type);
// Any of them, at its place in the lower right corner.
muvex::LoadingAnimation* addLoadingFigure(engine::Node* parent, int zOrder);

}  // namespace pelkin
