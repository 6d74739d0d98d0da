/*
 * Checks the chained helpers that build, place and scale nodes and labels and mix colours. Each
 * helper works on a current object: set or a new label chooses it, the calls that follow change
 * it, and get returns it. The result therefore depends on the order of calls, and a plain helper()
 * goes on with whatever was current last. Expected places and scales follow from the sizes given
 * in each test.
 */
#include "engine/files/Files.h"
#include "engine/files/Image.h"
#include "engine/scene/Label.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/VisibleRect.h"
#include "muvex/utils/render/SpriteUtils.h"
#include "tests/Near.h"
#include "tests/muvex/MeasuredStage.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using namespace muvex;
using engine::ColorRgb;
using engine::Node;
using engine::Rect;
using engine::Size;
using engine::Vec2;
using testing::ElementsAre;

namespace {

struct BuildersTest : MeasuredStage {
    Node* box(float width, float height, Node* parent = nullptr) {
        // The anchor is in the centre, so positions below are centres and the edges lie half a
        // size away.
        Node* node = nodehelper::newnode()->init()->size({width, height})->centerAnchor()->get();
        if (parent) parent->addChild(node);
        return node;
    }
    static std::vector<std::string> namesOf(const engine::RefVector<Node>& nodes) {
        std::vector<std::string> names;
        for (Node* node : nodes) names.push_back(node->getName());
        return names;
    }
};

void expectAt(Node* node, const Vec2& place) { EXPECT_THAT(node->getPosition(), IsNear(place, 0.001f)); }

}  // namespace

TEST_F(BuildersTest, NodesArePlacedAgainstParentsScreensAndNeighbours) {
    Node* parent = box(200, 100, scene);
    Node* node = box(20, 10, parent);
    nodehelper::set(node)->center(nullptr);
    expectAt(node, {100, 50});
    // A share of the parent's size: 0.25 * 200 = 50 and 1 * 100 - 5 = 95.
    nodehelper::set(node)->posrparent({0.25f, 1})->addy(-5);
    expectAt(node, {50, 95});
    // Here the shares are of the screen, 320 by 480, and the result is used as it is, without
    // converting it to the parent's coordinates.
    nodehelper::set(node)->posr({0.5f, 0.25f});
    expectAt(node, {160, 120});

    Node* neighbour = box(40, 40, parent);
    neighbour->setPosition(100, 100);
    neighbour->setScale(2);
    struct Case {
        Vec2 sides, beside, along;
    };
    // The neighbour measures 80 by 80 with its scale, the node 20 by 10. For the side {1, 1},
    // beside means outer edges that touch: 100 + 40 + 10 = 150 across and 100 + 40 + 5 = 145 up.
    // Along means edges in line, with the node inside: 130 and 135. The offset of 3 and 4 comes on
    // top, and a side of 0 keeps the centres in line.
    for (const auto& [sides, beside, along] :
         {Case{{1, 1}, {150 + 3, 145 + 4}, {130 + 3, 135 + 4}}, Case{{-1, -1}, {50 + 3, 55 + 4}, {70 + 3, 65 + 4}},
          Case{{0, 1}, {100 + 3, 145 + 4}, {100 + 3, 135 + 4}}}) {
        nodehelper::set(node)->offsetfrom(neighbour, {3, 4}, sides);
        expectAt(node, beside);
        nodehelper::set(node)->offsetto(neighbour, {3, 4}, sides);
        expectAt(node, along);
    }

    // Layers and scenes lie with their corner at their place.
    Node* panel = layerhelper::newlayer()->size({200, 480})->add(scene)->get();
    // The panel's left edge meets the scene's right edge at 320. Half of its width must not be
    // added, as it would be for a centred node.
    nodehelper::set(panel)->offsetfrom(scene, {}, {1, 0});
    expectAt(panel, {320, 0});
}

