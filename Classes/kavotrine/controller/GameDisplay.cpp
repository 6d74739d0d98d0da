/*
 * Connects the model's Display interface to the pictures of the view, so that the model needs no
 * view headers. The controller hands the object to the model, and display() fetches it back from
 * there.
 */
#include "kavotrine/controller/GameDisplay.h"

#include "kavotrine/KVTGameplaySession.h"
#include "kavotrine/view/birds/Aviator.h"
#include "kavotrine/view/birds/Fluff.h"

namespace kavotrine {

using engine::Node;
using engine::Vec2;

namespace {

struct GameDisplay : Display {
    // Plain Aviator means the interface nested in Display here, so the view's class needs its
    // namespace.
    Aviator* createAviator() override { return kavotrine::Aviator::create(); }
    void dress(wires::BirdSkeleton* figure) override { kavotrine::Aviator::dress(figure); }

    void puff(Node* parent, const Vec2& at, float width) override { fluff::puff(parent, at, width); }
    void flash(Node* parent, const Vec2& at, float width) override { fluff::flash(parent, at, width); }
    void leaf(Node* parent, const Vec2& at, const Vec2& push) override { fluff::leaf(parent, at, push); }
    void feather(Node* parent, const Vec2& at, const Vec2& push) override { fluff::feather(parent, at, push, 2); }
};

}  // namespace

// Needs a running session whose model has already received its display.
Display& display() { return KVTGameplaySession::getInstance()->getModel()->getDisplay(); }

std::unique_ptr<Display> createDisplay() { return std::make_unique<GameDisplay>(); }

}  // namespace kavotrine
