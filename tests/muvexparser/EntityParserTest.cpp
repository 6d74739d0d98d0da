// Reading and writing entity files: what level files, settings and texts rely on.

#include "engine/files/Files.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"
#include "tests/ErrorLines.h"
#include "tests/Stage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <tuple>

using namespace muvex::parser;
using Type = ParsableEntityPropertyMappingType;

namespace {

// One name for each kind. The empty name is mapped as well, which is why "- 5" reads as a
// property; a name that isn't here, such as "unknown", has no kind.
const ParsableEntityPropertyMapping::Types everyKind = {
    {"empty", Type::EMPTY},       {"int", Type::INTEGER}, {"num", Type::NUMBER},         {"str", Type::STRING},
    {"point", Type::POINT},       {"bool", Type::BOOL},   {"ints", Type::INTEGER_ARRAY}, {"points", Type::POINT_ARRAY},
    {"strs", Type::STRING_ARRAY}, {"line", Type::LINE},   {"", Type::INTEGER},
};

muvex::AtomicRef<ParsableEntityParser*> newParser() {
    // adopt() takes over the reference that new gave, so the parser goes away with the last
    // AtomicRef.
    auto parser = muvex::AtomicRef<ParsableEntityParser*>::adopt(new ParsableEntityParser);
    parser->setPropertyMapping(everyKind);
    return parser;
}

// What was read, written out again: "name: -property value; ..." for each entity.
std::string read(const std::string& text, EntityStartType type = EntityStartType::NAME) {
    // Brackets enclose an entity and '=' comes before a value: "a -empty -int 7" gives "[a -empty
    // -int=7]".
    auto parser = newParser();
    parser->parseText(text, type);
    std::string result;
    for (const auto& entity : parser->getEntities()) {
        result += "[" + entity->name;
        for (const auto& property : entity->properties) {
            std::string value;
            property->writeValue(value);
            // Arrays are written with a line break after their count. As a colon it keeps the
            // result on one line, so three ints give "3:1 2 3 ".
            for (char& c : value) c = c == '\n' ? ':' : c;
            // A property without a value shows only its name, so an EMPTY one looks the same as a
            // string that found no text.
            result += " -" + property->name + (value.empty() ? "" : "=" + value);
        }
        result += "]";
    }
    return result;
}

struct Case {
    const char* text;
    const char* expected;
};

}  // namespace

// In NAME mode a bare word that no property takes as its value starts a new entity. That is why
// "12abc" leaves an entity "abc" after the int 12, and why the 5 after an unknown property becomes
// an entity, while the property itself is dropped.
TEST(EntityParser, ReadsEveryKindOfProperty) {
    // Array counts are in elements, so two points take four numbers. Strings are taken as they
    // come, even with a dash in front, and a negative count gives an empty array. Only "true" in
    // small letters is true, and a number too small to hold becomes 0 without stopping the
    // reading.
    const Case cases[] = {
        {"", ""},
        {" \t\r\n\v\f", ""},
        {"a b", "[a][b]"},
        {"-first -int 1", "[-first -int=1]"},  // the first word always names an entity
        {"a -empty -int 7", "[a -empty -int=7]"},
        {"a - 5", "[a -=5]"},  // a property without a name
        {"a -int -2147483648 -int +5", "[a -int=-2147483648 -int=5]"},
        {"a -int 12abc", "[a -int=12][abc]"},
        {"a -num .5 -num -2. -num 1e3 -num +1.25E-1", "[a -num=0.5 -num=-2 -num=1000 -num=0.125]"},
        {"a -num 1e-60 b", "[a -num=0][b]"},
        {"a -str -dash b", "[a -str=-dash][b]"},
        {"a -point 1.9 -1.9", "[a -point=1 -1]"},  // written without fractions
        {"a -bool true -bool True -bool 1", "[a -bool=true -bool=false -bool=false]"},
        {"a -ints 3 1 2\n3 b", "[a -ints=3:1 2 3 ][b]"},
        {"a -ints 0 -ints -4 b", "[a -ints=0: -ints=0:][b]"},
        {"a -points 2 1 2 3 4", "[a -points=2:1 2 3 4 ]"},
        {"a -strs 2 -a b", "[a -strs=2:-a b ]"},
        {"a -unknown 5", "[a][5]"},
        {"a -unknown -int 5", "[a -int=5]"},
    };
    for (const Case& c : cases) EXPECT_EQ(read(c.text), c.expected) << c.text;
}

// A line value runs to the line break, so it can hold several words. Runs of blanks shrink to one,
// and blanks or a carriage return at the end are cut off, so both styles of line ending give the
// same text.
TEST(EntityParser, ALineEndsWhereItsLineEnds) {
    const Case cases[] = {
        {"a -line   Hello   world\nb", "[a -line=Hello world][b]"},
        {"a -line Hello world", "[a -line=Hello world]"},
        {"a -line Hello\r\n-int 1\r\n", "[a -line=Hello -int=1]"},
        {"a -line Hello \t\r\n-int 1", "[a -line=Hello -int=1]"},
        {"a -line\nnext line\n-int 1", "[a -line=next line -int=1]"},  // an empty text takes the next one
    };
    for (const Case& c : cases) EXPECT_EQ(read(c.text), c.expected) << c.text;
}