TEST_F(BuildersTest, NodesAreScaledToFit) {
    Node* parent = box(300, 100, scene);
    parent->setScale(2);
    Node* node = box(20, 40, parent);
    const auto scaleAfter = [&](const std::function<void(nodehelper*)>& build) {
        // Every case starts from scale 1, so that none builds on the scale of the one before.
        node->setScale(1);
        build(nodehelper::set(node));
        return node->getScale();
    };
    // The node is 20 by 40, so a width of 50 needs 50 / 20 = 2.5. To fit 100 by 100 the factors
    // are 5 and 2.5, and the smaller one keeps the height inside.
    EXPECT_EQ(scaleAfter([](auto* it) { it->stw(50); }), 2.5f);
    EXPECT_EQ(scaleAfter([](auto* it) { it->stwh_min(100, 100, false); }), 2.5f);
    EXPECT_EQ(scaleAfter([](auto* it) { it->stwh_max(100, 100, true); }), 2.5f);
    // The parent's scale of 2 counts here: 20 / 20 / 2 = 0.5.
    EXPECT_EQ(scaleAfter([](auto* it) { it->stwparentaware(20); }), 0.5f);
    EXPECT_EQ(scaleAfter([](auto* it) { it->stwrparent(0.5f); }), 0.5f) << "against its own size";
    // A maximum shrinks but doesn't enlarge: a width of 20 fits into 30 and stays, while 10 needs
    // a scale of 0.5.
    EXPECT_EQ(scaleAfter([](auto* it) { it->scaleToMaxWidth(30); }), 1);
    EXPECT_EQ(scaleAfter([](auto* it) { it->scaleToMaxWidth(10); }), 0.5f);
    // A width of 0 would mean a division by zero. The size set here stays with the node, so the
    // next step gives it a new one.
    EXPECT_EQ(scaleAfter([](auto* it) { it->size(Size())->stw(10); }), 1) << "an empty node stays as it is";

    nodehelper::set(node)->size({20, 20})->box({0, 0, 100, 50}, {0.5f, 0.5f});
    EXPECT_EQ(node->getScale(), 2.5f);
    expectAt(node, {50, 25});
    // At scale 2.5 the node covers 50 by 50. Pushed to the right and the bottom of the box, its
    // centre is at 10 + 100 - 25 = 85 and 10 + 25 = 35.
    nodehelper::set(node)->box({10, 10, 100, 50}, {1, 0});
    expectAt(node, {85, 35});
}

TEST_F(BuildersTest, AContainerIsPushedAndItsChildrenBuiltIntoIt) {
    Node* a = box(10, 10, scene);
    Node* b = box(10, 10);
    EXPECT_EQ(nodehelper::set(a)->push()->get(), a);
    // set makes b current while a waits on the stack. addtopushed puts b into a, and pop makes a
    // current again.
    nodehelper::set(b)->addtopushed()->pop();
    EXPECT_EQ(b->getParent(), a);
    EXPECT_EQ(nodehelper::helper()->get(), a);

    run.allowError("nodehelper function:");
    // With an empty stack pop logs an error and leaves the current node as it was.
    nodehelper::set(b)->pop();
    EXPECT_EQ(nodehelper::helper()->get(), b) << "nothing was pushed";
    nodehelper::set(nullptr)->pos({1, 2})->color(0xFF0000);  // goes on with a node that nobody sees
}

TEST_F(BuildersTest, ChildrenAreFoundNearestFirstAndKeepTheirOrder) {
    Node* top = box(1, 1, scene);
    for (const char* name : {"a", "b", "c"}) nodehelper::set(box(1, 1, top))->name(name);
    Node* a = top->getChildByName("a");
    Node* deep = nodehelper::set(box(1, 1, a))->name("b")->get();
    nodehelper::set(top);
    // The first child, a, holds a deeper b. A search that went down into each child before looking
    // at the next would find that one first.
    EXPECT_EQ(nodehelper::helper()->findChild("b", true), top->getChildByName("b"));
    EXPECT_EQ(nodehelper::set(a)->findChild("b", true), deep);

    std::vector<std::string> seen;
    nodehelper::enumerateChildren(top, [&](Node* node) {
        seen.push_back(node->getName());
        // False keeps the enumeration out of this node's children, so the b inside a isn't seen,
        // but the siblings still are.
        return node != a;
    });
    EXPECT_THAT(seen, ElementsAre("a", "b", "c"));

    nodehelper::set(top)->setChildFirstInOrderOfArrival(top->getChildByName("c"));
    EXPECT_THAT(namesOf(top->getChildren()), ElementsAre("c", "a", "b"));
}

