/*
 * Requests pictures from the texture cache, counts the answers and calls back at the last one,
 * failures included. Making the sprites known is a separate step: loadSheetsWithFigure takes it at
 * once, LoadingScene only under its cover. SheetsOnDemand lets many callers share one such load.
 */
#include "pelkin/SheetLoader.h"

#include "engine/app/Director.h"
#include "engine/base/Log.h"
#include "engine/base/LogOnce.h"
#include "engine/base/Random.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/TextureCache.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/nodehelper.h"
#include "muvex/view/widgets/LoadingAnimation.h"

#include <utility>

namespace pelkin {

using namespace engine;
using namespace muvex;

SheetLoader* SheetLoader::load(const std::vector<std::string>& names, std::function<void(SheetLoader*)> onArrived) {
    auto* loader = autoreleased(new SheetLoader);
    loader->onArrived_ = std::move(onArrived);
    // Set in full before the first request, so that an early answer can't bring the count to 0
    // while others are still to be asked for.
    loader->missing_ = names.size();
    for (const std::string& name : names) {
        // The reference in each callback is what keeps the loader alive until its picture has been
        // answered.
        TextureCache::get().addAsync(name + ".png", [loader = AtomicRef<SheetLoader*>(loader), name](Texture* texture) {
            loader->arrived(name, texture);
        });
    }
    // Without names no answer will come, so the call is made here. Emptying the member first lets
    // go of all that the function holds once it has run.
    if (names.empty()) std::exchange(loader->onArrived_, nullptr)(loader);
    return loader;
}

void SheetLoader::arrived(const std::string& name, Texture* texture) {
    if (texture) {
        // Both lists grow together, as registerFrames pairs them by index. A lost sheet enters
        // neither.
        names_.push_back(name);
        textures_.pushBack(texture);
    } else {
        logErrorOnce(name + ".png", "Sprite sheet not loaded: %s", name.c_str());
        setSheetIsLost();
    }
    // A lost picture counts too: with three names the third answer calls back, in whatever order
    // they come.
    if (--missing_ == 0) std::exchange(onArrived_, nullptr)(this);
}

void SheetLoader::registerFrames() {
    for (std::size_t i = 0; i < names_.size(); ++i)
        SpriteFrameCache::get().addSheet(names_[i] + ".plist", textures_[i]);
}

void loadSheetsWithFigure(const std::vector<std::string>& names, const ColorRgb& figureColor,
                          std::function<void()> onLoaded) {
    // The reference keeps the figure for its fade at the end, even if its scene goes in the
    // meantime.
    const AtomicRef<Node*> figure = addLoadingFigure(Director::get().getRunningScene(), 2000);
    figure->setColor(figureColor);
    SheetLoader::load(names, [figure, onLoaded = std::move(onLoaded)](SheetLoader* sheets) {
        sheets->registerFrames();
        onLoaded();
        actionhelper::newaction()->sequence()->fadeout(0.2f)->removeself()->end()->run(figure);
    });
}

void SheetsOnDemand::load(const ColorRgb& figureColor, std::function<void()> onLoaded) {
    if (loaded_) return onLoaded();
    waiting_.push_back(std::move(onLoaded));
    // The first caller starts the load. Anyone who finds another in the list only joins it.
    if (waiting_.size() > 1) return;

    loadSheetsWithFigure(names_, figureColor, [this] {
        // The flag is set and the list emptied before the calls, so a callback that asks again is
        // answered at once and doesn't change the list being walked.
        loaded_ = true;
        for (const auto& waiting : std::exchange(waiting_, {})) waiting();
    });
}

void SheetsOnDemand::forget() {
    loaded_ = false;
    // Callers that still wait are dropped without being called.
    waiting_.clear();
}

LoadingAnimationPathsDefinition* describeLoadingFigure(int type) {
    auto* definition = autoreleased(new LoadingAnimationPathsDefinition);
    definition->type = type;
    definition->circle = "loading/circle.png";
    definition->line = "loading/line.png";
    definition->smallDiamond = "loading/smallDiamond.png";
    return definition;
}

LoadingAnimation* addLoadingFigure(Node* parent, int zOrder) {
    LoadingAnimation* figure = LoadingAnimation::create(describeLoadingFigure(pickOne(LOADING_FIGURES)));
    nodehelper::set(figure)->posr({0.85f, 0.1f})->zorder(zOrder)->scale(0.75f)->add(parent);
    return figure;
}

}  // namespace pelkin
