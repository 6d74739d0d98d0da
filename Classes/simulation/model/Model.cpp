/*
 * Adds pictures and delayed calls for the scene models. addImage dereferences the display, so
 * setDisplay must have come first.
 */
#include "simulation/model/Model.h"

#include "simulation/model/Display.h"

namespace simulation {

Image* Model::addImage(const common::LevelFile::Image& drawn, int baseZOrder) {
    Image* image = Image::create(drawn, baseZOrder);
    display().addImageToView(image);
    return image;
}

void Model::schedule(engine::Ref* owner, std::function<void()> function, float delay) {
    cancellables_.schedule(owner, std::move(function), delay);
}

}  // namespace simulation