TEST_F(BuildersTest, MovingIntoAnotherParentChangesNothingOnTheScreen) {
    Node* from = box(100, 100, scene);
    from->setPosition(50, 60);
    Node* to = box(100, 100, scene);
    to->setPosition(200, 300);
    to->setScale(2);
    Node* node = box(10, 10, from);
    const Vec2 place = node->convertToWorldSpaceAR({});
    nodehelper::set(node)->moveInside(to);
    // The point compared is the anchor in world coordinates, taken before and after the move.
    EXPECT_LT(node->convertToWorldSpaceAR({}).distance(place), 0.001f);
    // The new parent doubles everything, so half the scale keeps the size on the screen.
    EXPECT_EQ(node->getScale(), 0.5f);
}

TEST_F(BuildersTest, ListenersEndWhenTheNodeLeavesItsParent) {
    // Static, so that a repeated run of the test in the same process uses the same event number.
    static const int EVENT = EventDispatcher::registerEventName();
    int calls = 0;
    Node* node = box(1, 1, scene);
    // The two listeners add different amounts, so the sum shows which ran: 101 would mean that the
    // first is still there.
    nodehelper::set(node)->registerEventListener(
        EVENT, [&](Event*) { calls += 100; }, true);
    nodehelper::set(node)->registerEventListener(
        EVENT, [&](Event*) { ++calls; }, true);
    EventDispatcher::dispatchEvent(EVENT, nullptr);
    EXPECT_EQ(calls, 1) << "the second one took the place of the first";
    // The reference keeps the node from being destroyed, so it must be the leaving itself that
    // ends the listener.
    const AtomicRef<Node*> alive = node;
    node->removeFromParent();
    EventDispatcher::dispatchEvent(EVENT, nullptr);
    EXPECT_EQ(calls, 1);
}

TEST_F(BuildersTest, LabelSettingsServeTheNextLabelOnly) {
    labelhelper::color(ColorRgb::RED)->newlabel(16, "red");
    engine::Label* red = labelhelper::helper()->get();
    EXPECT_EQ(red->getColor(), ColorRgb::RED);
    labelhelper::helper()->color(ColorRgb::GREEN);  // the next one's
    EXPECT_EQ(red->getColor(), ColorRgb::RED);
    // The green waited for this label and is used up by it, so the one after is white again. A
    // null text gives an empty label.
    EXPECT_EQ(labelhelper::newlabel(16, nullptr)->get()->getColor(), ColorRgb::GREEN);
    EXPECT_EQ(labelhelper::helper()->get()->getString(), "");
    EXPECT_EQ(labelhelper::newlabel(16, "white")->get()->getColor(), ColorRgb::WHITE);
    EXPECT_EQ(labelhelper::helper()->settext(0.5f)->get()->getString(), "0.5");
}

TEST_F(BuildersTest, ALongWordShrinksItsLabelRatherThanBreak) {
    // The width is measured instead of written down, so the test doesn't depend on the measures of
    // the font.
    const auto widthOf = [](const char* text) {
        return labelhelper::newlabel(16, text)->get()->getContentSize().width;
    };
    const float word = widthOf("Weihnachtsmann");
    // The limit is half of the longest word. Lines break between words, which makes two, and the
    // whole label is then scaled by about 0.5 so that the long word fits.
    engine::Label* label = labelhelper::newlabel(16, "Schubs den Weihnachtsmann")->wrapWords(word / 2)->get();
    EXPECT_EQ(label->getLineCount(), 2);
    EXPECT_NEAR(nodehelper::width(label), word / 2, 0.01f);
    // The same label with a short text needs no shrinking, so the scale of the wrapping before
    // must not remain.
    EXPECT_EQ(labelhelper::helper()->settext("Schubs")->wrapWords(word)->get()->getScale(), 1);
}

