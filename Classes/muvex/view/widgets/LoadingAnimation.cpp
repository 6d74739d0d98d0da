/*
 * Builds small looping animations out of a few sprites. A type number picks the figure, whose
 * initAnimation() adds the parts and gives them chains of actions that repeat. Where a loop is
 * made of relative moves, they have to add up to zero, or the part drifts away round by round.
 */
#include "muvex/view/widgets/LoadingAnimation.h"

#include "engine/scene/DrawNode.h"
#include "muvex/utils/render/ActionUtils.h"
#include "muvex/utils/render/clipperhelper.h"
#include "muvex/utils/render/spritehelper.h"

namespace muvex {

using namespace engine;

namespace {

template <class Figure, class... Images>
LoadingAnimation* make(const Images&... images) {
    // The figure is autoreleased before it is set up, so a failed setup can simply return null.
    auto* figure = autoreleased(new Figure);
    return figure->initAnimation(images...) ? figure : nullptr;
}

// Repeats for ever what `steps` adds to the chain.
template <class Steps>
void endlessly(Node* node, Steps steps) {
    // The two end() calls close the sequence and the repetition opened here. Whatever `steps`
    // opens itself, such as a spawn, it has to close.
    steps(actionhelper::newaction()->forever()->sequence())->end()->end()->run(node);
}

}  // namespace

LoadingAnimation* LoadingAnimation::create(const LoadingAnimationPathsDefinition* definition) {
    switch (definition->type) {
        case 0:
            return make<VerticalLinesLoadingAnimation>(definition->line);
        case 4:
            return make<RotatingLineLoadingAnimation>(definition->line);
        case 8:
            return make<QuorviLoadingAnimation>(definition->smallDiamond);
        case 12:
            return make<RotatingCirclesLoadingAnimation>(definition->circle);
        case 16:
            return make<DivingCircleLoadingAnimation>(definition->circle, definition->line);
        default:
            // A type without a figure gives null, so the caller has to check.
            return nullptr;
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

    const struct {
        Vec2 top;
        float delay;  // seconds
        EaseType ease;
    } lines[] = {
        {{-5, 10}, 0, EaseType::ExpoInOut}, {{0, 5}, 0.25f, EaseType::SineInOut}, {{5, 10}, 0.5f, EaseType::ExpoInOut}};
    for (const auto& one : lines) {
        Sprite* part = addPart(line, this, one.top);
        part->setRotation(90);

        // As far below the middle as it starts above, and back.
        const auto bob = [&](actionhelper* chain) {
            // A line that starts at 10 goes down 20 to -10 in 1.5 seconds and comes back in 0.75,
            // so a round takes 2.25 seconds.
            const Vec2 up(0, 2 * one.top.y);
            return chain->moveby(1.5f, -up)->ease(one.ease)->moveby(0.75f, up)->ease(one.ease);
        };
        if (one.delay == 0) {
            endlessly(part, bob);
        } else {
            // The delay stands outside the repetition, so it shifts the line once and not in every
            // round. The chain runs on the widget but moves the part. 999 rounds last about 37
            // minutes. The four end() calls below close the inner sequence, the repetition, the
            // target and the outer sequence.
            auto* later = actionhelper::newaction()->sequence()->delay(one.delay)->targeted(part)->repeat(999);
            bob(later->sequence())->end()->end()->end()->end()->run(this);
        }
    }
    return true;
}

bool RotatingLineLoadingAnimation::initAnimation(const std::string& line) {
    if (!init()) return false;
    Sprite* part = addPart(line, this, {});
    part->setRotation(-20);
    // The angle goes from -20 to 380, 360, 0 and back to -20, and the length ends at 1, so the
    // next round starts without a jump.
    endlessly(part, [](actionhelper* chain) {
        chain->rotateby(0.5f, 400)->easesineinout()->rotateto(0.25f, 360);
        chain->spawn()->rotateby(0.5f, -360)->easesineout()->scaleto(0.5f, 0.1f, 1)->easesineout()->end();
        for (const float length : {1.0f, 0.1f, 1.0f}) chain->scaleto(0.5f, length, 1)->easeexpinout();
        return chain->rotateby(0.25f, -20);
    });
    return true;
}

bool QuorviLoadingAnimation::initAnimation(const std::string& smallDiamond) {
    if (!init()) return false;
    Sprite* center = addPart(smallDiamond, this, {});
    center->setRotation(45);
    endlessly(center, [this](actionhelper* chain) {
        // Two steps to a beat, so the middle beats twice while the small diamonds make their four
        // steps around it.
        return chain->scaleto(stepTime, scale)->easesinein()->scaleto(stepTime, 0.9f)->easeexpinout();
    });
    for (int i = 0; i < 4; ++i) addSmallDiamond(smallDiamond, i);
    return true;
}

void QuorviLoadingAnimation::addSmallDiamond(const std::string& image, int index) {
    static const Vec2 starts[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};
    static const Vec2 steps[] = {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}};  // each leads to the next start

    Sprite* diamond = addPart(image, this, starts[index] * distance);
    diamond->setScale(scale);
    diamond->setRotation(45);
    endlessly(diamond, [&](actionhelper* chain) {
        // Each diamond enters the circle of steps at its own start: index 1 goes from (0, -1) by
        // (-1, 1) to (-1, 0), which is the start of index 2. The four steps add up to zero.
        for (int i = 0; i < 4; ++i) chain->moveby(stepTime, steps[(index + i) % 4] * distance)->easeexpinout();
        return chain;
    });
}

bool RotatingCirclesLoadingAnimation::initAnimation(const std::string& circle) {
    if (!init()) return false;
    addPart(circle, this, {8, 0});
    addPart(circle, this, {-8, 0});
    setRotation(-20);
    // The widget itself turns and shrinks, which carries both circles along but overwrites any
    // scale its owner gave it. A round turns it by 720 - 380 = 340 degrees, so the next one begins
    // 20 degrees further back.
    endlessly(this, [](actionhelper* chain) {
        chain->spawn()->rotateby(1, 720)->scaleto(1, 0)->end()->delay(0.5f);
        return chain->spawn()->rotateby(1.5f, -380)->easeexpinout()->scaleto(1.5f, 1)->easeexpinout()->end();
    });
    return true;
}

bool DivingCircleLoadingAnimation::initAnimation(const std::string& circle, const std::string& line) {
    if (!init()) return false;
    // Not by the shape builder: its fill colour would stay white for whoever draws next.
    auto* aboveWater = engine::DrawNode::create();
    // The lower edge at -10 is the water line: what the diver shows below it is cut off. The line
    // image is added outside the clip and stays whole.
    aboveWater->drawSolidRect({-20, -10}, {20, 30}, {1, 1, 1, 1});
    Node* clip = clipperhelper::newclip()->stencil(aboveWater)->add(this)->cascadeCandO(false)->get();
    Sprite* diver = addPart(circle, clip, {0, 10});
    addPart(line, this, {0, -10});

    endlessly(diver, [](actionhelper* chain) {
        for (const float size : {0.5f, 1.5f}) {
            // The dive goes from 10 down to -20, and the size changes at once at the lowest point,
            // below the water line. So the circle comes up small and large by turns.
            chain->moveby(1, Vec2(0, -30))->easesineinout()->scaleto(0, size)->moveby(1, Vec2(0, 30))->easesineinout();
        }
        return chain;
    });
    return true;
}

bool ShrinkingLineLoadingAnimation::initAnimation(const std::string& line) {
    if (!init()) return false;
    Sprite* part = addPart(line, this, {});
    // Each round ends with a width of 0, so the first has to start with it too.
    part->setScaleX(0);
    endlessly(part, [](actionhelper* chain) {
        return chain->scaleto(0.7f, 1)->easeexpout()->scaleto(0.5f, 0, 1)->easeexpin();
    });
    return true;
}

}  // namespace muvex
