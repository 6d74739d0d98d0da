/*
 * Checks labels both by the pixels they draw and by the sizes, line counts and letters they
 * report. The fixture puts a label over a box of its content size, so that a picture shows where
 * text and size disagree. The other tests change the text, the font or the opacity and ask again,
 * partly without drawing a frame in between. Load errors that a test provokes are announced with
 * allowError before the step that causes them.
 */
#include "engine/scene/Label.h"

#include "engine/actions/LookActions.h"
#include "engine/files/Files.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Layer.h"
#include "tests/Paint.h"
#include "tests/Picture.h"
#include "tests/Stage.h"

using namespace engine;

namespace {

constexpr const char* FONT = "fonts/GameSans-Bold.ttf";

class Labels : public Stage {
protected:
    // With its content size as a box behind it.
    Label* show(Label* label, const Vec2& at) {
        // The size is read here once, so wrapping and font must be set before the call. A layer's
        // position is its lower-left corner, a label's is its middle: a label of 100 x 40 at (160,
        // 180) gets its box at (110, 160). The box is added first and so lies beneath the text.
        const Size size = label->getContentSize();
        ColorLayer* box = ColorLayer::create(ColorRgba(60, 120, 170, 255), size.width, size.height);
        box->setPosition(at - Vec2(size) / 2);
        scene->addChild(box);
        label->setPosition(at);
        scene->addChild(label);
        return label;
    }
};

TEST_F(Labels, TextsOfManyLanguagesLieInTheirBoxes) {
    struct Sample {
        const char* text;
        const char* font;
        Vec2 at;
    };
    constexpr Sample SAMPLES[] = {
        {"Drop the blocks and fill every cell of the board", FONT, {80, 400}},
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
    // Letters 0 to 5 are "Typed ", so hiding starts at the s of "so". The space at 8 has no
    // sprite, hence the check. The box keeps the size of the whole text.
    for (int i = 6; i < typed->getStringLength(); ++i)
        if (Sprite* letter = typed->getLetter(i)) letter->setOpacity(0);
    show(Label::create("Small print, 11 units", FONT, 11), {160, 130});
    Label* outlined = show(Label::create("Outlined", FONT, 20), {160, 90});
    outlined->enableOutline(ColorRgba(0, 0, 0, 255), 1);

    run.frame();
    expectPicture(run.picture(), "labels");
}

TEST_F(Labels, WordsFadeAsOneWithTheirShadowAndOutline) {
    scene->addChild(ColorLayer::create(ColorRgba(60, 120, 170, 255)));
    Label* word = Label::create("Nice!", FONT, 30);
    word->setPosition(160, 240);
    word->enableShadow();
    word->enableOutline(ColorRgba(59, 27, 69, 255), 1.5f);
    scene->addChild(word);
    const auto at = [&](int opacity) {
        word->setOpacity(opacity);
        return run.picture();
    };
    const Image gone = at(0), whole = at(255), half = at(128);
    std::size_t wrong = 0;
    // Half opacity must give the mean of both extremes. Were outline and face blended one after
    // the other, the blue under a letter would go from 170 to about 119 and then to 187, while the
    // mean of 170 and 255 is 212: 25 off, where 12 are allowed.
    for (std::size_t i = 0; i < half.pixels.size(); ++i)
        wrong += std::abs(half.pixels[i] - (gone.pixels[i] + whole.pixels[i]) / 2) > 12;
    EXPECT_LT(wrong, 100u);
}

// Boxes are built from it and buttons are hit by it, within the same frame.
TEST_F(Labels, TheSizeFollowsEveryChangeAtOnce) {
    Label* label = Label::create("Level", FONT, 20);
    // No frame runs in this test, so a size put off until drawing would still be the old one here.
    const Size first = label->getContentSize();
    label->setString("Level 100");
    const Size longer = label->getContentSize();
    EXPECT_GT(longer.width, first.width + 20);
    EXPECT_EQ(longer.height, first.height);
    label->setFontSize(40);
    EXPECT_NEAR(label->getContentSize().width, 2 * longer.width, 0.1f);
    label->setMaxLineWidth(120);
    EXPECT_EQ(label->getLineCount(), 2);
    // Two lines at twice the font size make 2 x 2 = 4 times the first height.
    EXPECT_NEAR(label->getContentSize().height, 4 * first.height, 0.1f);
    label->setFontFile("fonts/junegullrg.otf");
    EXPECT_NE(label->getContentSize().height, 4 * first.height);
    // A fixed size replaces the measured one; the zeros below give it back to the text, which is
    // empty by then.
    label->setDimensions(200, 300);
    EXPECT_EQ(label->getContentSize(), Size(200, 300));
    label->setString("");
    label->setDimensions(0, 0);
    EXPECT_EQ(label->getContentSize(), Size());
}

TEST_F(Labels, LettersAreNodesOfTheirOwn) {
    Label* label = Label::create("fi né", FONT, 20);
    label->setColor(ColorRgb::RED);
    scene->addChild(label);
    // Counts letters, not bytes, and does not join f and i into one sign. The space counts too but
    // has no sprite.
    EXPECT_EQ(label->getStringLength(), 5);
    for (auto [index, visible] : std::initializer_list<std::pair<int, bool>>{
             {-1, false}, {0, true}, {1, true}, {2, false}, {3, true}, {4, true}, {5, false}})
        EXPECT_EQ(label->getLetter(index) != nullptr, visible) << index;

    // Held by a RefPtr, since setString("go") drops the old letters from the label while this one
    // is still needed below.
    const RefPtr<Sprite> first = label->getLetter(0);
    Sprite* last = label->getLetter(4);
    EXPECT_EQ(first->getColor(), ColorRgb::RED);
    EXPECT_LT(first->getPositionX(), label->getLetter(1)->getPositionX());
    EXPECT_NEAR(last->getBoundingBox().getMaxX(), label->getContentSize().width, 0.01f);

    // The label's opacity does not show in that of its letters, so a letter can fade by itself.
    label->setOpacity(0);
    EXPECT_EQ(first->getDisplayedOpacity(), 255);
    first->runAction(FadeOut::create(0.1f));
    run.frames(10);
    EXPECT_EQ(first->getDisplayedOpacity(), 0);
    label->setString("fi né");
    EXPECT_EQ(label->getLetter(0), first) << "the same text keeps its letters";
    label->setString("go");
    EXPECT_NE(label->getLetter(0), first);
    EXPECT_EQ(label->getChildrenCount(), 2u);
    scene->addChild(first);  // without its label
    run.picture();
}

TEST_F(Labels, DrawnLettersHaveTheSizeOfTheirFile) {
    // Two letters of 16 x 32 pixels: a full box and a hollow one.
    TextureCache::get().add(paint(32, 32,
                                  [](Vec2 at) {
                                      const bool hollow = at.x > 20 && at.x < 28 && at.y > 4 && at.y < 28;
                                      return hollow ? ColorRgbaF() : ColorRgbaF(1, 1, 1, 1);
                                  }),
                            "fonts/boxes.png");
    Files::get().writeText("fonts/boxes.fnt",
                           "boxes.png 40 36\n49 0 0 16 32 2 4 20\n48 16 0 16 32 2 4 20\n50 16 0 17 32 0 0 20\n");
    Label* label = Label::createWithBitmapFont("fonts/boxes.fnt", "10 1");
    // Two pixels make a unit. The three letters advance by 20 pixels each and the space, which the
    // file lacks, adds 10: 70 pixels are 35 units. The line height of 40 pixels gives 20.
    EXPECT_EQ(label->getContentSize(), Size(35, 20));
    label->setPosition(160, 240);
    scene->addChild(label);

    const Image picture = run.picture();
    const auto isLit = [&](float x, float y) {  // units from the label's lower left
        // Rows run down from the top of the 480 units, so y is turned round. The point (5, 10)
        // lands in column 295 and row 480.
        const int column = int((160 - 17.5f + x) * 2), row = int((240 + 10 - y) * 2);
        return picture.pixels[std::size_t(4 * (row * picture.width + column))] > 128;
    };
    EXPECT_TRUE(isLit(5, 10));
    EXPECT_TRUE(isLit(5, 3) && isLit(5, 17)) << "it stands on the base line";
    EXPECT_FALSE(isLit(5, 1) || isLit(5, 19));
    EXPECT_FALSE(isLit(15, 10)) << "hollow";
    EXPECT_TRUE(isLit(12, 10) && isLit(30, 10));

    run.allowError("boxes.png");
    label->setString("2");  // lies outside of the picture
    run.picture();
}

TEST_F(Labels, LettersThatAFaceLacksAreBorrowed) {
    constexpr std::pair<const char*, const char*> WORDS[] = {{"Играть", "fonts/Comfortaa-Bold.ttf"},
                                                             {"खेलें", "fonts/NotoSansDevanagari-Thin.ttf"},
                                                             {"เล่น", "fonts/Kanit-Thin.ttf"},
                                                             {"开始게임", "fonts/NotoSansSC-Thin.ttf"}};
    const auto widthOf = [](const std::string& text, const char* font) {
        return Label::create(text, font, 40)->getContentSize().width;
    };
    for (const auto& [word, face] : WORDS)
        EXPECT_NEAR(widthOf(std::string("Go") + word, FONT), widthOf("Go", FONT) + widthOf(word, face), 1.5) << word;

    Font* latin = Font::get(FONT);
    Font* cyrillic = Font::get("fonts/Comfortaa-Bold.ttf");
    // The ids come from two fonts, but both must lead to the same place: a borrowed letter shares
    // the drawing of its lender.
    EXPECT_EQ(latin->draw(latin->shape(U"Ж")[0].id, 20).place, cyrillic->draw(cyrillic->shape(U"Ж")[0].id, 20).place);
}

TEST_F(Labels, MissingFontsHaveAStandIn) {
    run.allowError("fonts/none.ttf");
    Label* label = Label::create("Play", "fonts/none.ttf", 20);
    EXPECT_EQ(label->getContentSize(), Label::create("Play", FONT, 20)->getContentSize());
    run.allowError("labels.png is no font");
    EXPECT_EQ(Label::create("Play", "pictures/labels.png", 20)->getContentSize(), label->getContentSize());
    EXPECT_EQ(run.errors().size(), 0u);
}

class LabelsWithoutAssets : public Stage {
protected:
    LabelsWithoutAssets() : Stage({.assets = {"/nowhere"}}) {}
};

TEST_F(LabelsWithoutAssets, TextsKeepTheirPlace) {
    run.allowError("fonts/");
    Label* label = Label::create("Two words", "fonts/none.ttf", 20);
    // With no font file to be found, nine characters still take 12 units each, the space included.
    EXPECT_EQ(label->getContentSize(), Size(108, 25));
    label->setPosition(160, 240);
    scene->addChild(label);
    run.picture();
}

}  // namespace
