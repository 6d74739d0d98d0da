#include "muvex/view/widgets/LoadingAnimation.h"

#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/clipperhelper.h"
#include "muvex/utils/render/primitivehelper.h"
#include "muvex/utils/render/spritehelper.h"

namespace muvex {

using namespace engine;

namespace {

template <class Figure, class... Images>
LoadingAnimation* make(const Images&... images) {
    auto* figure = autoreleased(new Figure);
    return figure->initAnimation(images...) ? figure : nullptr;
}

}  // namespace

LoadingAnimation* LoadingAnimation::create(const LoadingAnimationPathsDefinition* definition) {
    switch (definition->type) {
        case 0: return make<VerticalLinesLoadingAnimation>(definition->line);
        case 4: return make<RotatingLineLoadingAnimation>(definition->line);
        case 8: return make<QuorviLoadingAnimation>(definition->smallDiamond);
        case 12: return make<RotatingCirclesLoadingAnimation>(definition->circle);
        case 16: return make<DivingCircleLoadingAnimation>(definition->circle, definition->line);
        default: return nullptr;
    }
}

bool LoadingAnimation::init() {
    if (!Widget::init()) return false;
    nodehelper::set(this)->cascadeCandO(false);
    return true;
}

Sprite* LoadingAnimation::addPart(const std::string& image, Node* parent, const Vec2& position) {
    return spritehelper::newsprite(image)->pos(position)->add(parent)->getsprite();
}

bool VerticalLinesLoadingAnimation::initAnimation(const std::string& line) {
    if (!init()) return false;
    const auto addLine = [&](float x, float y) {
        Sprite* part = addPart(line, this, {x, y});
        part->setRotation(90);
        return part;
    };

    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->moveby(1.5f, Vec2(0, -20))
        ->easeexpinout()
        ->moveby(0.75f, Vec2(0, 20))
        ->easeexpinout()
        ->end()
        ->end()
        ->run(addLine(-5, 10));

    actionhelper::newaction()
        ->sequence()
        ->delay(0.25f)
        ->targeted(addLine(0, 5))
        ->repeat(999)
        ->sequence()
        ->moveby(1.5f, Vec2(0, -10))
        ->easesineinout()
        ->moveby(0.75f, Vec2(0, 10))
        ->easesineinout()
        ->end()
        ->end()
        ->end()
        ->end()
        ->run(this);

    actionhelper::newaction()
        ->sequence()
        ->delay(0.5f)
        ->targeted(addLine(5, 10))
        ->repeat(999)
        ->sequence()
        ->moveby(1.5f, Vec2(0, -20))
        ->easeexpinout()
        ->moveby(0.75f, Vec2(0, 20))
        ->easeexpinout()
        ->end()
        ->end()
        ->end()
        ->end()
        ->run(this);
    return true;
}

bool RotatingLineLoadingAnimation::initAnimation(const std::string& line) {
    if (!init()) return false;
    Sprite* part = addPart(line, this, {});
    part->setRotation(-20);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->rotateby(0.5f, 400)
        ->easesineinout()
        ->rotateto(0.25f, 360)
        ->spawn()
        ->rotateby(0.5f, -360)
        ->easesineout()
        ->scaleto(0.5f, 0.1f, 1)
        ->easesineout()
        ->end()
        ->scaleto(0.5f, 1)
        ->easeexpinout()
        ->scaleto(0.5f, 0.1f, 1)
        ->easeexpinout()
        ->scaleto(0.5f, 1)
        ->easeexpinout()
        ->rotateby(0.25f, -20)
        ->end()
        ->end()
        ->run(part);
    return true;
}

bool QuorviLoadingAnimation::initAnimation(const std::string& smallDiamond) {
    if (!init()) return false;
    Sprite* center = addPart(smallDiamond, this, {});
    center->setRotation(45);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleto(stepTime, scale)
        ->easesinein()
        ->scaleto(stepTime, 0.9f)
        ->easeexpinout()
        ->end()
        ->end()
        ->run(center);
    for (int i = 0; i < 4; ++i) addSmallDiamond(smallDiamond, i);
    return true;
}

void QuorviLoadingAnimation::addSmallDiamond(const std::string& image, int index) {
    static const Vec2 starts[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    static const Vec2 steps[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};  // each leads to the next start

    Sprite* diamond = addPart(image, this, starts[index] * distance);
    diamond->setScale(scale);
    diamond->setRotation(45);
    auto* round = actionhelper::newaction()->forever()->sequence();
    for (int i = 0; i < 4; ++i) round->moveby(stepTime, steps[(index + i) % 4] * distance)->easeexpinout();
    round->end()->end()->run(diamond);
}

bool RotatingCirclesLoadingAnimation::initAnimation(const std::string& circle) {
    if (!init()) return false;
    addPart(circle, this, {8, 0});
    addPart(circle, this, {-8, 0});
    setRotation(-20);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->spawn()
        ->rotateby(1, 720)
        ->scaleto(1, 0)
        ->end()
        ->delay(0.5f)
        ->spawn()
        ->rotateby(1.5f, -380)
        ->easeexpinout()
        ->scaleto(1.5f, 1)
        ->easeexpinout()
        ->end()
        ->end()
        ->end()
        ->run(this);
    return true;
}

bool DivingCircleLoadingAnimation::initAnimation(const std::string& circle, const std::string& line) {
    if (!init()) return false;
    Node* aboveWater =
        primitivehelper::newprimitive()->fillcolor({1, 1, 1, 1})->drawfillsquare({-20, -10, 40, 40})->get();
    Node* clip = clipperhelper::newclip()->stencil(aboveWater)->add(this)->cascadeCandO(false)->get();
    Sprite* diver = addPart(circle, clip, {0, 10});
    addPart(line, this, {0, -10});

    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->moveby(1, Vec2(0, -30))
        ->easesineinout()
        ->scaleto(0, 0.5f)
        ->moveby(1, Vec2(0, 30))
        ->easesineinout()
        ->moveby(1, Vec2(0, -30))
        ->easesineinout()
        ->scaleto(0, 1.5f)
        ->moveby(1, Vec2(0, 30))
        ->easesineinout()
        ->end()
        ->end()
        ->run(diver);
    return true;
}

bool ShrinkingLineLoadingAnimation::initAnimation(const std::string& line) {
    if (!init()) return false;
    Sprite* part = addPart(line, this, {});
    part->setScaleX(0);
    actionhelper::newaction()
        ->forever()
        ->sequence()
        ->scaleto(0.7f, 1)
        ->easeexpout()
        ->scaleto(0.5f, 0, 1)
        ->easeexpin()
        ->end()
        ->end()
        ->run(part);
    return true;
}

}  // namespace muvex
