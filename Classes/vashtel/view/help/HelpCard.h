#pragma once

#include "engine/base/Ref.h"
#include "vashtel/view/Dress.h"

namespace vashtel {

// One page of help: a title and a hint on the left, and on the right a planet on which it is acted out.
class HelpCard : public engine::Ref {
public:
    void drawOnCard(Node* card);  // what it has drawn belongs to the card, and runs without this object

protected:
    static constexpr float RADIUS = 60;
    static constexpr float INNER_RADIUS = 20;  // of the planet's core

    virtual void drawCircle();
    virtual void draw() = 0;

    void drawPlanet(float radius, const engine::ColorRgb& color);
    void addTitle(const char* title, const char* text);
    Node* drawArrows();  // gives a node that tints them all
    Node* addFinger();
    static std::function<void()> setFinger(Node* finger, bool down);
    Node* addShade();                       // over the core
    static engine::ColorRgb tintOnField();  // for small things, so that they stand out on any planet
    Node* addShip(const char* picture, float width);
    void addOrbitingShip(const char* picture, float radius, float seconds);
    static void spin(Node* node, float seconds);  // once round in that time, for ever

    Node* card_ = nullptr;
    Node* drawing_ = nullptr;  // on the card; its origin is the planet's middle
};

}  // namespace vashtel
