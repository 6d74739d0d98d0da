/*
 * Draws the ground at the foot of a page and places figures on it, or lets onlookers peep over a
 * panel. addTo() and addOnlookers() both read the cast from a definitions file and do without
 * figures when that fails. In addTo() the ridge's heights tell where feet touch the ground;
 * entries with an act become animated skeletons through newActor(), the others plain pictures.
 * addOnlookers() aligns its figures by the tops of their heads instead. appearAfter() hides a
 * finished scenery and fades it in later.
 */
#include "wistomere/view/screens/Scenery.h"

#include "engine/input/InputDispatcher.h"
#include "engine/input/InputListener.h"
#include "engine/input/Touch.h"
#include "engine/skeleton/SkeletonNode.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "wistomere/model/Builders.h"

namespace wistomere {

namespace {

using muvex::parser::ParsableEntity;
using muvex::parser::ParsableEntityParser;
using enum muvex::parser::ParsableEntityPropertyMappingType;

constexpr engine::Size LARGEST_PAGE(480, 320);
constexpr float GROUND_HEIGHT = 64;

// Who stands where, made together with their pictures. Null, after a line in the log, when it is missing or broken.
ParsableEntityParser* readCasts() {
    auto* casts = ParsableEntityParser::createStrict({{"riddle", INTEGER},
                                                      {"mood", STRING},
                                                      {"name", STRING},
                                                      {"act", STRING},
                                                      {"at", POINT},
                                                      {"scale", NUMBER},
                                                      {"turned", EMPTY},
                                                      {"behind", EMPTY},
                                                      {"heights", INTEGER_ARRAY}});
    return casts->parseWhole("definitions/pages.txt") ? casts : nullptr;
}

// Resting has no name of its own and falls through to "waving", so it uses those entries; atRest()
// then calms their acts.
const char* nameOf(Scenery::Mood mood) {
    return mood == Scenery::Mood::Thinking ? "thinking" : mood == Scenery::Mood::Answering ? "answering" : "waving";
}

// Only what is done for joy ends: a snake and a torch go on.
std::string atRest(const std::string& name, const std::string& act) {
    if (act != "delighted" && act != "cheer" && act != "wave") return act;
    return name.starts_with("guard") ? "watch" : "standing";
}

struct Actor {
    engine::SkeletonNode* figure;
    Rect bounds;  // in its own space
};

// The bounds are returned without the scale, so callers multiply them by it when placing the
// figure.
Actor newActor(const std::string& name, const std::string& animation, float scale, bool turned) {
    const std::string path = "skeletons/" + name;
    auto* figure = engine::SkeletonNode::create(path + ".json", path + ".atlas");
    figure->setAnimation(animation, true);
    figure->setFlippedX(turned);
    // Applies the animation's first frame, so that the bounds are taken from that pose.
    figure->update(0);
    figure->setScale(scale);
    for (const auto& [slot, color] : {std::pair("saddle_bottom", 0xBA4426), {"head_band", 0xF15C28}}) {
        // Figures without such a slot are left as they are.
        if (auto* cloth = figure->findSlot(slot)) cloth->color = muvex::colorhelper::from(color)->get4F();
    }
    return {figure, figure->getPoseBounds()};
}

}  // namespace

Scenery* Scenery::addTo(Node* page, int puzzle, Mood mood) {
    auto* scenery = engine::autoreleased(new Scenery);
    scenery->init();
    const Rect screen = visibleRect();
    nodehelper::set(scenery)->size(screen.size)->name("scenery")->zorder(-1)->add(page);
    // Takes back the page's own offset, so that the scenery covers the whole screen: on a page
    // that starts at x = 40 it lies at -40.
    scenery->setPosition(screen.origin - page->getPosition());

    // On low screens the ground is higher than in the drawing, so that no button in a corner hides who stands on it.
    const float scale = std::min(screen.size.width / LARGEST_PAGE.width, screen.size.height / LARGEST_PAGE.height);
    // The continue button of the feedback page ends 28 above the 0.075 line; 30 clears it by 2,
    // and the bottom inset is added.
    const float buttons = safeRect().getMinY() - screen.getMinY() + 0.075f * safeRect().size.height + 30;
    // On a 480 x 320 screen without insets, 54 / 0.85 = 63.5 is less than 64, so 64 stands. On 480
    // x 240 the scaled height is only 48, and 48 / 0.85 = 56.5 wins.
    const float ground = std::max(GROUND_HEIGHT * scale, mood == Mood::Answering ? 0 : buttons / 0.85f);
    spritehelper::newsprite("pages/ground" + std::to_string(puzzle) + ".png")
        ->anchor({0, 0})
        ->scaleXToWidth(screen.size.width)
        ->scaleYToHeight(ground)
        ->add(scenery);

    ParsableEntityParser* casts = readCasts();
    const ParsableEntity* ridge = casts ? casts->getFirst("ridge") : nullptr;
    // Interpolating needs two heights at least; with fewer, the ground stays empty.
    if (!ridge || ridge->getInts("heights").size() < 2) return scenery;
    // The heights are percentages of the ground, spread evenly over the screen's width. With five
    // of them on a width of 480, x = 180 gives place 1.5, halfway between the second and third: 40
    // and 60 make 50 % of the ground. The clamp to 0.999 keeps left + 1 within the list.
    const auto heightAt = [&heights = ridge->getInts("heights"), &screen, ground](float x) {
        const float last = static_cast<float>(heights.size() - 1);
        const float place = std::clamp(x / screen.size.width, 0.0f, 0.999f) * last;
        const auto left = static_cast<std::size_t>(place);
        return std::lerp(float(heights[left]), float(heights[left + 1]), place - float(left)) / 100 * ground;
    };
    for (const ParsableEntity* extra : casts->getAll("extra")) {
        if (extra->getInt("riddle") != puzzle || extra->getString("mood") != nameOf(mood)) continue;
        const std::string name = extra->getString("name"), act = extra->getString("act", "");
        const Vec2 at = extra->getPoint("at") * scale;
        const float size = extra->getNumber("scale") * scale;
        // A negative x counts from the right edge: -60 on a screen 480 wide gives 420. Entries
        // there are mirrored by default, and "turned" undoes that.
        const bool atRight = at.x < 0, turned = extra->hasProperty("turned") != atRight;
        // Plain pictures may stand anywhere on the screen, while animated figures keep to the safe
        // area.
        const Rect& area = act.empty() ? screen : safeRect();
        const float x = (atRight ? area.getMaxX() : area.getMinX()) - screen.getMinX() + at.x;
        const Vec2 feet(x, heightAt(x) - at.y);
        if (act.empty()) {
            spritehelper::newsprite("pages/" + name + ".png")
                ->flipx(turned)
                ->anchor({0.5f, 0})
                ->scale(size)
                ->pos(feet)
                ->zorder(extra->hasProperty("behind") ? -1 : 0)
                ->add(scenery);
            continue;
        }
        const auto [figure, bounds] = newActor(name, mood == Mood::Resting ? atRest(name, act) : act, size, turned);
        // Puts the middle of the figure's lower edge on the spot, wherever its own origin lies.
        nodehelper::set(figure)->add(scenery)->pos(feet - Vec2(bounds.getMidX(), bounds.getMinY()) * size);
    }
    return scenery;
}

void Scenery::appearAfter(float seconds) {
    // Without the cascade, the fade would not reach the ground and the figures, which are
    // children.
    nodehelper::set(this)->cascadeOpacity(true)->opacity(0);
    actionhelper::newaction()->sequence()->delay(seconds)->fadein(0.4f)->end()->run(this);
}

void Scenery::addOnlookers(Node* page, int puzzle, const Rect& panel, float wordsEnd) {
    constexpr float SEEN = 33;  // of their heads
    constexpr float HALF_HEAD = 20;
    constexpr float APART = 42;
    ParsableEntityParser* casts = readCasts();
    if (!casts) return;
    // Starts one step early, as the loop adds APART first: the first onlooker stands 66 from the
    // panel's right end, the second 24. One that would cover the words is skipped but still uses
    // up its place.
    float x = panel.getMaxX() - 66 - APART;
    for (const ParsableEntity* onlooker : casts->getAll("onlooker")) {
        if (onlooker->getInt("riddle") != puzzle) continue;
        x += APART;
        if (x - HALF_HEAD < wordsEnd) continue;
        const float scale = onlooker->getNumber("scale");
        const auto [figure, bounds] =
            newActor(onlooker->getString("name"), onlooker->getString("act"), scale, onlooker->hasProperty("turned"));
        // Raises the top of the head 33 above the panel; the figure lies behind the page's
        // content.
        nodehelper::set(figure)->zorder(-1)->add(page)->pos(
            {x - bounds.getMidX() * scale, panel.getMaxY() + SEEN - bounds.getMaxY() * scale});

        auto* listener = engine::TouchListener::create();
        // Returning false leaves the touch to others: below the panel's top, beside the figure, or
        // while it is still ducking.
        listener->onTouchBegan = [figure, bounds, top = panel.getMaxY()](engine::Touch* touch, engine::Event*) {
            constexpr int DUCKING = 1;
            if (touch->getLocation().y < top || figure->getActionByTag(DUCKING) ||
                !bounds.containsPoint(figure->convertToNodeSpace(touch->getLocation())))
                return false;
            // Down and up by the same 33, in 0.3 seconds. The tag blocks a second duck meanwhile.
            auto* duck = actionhelper::newaction()->sequence()->moveby(0.1f, Vec2(0, -SEEN))->easesineout();
            duck->delay(0.1f)->moveby(0.1f, Vec2(0, SEEN))->easesineinout()->end()->tag(DUCKING)->run(figure);
            return true;
        };
        engine::InputDispatcher::get().add(listener, figure);
    }
}

}  // namespace wistomere
