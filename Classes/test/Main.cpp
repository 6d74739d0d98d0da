/*
 * Sets up the scene for a prototype from back to front: the board first, then the prototype's
 * layer, then the band with the hint over it. The scene must run before prototype_->init, which
 * adds its layer to the running one.
 */
#include "test/Main.h"

#include "engine/scene/Scene.h"
#include "muvex/utils/render/SpriteUtils.h"

namespace test {

namespace {

// The prototypes draw thin bright lines.
constexpr engine::ColorRgbaF BOARD{0.11f, 0.13f, 0.18f, 1};

}  // namespace

Main::Main(Prototype* prototype, std::string hint) : prototype_(prototype), hint_(std::move(hint)) {}

// The static pointer outlives this object, while prototype_ lets go of what it points to.
Main::~Main() { running = nullptr; }

void Main::init() {
    using muvex::nodehelper;
    startServices({.font = "OpenSans-Bold"});
    engine::Scene* scene = runFirstScene();
    const engine::Rect screen = muvex::view::getVisibleRect(true);
    muvex::primitivehelper::newprimitive()->fillcolor(BOARD)->drawfillsquare(screen)->add(scene);

    running = prototype_;
    prototype_->init();

    const float top = nodehelper::vr.getMaxY();
    const engine::Rect band(screen.getMinX(), top - 30, screen.size.width, screen.getMaxY() - top + 30);
    muvex::primitivehelper::newprimitive()->fillcolor({0.24f, 0.28f, 0.36f, 0.92f})->drawfillsquare(band)->add(scene);
    nodehelper::newlabel(12, hint_)
        ->scaleToMaxWidth(screen.size.width - 16)
        ->pos({screen.getMidX(), top - 15})
        ->add(scene);
}

}  // namespace test
