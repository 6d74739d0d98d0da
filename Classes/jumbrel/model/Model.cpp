/*
 * Builds the still picture: the banner's images without its placeholders, at one shared z-order,
 * then the court from its own level file.
 */
#include "jumbrel/model/Model.h"

namespace jumbrel::model {

void Model::createWorld() {
    constexpr int HUD_Z_ORDER = 25;
    for (const auto& drawn : common::LevelFile::create("design/hud")->images) {
        if (!drawn->placeholder) addImage(*drawn, HUD_Z_ORDER);
    }
    level_ = simulation::Level::create(display(), "design/levels/basketball");
}

}  // namespace jumbrel::model
