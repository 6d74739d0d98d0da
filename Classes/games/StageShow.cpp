/*
 * Builds one scene in code and runs it: a gradient, a sky node with stars, a title and a button.
 * Every star hangs on an arm of its own under the sky node, so turning the arm carries the star
 * round in a circle. A touch on the button calls the same addStar that filled the sky at the
 * start.
 */
#include "games/StageShow.h"

#include "engine/actions/GroupActions.h"
#include "engine/actions/LookActions.h"
#include "engine/actions/MoveActions.h"
#include "engine/app/Director.h"
#include "engine/audio/AudioPlayer.h"
#include "engine/base/Random.h"
#include "engine/scene/Label.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"

using namespace engine;

namespace games {

namespace {

constexpr int STARS = 12;
constexpr const char* FONT = "fonts/GameSans-Bold.ttf";

// An arm that turns about the middle, with a star at its end that turns the other way.
void addStar(Node* sky) {
    Node* arm = Node::create();
    arm->setRotation(uniformFloat(0, 360));
    // One turn takes 4 to 9 seconds, drawn anew for each arm, so the stars drift apart instead of
    // circling as a block.
    arm->runAction(RepeatForever::create(RotateBy::create(uniformFloat(4, 9), 360)));
    sky->addChild(arm);

    Sprite* star = Sprite::create("star.png");
    // The place is relative to the arm, so y is the radius of the circle.
    star->setPosition(0, uniformFloat(60, 145));
    star->setScale(uniformFloat(0.5f, 1.2f));
    star->setColor(ColorRgb(255, uniformInt(190, 240), uniformInt(90, 200)));
    // The star inherits the arm's turning. With an arm of 6 seconds that is 60 degrees a second
    // against its own -120, so on screen it turns by -60.
    star->runAction(RepeatForever::create(RotateBy::create(3, -360)));
    arm->addChild(star);
    star->setOpacity(0);
    star->runAction(FadeIn::create(0.5f));
}

void addButton(Node* scene, Node* sky) {
    Sprite* button = Sprite::create("button.png");
    button->setPosition(160, 70);
    button->setColor(ColorRgb(255, 214, 120));
    Label* text = Label::create("One more", FONT, 18);
    text->setColor(ColorRgb(70, 80, 110));
    text->setPosition(60, 26);
    button->addChild(text);
    scene->addChild(button);

    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [button, sky](Touch* touch, Event*) {
        // The button is a direct child of the scene, which lies at the origin, so its box and the
        // touch share coordinates. Returning false leaves the touch to other listeners.
        if (!button->getBoundingBox().containsPoint(touch->getLocation())) return false;
        AudioPlayer::get().play("audio/touch.wav");
        // Set at once and not animated, so a quick second tap starts from 0.9 again instead of
        // shrinking the button further.
        button->setScale(0.9f);
        button->runAction(ScaleTo::create(0.2f, 1));
        addStar(sky);
        return true;
    };
    Director::get().getInput().add(listener, button);
}

}  // namespace

bool StageShow::didFinishLaunching() {
    auto& director = Director::get();
    director.setView(View::create("Stage"));
    // The fixed positions below count on these 320 by 480 points; x 160 is the middle.
    director.getView()->setDesignResolution(320, 480);
    director.setContentScaleFactor(2);

    Scene* scene = Scene::create();
    scene->addChild(GradientLayer::create(ColorRgba(66, 84, 140, 255), ColorRgba(214, 130, 140, 255)));
    Node* sky = Node::create();
    sky->setPosition(160, 270);
    scene->addChild(sky);
    for (int i = 0; i < STARS; ++i) addStar(sky);
    Label* title = Label::create("The stage is set", FONT, 26);
    title->enableShadow();
    title->setPosition(160, 440);
    scene->addChild(title);
    addButton(scene, sky);
    director.runWithScene(scene);
    return true;
}

}  // namespace games