// Here a bare word is not enough to start an entity. In the first case "stray" and "x" are
// dropped, but "c" becomes an entity because "x" ended its line. Properties after a dropped word
// still go to the current entity, as -int 1 goes to "a".
TEST(EntityParser, LineEndModeNamesEntitiesAfterAnEndedLine) {
    const Case cases[] = {
        {"a\nstray -int 1 x\nc -int 2", "[a -int=1][c -int=2]"},
        {"a -int 1 stray -int 2", "[a -int=1 -int=2]"},
        {"a -int\nb -int 3", "[a][b -int=3]"},  // a property name that ends its line is lost
        {"a x \n-int 4", "[a -int=4]"},         // a blank before the line end
        {"a x", "[a]"},
    };
    for (const Case& c : cases) EXPECT_EQ(read(c.text, EntityStartType::LINE_END), c.expected) << c.text;
}

// A value that can't be read ends the whole reading: "b" appears in none of these results. The
// property stays, with 0 or the nearest int limit, and a point keeps the x that it already has
// when the text runs out. Arrays keep the elements read so far and write that number as their
// count, not the one in the text.
TEST(EntityParser, KeepsWhatCameBeforeAValueThatItCannotRead) {
    const Case cases[] = {
        {"a -int 1 -int x b -int 2", "[a -int=1 -int=0]"},
        {"a -int 99999999999 b", "[a -int=2147483647]"},
        {"a -int -99999999999 b", "[a -int=-2147483648]"},
        {"a -num 1.5f b", "[a -num=0]"},
        {"a -num 1e99 b", "[a -num=0]"},
        {"a -num nan b", "[a -num=0]"},
        {"a -point 10,20 b", "[a -point=0 0]"},
        {"a -point 10", "[a -point=10 0]"},
        {"a -ints 3 1 2 x 4 b", "[a -ints=2:1 2 ]"},
        {"a -ints 2000000000 1 2", "[a -ints=2:1 2 ]"},  // a count is no promise
        {"a -strs 4000000 x", "[a -strs=1:x ]"},
        {"a -str", "[a -str]"},
        {"a -line", "[a -line]"},
        {"a -int", "[a -int=0]"},
    };
    for (const Case& c : cases) EXPECT_EQ(read(c.text), c.expected) << c.text;
}

TEST(EntityParser, FindsEntitiesAndPropertiesByName) {
    auto parser = newParser();
    parser->parseText("ball -int 1 -int 2 wall ball -int 3");
    parser->parseText("ball -int 4");  // joins the others

    // With several entities or properties of one name the first wins, so this is 1 and not 2.
    // Names are compared with their case.
    EXPECT_EQ(parser->getFirst("ball")->getInt("int"), 1);
    EXPECT_EQ(parser->getFirst("Ball"), nullptr);
    std::vector<ParsableEntity*> balls;
    parser->getAll("ball", balls);
    // Must stop the test when it fails, since balls[2] is read next.
    ASSERT_EQ(balls.size(), 3u);
    EXPECT_EQ(balls[2]->getInt("int"), 4);

    // Another kind, or nothing there: an empty value and no crash.
    EXPECT_EQ(balls[0]->getString("int"), "");
    EXPECT_TRUE(balls[0]->getPoints("missing").empty());
}

// Compares texts and not values, because writing loses detail: 10.7 becomes 10, and 1234567 keeps
// six digits as 1.23457e+06. Once written, the text has to survive another round unchanged.
TEST(EntityParser, ReadsBackWhatItWrote) {
    auto parser = newParser();
    auto* ball = ParsableEntity::create("ball");
    ball->addPoint("point", {10.7f, 20});
    ball->addInt("int", 5);
    ball->addNumber("num", 1234567);
    ball->addBool("bool", true);
    ball->addString("line", "Hello world");
    ball->addPoints("points", {{1, 2}, {3, 4}});
    ball->addProperty(muvex::autoreleased(new ParsableEntityProperty("empty")));
    parser->addEntity(ball);

    const std::string text = parser->toText();
    EXPECT_EQ(text,
              "ball\n-point 10 20\n-int 5\n-num 1.23457e+06\n-bool true\n-line Hello world\n"
              "-points 2\n1 2 3 4 \n-empty \n");
    auto again = newParser();
    again->parseText(text);
    EXPECT_EQ(again->toText(), text);
}

using EntityFiles = Stage;

TEST_F(EntityFiles, AnOutputReachesTheDiskWhenItIsReplacedOrItsContextEnds) {
    auto context = engine::RefPtr<ParsableEntityContext>::adopt(new ParsableEntityContext);
    const ErrorLines errors;
    for (const char* name : {"first", "second"}) {
        // Opening the second output closes the first, which puts its text on the disk and reports
        // one error.
        ASSERT_TRUE(context->initOut(name));
        context->write(name);
    }
    EXPECT_EQ(errors.count(), 1u);  // the first was still open
    EXPECT_EQ(engine::Files::get().readText("first"), "first");
    EXPECT_FALSE(engine::Files::get().exists("second"));
    // Drops the only reference. The context ends here, and only now does the second file appear.
    context.reset();
    EXPECT_EQ(engine::Files::get().readText("second"), "second");
}

TEST(EntityParser, DefaultMappingKnowsTheNamesOfLevelFiles) {
    auto* mapping = DefaultParsableEntityPropertyMapping::getInstance();
    EXPECT_EQ(mapping->getType("pos"), Type::POINT);
    EXPECT_EQ(mapping->getType("Pos"), Type::UNKNOWN);
    // Unlike in everyKind, the empty name has no kind in the default mapping.
    EXPECT_EQ(mapping->getType(""), Type::UNKNOWN);
    EXPECT_TRUE(mapping->getScaleToView("chain"));
    EXPECT_FALSE(mapping->getScaleToView("points"));
}
