#include "wistomere/view/screens/Scenery.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/InputListener.h"
#include "engine/input/Touch.h"
#include "engine/skeleton/SkeletonNode.h"
#include "wistomere/Builders.h"

namespace wistomere {

namespace {

using enum Scenery::Mood;

constexpr engine::Size LARGEST_PAGE(480, 320);

// Places are those of the feet, from the nearer end of the page: below 0 from the right one, and facing left there.
struct Extra {
    int puzzle;
    Scenery::Mood mood;
    const char* name;       // of a skeleton, or of a prop
    const char* animation;  // null for a prop
    Vec2 feet;
    float scale;
    bool turned = false;
    bool behindGround = false;
};
constexpr Extra EXTRAS[] = {
    {1, Thinking, "city", nullptr, {-150, 50}, 0.6f, false, true},
    {1, Thinking, "palm", nullptr, {-30, 34}, 0.8f, true},
    {1, Thinking, "horse", "standing", {46, 60}, 0.62f, true},
    {1, Thinking, "son", "puzzled", {92, 42}, 0.9f},
    {1, Thinking, "son", "puzzled", {-78, 40}, 0.9f},
    {1, Answering, "city", nullptr, {-50, 54}, 1, false, true},
    {1, Answering, "racer", "gallop", {62, 46}, 0.62f},
    {1, Answering, "racer", "gallop", {-84, 50}, 0.52f, true},
    {1, Waving, "palm", nullptr, {-10, 38}, 0.7f, true},
    {1, Waving, "son", "delighted", {46, 42}, 0.95f},
    {1, Waving, "son", "delighted", {-46, 54}, 0.9f},

    {2, Thinking, "cave", nullptr, {47, 26}, 0.88f, false, true},
    {2, Thinking, "cave", nullptr, {-47, 26}, 0.88f, false, true},
    {2, Thinking, "flame", "flicker", {9, 94}, 1},
    {2, Thinking, "flame", "flicker", {-9, 94}, 1},
    {2, Thinking, "guard1", "watch", {30, 34}, 0.62f},
    {2, Thinking, "guard2", "watch", {-30, 34}, 0.62f},
    {2, Answering, "cave", nullptr, {47, 26}, 0.88f, false, true},
    {2, Answering, "cave", nullptr, {-47, 26}, 0.88f, false, true},
    {2, Answering, "flame", "flicker", {9, 94}, 1},
    {2, Answering, "flame", "flicker", {-9, 94}, 1},
    {2, Answering, "guard1", "blush", {30, 34}, 0.62f},
    {2, Answering, "guard2", "blush", {-30, 34}, 0.62f},
    {2, Waving, "cave", nullptr, {47, 26}, 0.88f, false, true},
    {2, Waving, "cave", nullptr, {-47, 26}, 0.88f, false, true},
    {2, Waving, "flame", "flicker", {9, 94}, 1},
    {2, Waving, "flame", "flicker", {-9, 94}, 1},
    {2, Waving, "guard1", "wave", {30, 34}, 0.62f},
    {2, Waving, "guard2", "wave", {-30, 34}, 0.62f},

    {3, Thinking, "guest1", "worried", {40, 48}, 0.64f},
    {3, Thinking, "guest2", "worried", {90, 42}, 0.64f},
    {3, Thinking, "glasses", nullptr, {-100, 42}, 0.8f},
    {3, Thinking, "guest4", "worried", {-50, 44}, 0.64f},
    {3, Answering, "guest4", "refuse", {52, 44}, 0.52f},
    {3, Answering, "bartender", "plead", {-52, 44}, 0.52f},
    {3, Waving, "guest1", "cheer", {40, 44}, 0.64f},
    {3, Waving, "guest2", "cheer", {92, 40}, 0.64f},
    {3, Waving, "guest4", "cheer", {-46, 52}, 0.64f},

    {4, Thinking, "pines", nullptr, {-20, 46}, 1},
    {4, Thinking, "rescuer1", "ponder", {44, 44}, 0.95f},
    {4, Thinking, "toursit-female1", "lost", {90, 40}, 0.95f},
    {4, Thinking, "tourist-female2", "ponder", {-62, 44}, 0.95f},
    {4, Answering, "rescuer1", "wave", {40, 44}, 0.75f},
    {4, Answering, "toursit-female1", "wave", {78, 40}, 0.75f},
    {4, Answering, "ferry", "ride", {-56, 40}, 0.72f},
    {4, Waving, "rescuer1", "cheer", {44, 42}, 0.95f},
    {4, Waving, "toursit-female1", "wave", {90, 38}, 0.95f},
    {4, Waving, "tourist-female2", "cheer", {-44, 54}, 0.95f},

    {5, Thinking, "knight", "ponder", {66, 44}, 0.66f},
    {5, Thinking, "king", "sly", {-54, 44}, 0.8f, true},
    {5, Answering, "knight", "gallop", {66, 44}, 0.54f, true},
    {5, Answering, "princess", "weep", {-44, 46}, 0.95f},
    {5, Answering, "king", "standing", {-84, 42}, 0.62f, true},
    {5, Waving, "knight", "wave", {62, 42}, 0.66f},
    {5, Waving, "princess", "wave", {-44, 54}, 1.25f},

    {6, Thinking, "agave", nullptr, {-24, 34}, 1.1f},
    {6, Thinking, "physicist", "think", {52, 42}, 0.85f},
    {6, Thinking, "snake", "idle", {-78, 44}, 0.8f},
    {6, Answering, "physicist", "think", {40, 42}, 0.68f},
    {6, Answering, "pills", nullptr, {96, 40}, 0.8f},
    {6, Answering, "smallSun", "blaze", {-50, 62}, 0.62f},
    {6, Waving, "agave", nullptr, {-24, 34}, 1.1f},
    {6, Waving, "physicist", "cheer", {50, 42}, 0.8f},
    {6, Waving, "snake", "idle", {-76, 50}, 0.8f},
};

// Only what is done for joy ends: a snake and a torch go on.
const char* atRest(const Extra& extra) {
    const std::string name = extra.name, animation = extra.animation;
    if (animation != "delighted" && animation != "cheer" && animation != "wave") return extra.animation;
    return name.starts_with("guard") ? "watch" : "standing";
}

constexpr struct {
    const char* name;
    const char* animation;
    float scale;
    bool turned;
} ONLOOKERS[][2] = {
    {{"son", "puzzled", 0.95f, false}, {"son", "puzzled", 0.95f, true}},
    {{"guard1", "watch", 0.95f, false}, {"guard2", "watch", 0.95f, true}},
    {{"guest4", "worried", 0.72f, false}, {"guest1", "worried", 0.72f, true}},
    {{"rescuer1", "ponder", 1.05f, false}, {"toursit-female1", "lost", 1.05f, true}},
    {{"princess", "standing", 1.35f, false}, {"king", "sly", 0.8f, false}},
    {{"snake", "idle", 0.95f, false}, {"physicist", "standing", 0.78f, true}},
};

struct Cast {
    engine::SkeletonNode* figure;
    Rect bounds;  // in its own space
};

Cast newActor(const std::string& name, const std::string& animation, float scale, bool turned) {
    const std::string path = "skeletons/" + name;
    auto* figure = engine::SkeletonNode::create(path + ".json", path + ".atlas");
    figure->setAnimation(animation, true);
    figure->setFlippedX(turned);
    figure->update(0);
    figure->setScale(scale);
    for (const auto& [slot, color] : {std::pair("saddle_bottom", 0xBA4426), {"head_band", 0xF15C28}}) {
        if (auto* cloth = figure->findSlot(slot)) cloth->color = muvex::colorhelper::from(color)->get4F();
    }
    return {figure, figure->getPoseBounds()};
}

}  // namespace

Scenery* Scenery::addTo(Node* page, int puzzle, Mood mood) {
    auto* scenery = engine::autoreleased(new Scenery);
    scenery->init();
    const Rect screen = visibleRect(), safe = safeRect();
    nodehelper::set(scenery)->size(screen.size)->name("scenery")->zorder(-1)->add(page);
    scenery->setPosition(screen.origin - page->getPosition());

    const float scale = std::min(screen.size.width / LARGEST_PAGE.width, screen.size.height / LARGEST_PAGE.height);
    spritehelper::newsprite("pages/ground" + std::to_string(puzzle) + ".png")
        ->anchor({0, 0})
        ->scaleXToWidth(screen.size.width)
        ->scaleYToHeight(64 * scale)
        ->add(scenery);
    for (const Extra& extra : EXTRAS) {
        if (extra.puzzle != puzzle || extra.mood != (mood == Resting ? Waving : mood)) continue;
        const bool atRight = extra.feet.x < 0;
        const float edge = extra.animation ? (atRight ? safe.getMaxX() : safe.getMinX())
                                           : (atRight ? screen.getMaxX() : screen.getMinX());
        const Vec2 feet(edge - screen.getMinX() + extra.feet.x * scale, extra.feet.y * scale);
        const bool turned = extra.turned != atRight;
        if (!extra.animation) {
            spritehelper::newsprite("pages/" + std::string(extra.name) + ".png")
                ->flipx(turned)
                ->anchor({0.5f, 0})
                ->scale(extra.scale * scale)
                ->pos(feet)
                ->zorder(extra.behindGround ? -1 : 0)
                ->add(scenery);
            continue;
        }
        const auto [figure, bounds] =
            newActor(extra.name, mood == Resting ? atRest(extra) : extra.animation, extra.scale * scale, turned);
        nodehelper::set(figure)->add(scenery)->pos(feet -
                                                   Vec2(bounds.getMidX(), bounds.getMinY()) * (extra.scale * scale));
    }
    return scenery;
}

void Scenery::appearAfter(float seconds) {
    nodehelper::set(this)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->sequence()->delay(seconds)->fadein(0.4f)->end()->run(this);
}

void Scenery::addOnlookers(Node* page, int puzzle, const Rect& panel) {
    constexpr float SEEN = 33;  // of their heads
    float x = panel.getMaxX() - 66;
    for (const auto& onlooker : ONLOOKERS[puzzle - 1]) {
        const auto [figure, bounds] = newActor(onlooker.name, onlooker.animation, onlooker.scale, onlooker.turned);
        nodehelper::set(figure)->zorder(-1)->add(page)->pos(
            {x - bounds.getMidX() * onlooker.scale, panel.getMaxY() + SEEN - bounds.getMaxY() * onlooker.scale});
        x += 42;

        auto* listener = engine::TouchListener::create();
        listener->onTouchBegan = [figure, bounds, top = panel.getMaxY()](engine::Touch* touch, engine::Event*) {
            constexpr int DUCKING = 1;
            if (touch->getLocation().y < top || figure->getActionByTag(DUCKING) ||
                !bounds.containsPoint(figure->convertToNodeSpace(touch->getLocation())))
                return false;
            auto* duck = actionhelper::newaction()->sequence()->moveby(0.1f, Vec2(0, -SEEN))->easesineout();
            duck->delay(0.1f)->moveby(0.1f, Vec2(0, SEEN))->easesineinout()->end()->tag(DUCKING)->run(figure);
            return true;
        };
        engine::InputDispatcher::get().add(listener, figure);
    }
}

}  // namespace wistomere
