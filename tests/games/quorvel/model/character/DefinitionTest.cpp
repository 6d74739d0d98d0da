/*
 * Tests how a character is read from a property list, dressed by its rules, and saved again. The
 * fixture writes one sample file under the name that create looks up, and the tests load it from
 * there. resetActiveEntries then draws a fresh selection by chance, and getActiveEntries gives the
 * result in order. The sample is deliberately untidy, so reading must skip entries and rules of
 * the wrong kind and cope with names that have no entry.
 */
#include "engine/files/Files.h"
#include "muvex/model/core/vars/Generator.h"
#include "quorvel/model/character/Definition.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>

namespace quorvel::character {
namespace {

using testing::AnyOf;
using testing::ElementsAre;
using testing::IsEmpty;

// A bird with one of two hats, a scarf that nobody wears, and parts that are broken.
constexpr const char* BIRD = R"(<plist><dict>
<key>rules</key><array>
  <dict><key>values</key><array><string>hat</string><string>cap</string><string>gone</string></array></dict>
  <dict><key>type</key><string>None</string><key>values</key><array><string>scarf</string></array></dict>
  <dict><key>values</key><array><string>gone</string></array></dict>
  <string>no rule</string>
</array>
<key>entries</key><array>
  <dict><key>path</key><string>eye</string>
    <key>positionType</key><string>eye</string><key>isDynamic</key><integer>1</integer><key>isAttachedToBlock</key><true/>
    <key>scale</key><real>0.5</real><key>rot</key><string>90</string><key>rgbDelta</key><string>-20</string>
    <key>pos</key><dict><key>x</key><real>2</real><key>y</key><integer>-3</integer></dict>
    <key>animations</key><array>
      <dict><key>name</key><string>rest</string></dict>
      <dict><key>name</key><string>snore</string><key>type</key><string>sleep</string></dict>
      <dict><key>name</key><string>snap</string><key>type</key><string>Sleep</string><key>runOnlyOnce</key><integer>1</integer></dict>
    </array></dict>
  <dict><key>path</key><string>hat</string></dict>
  <integer>7</integer>
  <dict><key>path</key><string>cap</string><key>positionType</key><string>Hair</string></dict>
  <dict><key>path</key><string>scarf</string></dict>
  <dict><key>path</key><string>scarf</string></dict>
  <dict><key>path</key><string>beak</string></dict>
</array></dict></plist>)";

class Character : public Stage {
protected:
    Character() { engine::Files::get().writeText("characters/test.txt", BIRD); }

    // Paths are listed with repeats and in the definition's order, since the tests check both.
    static std::vector<std::string> active(const Definition* definition) {
        std::vector<std::string> paths;
        for (const auto& entry : definition->getActiveEntries()) paths.push_back(entry->path);
        return paths;
    }
};

TEST_F(Character, WearsOneOfItsHatsAndChangesIt) {
    Definition* bird = Definition::create("test");
    std::set<std::string> hats;
    for (int i = 0; i < 30; ++i) {
        bird->resetActiveEntries();
        // What the rule picks comes first, followed by the entries that no rule names, in file
        // order. "gone" has no entry and is never worn, and a rule of type None keeps both scarves
        // off. The assertion also guards the index in the next line.
        ASSERT_THAT(active(bird), ElementsAre(AnyOf("hat", "cap"), "eye", "beak"));
        hats.insert(active(bird)[0]);
    }
    // If both hats are equally likely, 30 draws miss one of them about once in 500 million runs.
    // The set sorts by name, so cap stands first.
    EXPECT_THAT(hats, ElementsAre("cap", "hat"));

    // The same chance gives the same looks.
    std::string looks[2];
    for (std::string& line : looks) {
        // Each round needs a new generator with the same seed. A shared one would carry on where
        // the first round stopped and give other hats.
        Definition::setNextRandomGenerator(muvex::random::Generator::create(5));
        for (int i = 0; i < 8; ++i) {
            bird->resetActiveEntries();
            line += active(bird)[0];
        }
    }
    EXPECT_EQ(looks[0], looks[1]);
}

TEST_F(Character, ReadsItsParts) {
    Definition* bird = Definition::create("test");
    const DefinitionEntry* eye = bird->getEntry("eye");
    EXPECT_EQ(eye->positionType, PositionType::Eye);
    EXPECT_TRUE(eye->isDynamic);
    // The file has a true element here and the integer 1 for isDynamic, and just the integer
    // counts as set. For numbers the reader is more lenient: rot and rgbDelta are written as
    // strings.
    EXPECT_FALSE(eye->isAttachedToBlock);  // only numbers are flags
    EXPECT_EQ(eye->pos, engine::Vec2(2, -3));
    EXPECT_EQ(eye->scale, 0.5f);
    EXPECT_EQ(eye->rot, 90);
    EXPECT_EQ(eye->rgbDelta, -20);
    // An animation without a type is a normal one. Two are meant for sleep, and the first in the
    // file is returned.
    EXPECT_EQ(eye->findAnimation(AnimationType::Normal)->name, "rest");
    EXPECT_EQ(eye->findAnimation(AnimationType::Sleep)->name, "snore");
    EXPECT_EQ(eye->findAnimation(AnimationType::Squawk), nullptr);
    // "Hair" gives no position, and the entry is still kept.
    EXPECT_EQ(bird->getEntry("cap")->positionType, PositionType::None);
    EXPECT_EQ(bird->getEntry("gone"), nullptr);
}

TEST_F(Character, IsSavedAsPictures) {
    ASSERT_TRUE(Definition::create("test")->save("copy"));
    Definition* copy = Definition::create("copy");
    // The copy lists its six entries in file order, both hats and both scarves included, because
    // no selection has been drawn. The stray integer among the entries is gone.
    EXPECT_THAT(active(copy), ElementsAre("eye", "hat", "cap", "scarf", "scarf", "beak"));
    EXPECT_EQ(copy->getEntry("eye")->pos, engine::Vec2(2, -3));
    EXPECT_EQ(copy->getEntry("eye")->rgbDelta, -20);
    // Place and colour shift survive saving, animations don't.
    EXPECT_THAT(copy->getEntry("eye")->animations, IsEmpty());
}

TEST_F(Character, HasNoPartsWithoutAFile) {
    // The missing file is reported as an error, which would otherwise count against the test. The
    // caller still gets a definition, with its name and no entries, rather than null.
    run.allowError("characters/nobody.txt");
    Definition* nobody = Definition::create("nobody");
    EXPECT_EQ(nobody->getName(), "nobody");
    EXPECT_THAT(active(nobody), IsEmpty());
}

}  // namespace
}  // namespace quorvel::character
