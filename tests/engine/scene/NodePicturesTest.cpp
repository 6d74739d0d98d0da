/*
 * Draws small scenes and compares each with the picture of a given name, to pin down what numbers
 * show badly: the point about which a node turns and grows, and how colour and opacity pass to
 * children. The card with its dark strip makes a turn readable, and the crosses mark positions on
 * top of everything drawn at a lower depth.
 */
#include "engine/scene/DrawNode.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/scene/ProgressTimer.h"
#include "engine/scene/SpriteBatch.h"
#include "tests/Paint.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

using namespace engine;

namespace {

constexpr const char* FONT = "fonts/GameSans-Bold.ttf";

class NodePictures : public Stage {
protected:
    // A card of 60 x 40 units with a dark strip at its left edge.
    Texture* card = Texture::create(
        paint(120, 80, [](Vec2 at) { return at.x < 16 ? ColorRgbaF(0.3f, 0.3f, 0.3f, 1) : ColorRgbaF(1, 1, 1, 1); }));

    static void mark(Node* parent, const Vec2& at) {
        DrawNode* cross = DrawNode::create();
        cross->drawSegment(at - Vec2(4, 0), at + Vec2(4, 0), 0.75f, {0, 0, 0, 1});
        cross->drawSegment(at - Vec2(0, 4), at + Vec2(0, 4), 0.75f, {0, 0, 0, 1});
        parent->addChild(cross, 100);
    }
};

// Each kind turned by 30 degrees in a place of its own, with a cross at its position.
TEST_F(NodePictures, KindsTurnAboutTheirAnchors) {
    scene->addChild(ColorLayer::create({235, 235, 235, 255}));
    // A plain node has no size and draws nothing, so it gets both. Its anchor stays at (0, 0),
    // which makes it turn about its lower-left corner.
    const auto filled = [](Node* node) {
        node->setContentSize({60, 40});
        node->addChild(ColorLayer::create({90, 150, 220, 255}, 60, 40));
        return node;
    };
    SpriteBatch* batch = SpriteBatch::createWithTexture(card);
    for (int i = 0; i < 2; ++i) {
        Sprite* sprite = Sprite::createWithTexture(card);
        sprite->setPosition(0, float(i) * 45);
        batch->addChild(sprite);
    }
    DrawNode* shapes = DrawNode::create();
    shapes->drawSolidRect({0, 0}, {60, 40}, {0.9f, 0.5f, 0.3f, 1});
    ProgressTimer* progress = ProgressTimer::create(Sprite::createWithTexture(card));
    progress->setPercentage(70);
    Sprite* outside = Sprite::createWithTexture(card);
    // Half a width to the left of the card: the pivot lies 30 units outside its left edge, at half
    // its height.
    outside->setAnchorPoint({-0.5f, 0.5f});
    // The layer at the end has its position at its corner but turns about its middle, so its cross
    // marks no pivot: the middle lies 30 units right of it and 20 above.
    Node* const kinds[] = {filled(Node::create()),
                           Sprite::createWithTexture(card),
                           Label::create("Text", FONT, 24),
                           batch,
                           shapes,
                           progress,
                           outside,
                           ColorLayer::create({200, 90, 160, 255}, 60, 40)};
    Vec2 at(60, 60);
    for (Node* kind : kinds) {
        kind->setPosition(at);
        kind->setRotation(30);
        kind->setColor(dynamic_cast<Label*>(kind) ? ColorRgb(30, 30, 30) : kind->getColor());
        scene->addChild(kind);
        mark(scene, at);
        // Two columns at x = 60 and 200; after the second, the next row starts 110 units higher.
        at = at.x > 150 ? Vec2(60, at.y + 110) : at + Vec2(140, 0);
    }
    expectPicture(run.picture(), "anchors");
}

// A layer of half the size stays in the middle, whatever lies on it.
TEST_F(NodePictures, LayersGrowAboutTheirMiddle) {
    scene->addChild(ColorLayer::create({235, 235, 235, 255}));
    Layer* layer = ColorLayer::create({90, 150, 220, 255});
    // Cards on the corners stick out of the layer, but must not shift its pivot. At half size the
    // corner (320, 480) comes to (240, 360) before the turn.
    for (const Vec2 corner : {Vec2(0, 0), Vec2(320, 0), Vec2(0, 480), Vec2(320, 480)}) {
        Sprite* sprite = Sprite::createWithTexture(card);
        sprite->setPosition(corner);
        layer->addChild(sprite);
    }
    layer->setScale(0.5f);
    layer->setRotation(30);
    scene->addChild(layer);
    mark(scene, {160, 240});
    expectPicture(run.picture(), "layer");
}

// A card at half opacity and in yellow, with one card in front of it and one behind: with cascades off, on, and
// switched off again while shown.
TEST_F(NodePictures, ColoursCascade) {
    scene->addChild(ColorLayer::create({60, 90, 130, 255}));
    std::vector<Node*> parents;
    for (int i = 0; i < 3; ++i) {
        Sprite* parent = Sprite::createWithTexture(card);
        parent->setPosition(160, 400 - 150 * float(i));
        parent->setScale(1.5f);
        parent->setCascadeOpacityEnabled(i > 0);
        parent->setCascadeColorEnabled(i > 0);
        for (int z : {-1, 0}) {
            Sprite* child = Sprite::createWithTexture(card);
            child->setPosition(z < 0 ? Vec2(0, 10) : Vec2(60, 30));
            parent->addChild(child, z);
        }
        parent->setOpacity(128);
        parent->setColor({255, 220, 0});
        scene->addChild(parent);
        parents.push_back(parent);
    }
    // Shows the third card with its cascades on before they are switched off. Without this
    // picture, colours left over from the cascade could not be noticed. Afterwards it must look
    // like the first.
    run.picture();
    parents[2]->setCascadeOpacityEnabled(false);
    parents[2]->setCascadeColorEnabled(false);
    expectPicture(run.picture(), "cascade");
}

}  // namespace