TEST_F(BuildersTest, AFontDrawnForASizeComesFirst) {
    // Four by four pixels of four bytes each make the 64 bytes.
    engine::Files::get().writeBytes("fonts/bmfont/16/Drawn.png", engine::encodePng({4, 4, engine::Bytes(64, 255)}));
    engine::Files::get().writeText("fonts/bmfont/16/Drawn.fnt", "Drawn.png 20 16\n65 0 0 4 4 0 0 10\n");
    const auto fontOf = [](int size) { return labelhelper::font("Drawn")->newlabel(size, "A")->get()->getFontFile(); };
    EXPECT_EQ(fontOf(16), "fonts/bmfont/16/Drawn.fnt");
    // The font, like the colour, serves one label, so this one is back to the default.
    EXPECT_EQ(labelhelper::newlabel(16, "A")->get()->getFontFile(), "fonts/GameSans-Bold.ttf");

    // No drawn font exists for 17, so the helper looks for a scalable one of that name. That is
    // missing too, which costs an error, but the label still shows its text.
    run.allowError("fonts/Drawn.ttf");
    EXPECT_GT(labelhelper::font("Drawn")->newlabel(17, "A")->get()->getContentSize().width, 0) << "any font will do";
}

TEST_F(BuildersTest, ColoursAreMixedInWholeNumbers) {
    const auto mixed = [](colorhelper* color) { return std::vector{color->getr(), color->getg(), color->getb()}; };
    // The colour is 50, 100, 200. Each channel is held between 0 and 255: 50 - 80 gives 0, and 200
    // + 80 gives 255.
    EXPECT_THAT(mixed(colorhelper::from(0x3264C8)->deltargb(-80)), ElementsAre(0, 20, 120));
    EXPECT_THAT(mixed(colorhelper::from(0x3264C8)->deltargb(80)), ElementsAre(130, 180, 255));
    EXPECT_THAT(mixed(colorhelper::from(0x3264C8)->invertrgb()), ElementsAre(205, 155, 55));
    // The cached black is the other end of the mix. Half way to white is 127.5, which is cut to
    // 127.
    colorhelper::setblack()->cache();
    EXPECT_THAT(mixed(colorhelper::setwhite()->interpolate(0.5f)), ElementsAre(127, 127, 127));
    EXPECT_EQ(colorhelper::from(ColorRgb(1, 2, 3))->gethex(), 0x010203);
}

TEST_F(BuildersTest, RowsAreCentred) {
    // The 7 shows that results are appended and what the vector held before stays.
    std::vector<float> offsets{7};
    // Three items of 50 with gaps of 10 lie 60 apart, with the middle one at 0.
    positionhelper::getEvenDistributionAroundCenter(offsets, 50, 10, 3);
    EXPECT_THAT(offsets, ElementsAre(7, -60, 0, 60));
    offsets.clear();
    // The gap is a quarter of an item's width, so four items and three gaps take 4.75 widths.
    EXPECT_EQ(positionhelper::getEvenDistributionAroundCenterForTotalWidth(offsets, 105, 0.25f, 4), 20);
    EXPECT_THAT(offsets, ElementsAre(-37.5f, -12.5f, 12.5f, 37.5f));
    // The 2 is added to the width and height but doesn't move the corner: 4 - 1 + 2 = 5 and 8 - 2
    // + 2 = 8.
    EXPECT_EQ(positionhelper::getbounds({{1, 2}, {4, 8}}, 2), Rect(1, 2, 5, 8));
}
