#include "engine/scene/Label.h"
#include "engine/scene/DrawNode.h"
#include "engine/scene/Layer.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

using namespace engine;

namespace {

class Labels : public Stage {
protected:
    // With its content size as a box behind it.
    Label* show(Label* label, const Vec2& at) {
        const Size size = label->getContentSize();
        ColorLayer* box = ColorLayer::create(ColorRgba(60, 120, 170, 255), size.width, size.height);
        box->setPosition(at - Vec2(size) / 2);
        scene->addChild(box);
        label->setPosition(at);
        scene->addChild(label);
        return label;
    }
};

}  // namespace

TEST_F(Labels, TextsOfManyLanguagesLieInTheirBoxes) {
    struct Sample {
        const char* text;
        const char* font;
        Vec2 at;
    };
    constexpr Sample SAMPLES[] = {
        {"Drop the blocks and fill every cell of the board", "fonts/GameSans-Bold.ttf", {80, 400}},
        {"把方块拖到木板上，填满每一个格子。", "fonts/chinese.otf", {240, 400}},
        {"ब्लॉक को बोर्ड पर गिराएँ और हर खाना भरें।", "fonts/hindi.ttf", {80, 280}},
        {"วางบล็อกลงบนกระดานแล้วเติมทุกช่องให้เต็ม", "fonts/thai.ttf", {240, 280}},
    };
    scene->addChild(ColorLayer::create(ColorRgba(200, 220, 235, 255)));
    for (const Sample& sample : SAMPLES) {
        Label* label = Label::create(sample.text, sample.font, 16);
        label->setMaxLineWidth(100);
        label->enableShadow();
        show(label, sample.at);
    }
    Label* typed = show(Label::create("Typed so far", "fonts/junegullrg.otf", 24), {160, 180});
    typed->enableShadow();
    for (int i = 6; i < typed->getStringLength(); ++i)
        if (Sprite* letter = typed->getLetter(i)) letter->setOpacity(0);
    show(Label::create("Small print, 11 units", "fonts/Exo2-Light.ttf", 11), {160, 130});
    Label* outlined = show(Label::create("Outlined", "fonts/Exo2-Light.ttf", 20), {160, 90});
    outlined->enableOutline(ColorRgba(0, 0, 0, 255), 1);

    run.frame();
    expectPicture(run.picture(), "labels");
}
