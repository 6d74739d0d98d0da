/*
 * Checks how text becomes data and comes back: translations, level dictionaries, files in the
 * writable folder and commands typed into the debug console. The fixture writes two small language
 * files before each test. stringhelper and dicthelper keep what was loaded or set last, so the
 * order of load(), set() and the reading calls matters. In the console test, keys go through the
 * run to the console, which sends an event with the words of the command to a listener.
 */
#include "engine/base/Dictionary.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "muvex/model/events/EventDispatcher.h"
#include "muvex/utils/DebugCommandIterator.h"
#include "muvex/utils/DebugConsole.h"
#include "muvex/utils/DictUtils.h"
#include "muvex/utils/FileUtils.h"
#include "muvex/utils/StringUtils.h"
#include "muvex/utils/stringhelper.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

using namespace muvex;
using testing::ElementsAre;

namespace {

class TextsTest : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        auto& files = engine::Files::get();
        // The English file is untidy on purpose, with repeated and trailing spaces and two kinds
        // of line ends; the expected texts have single spaces and no carriage return. The French
        // one has just a single entry, so the rest has to come from the fallback.
        files.writeText("lang/en",
                        "menu\n-play Play\n-more   Many   more games \nlevel\n-play Go!\r\n-won You won\r\n");
        files.writeText("lang/fr", "menu\n-play Jouer\n");
    }
};

}  // namespace

TEST_F(TextsTest, PlayersReadTheirLanguageAndElseTheFallback) {
    stringhelper::load({"en", "fr"}, "en", "fr");
    EXPECT_EQ(stringhelper::get("menu", "play"), "Jouer");
    EXPECT_EQ(stringhelper::get("more"), "Many more games");
    EXPECT_EQ(stringhelper::get("level", "won"), "You won");
    // A key that neither language has gives an empty text.
    EXPECT_EQ(stringhelper::get("level", "lost"), "");
    // The last argument says whether the fallback language counts: "more" exists in English but
    // not in French.
    EXPECT_TRUE(stringhelper::contains("menu", "more", true));
    EXPECT_FALSE(stringhelper::contains("menu", "more", false));
    EXPECT_FALSE(stringhelper::contains("nowhere", "more", false));

    const struct {
        std::vector<std::string> languages;
        const char *fallback, *wanted, *chosen;
    } CASES[] = {{{"fr"}, "fr", "", "fr"},          // the device speaks something else
                 {{"en", "fr"}, "fr", "de", "fr"},  // no such file
                 {{"en", "fr"}, "fr", "en", "en"}};
    for (const auto& test : CASES) {
        stringhelper::load(test.languages, test.fallback, test.wanted);
        EXPECT_EQ(stringhelper::getlang(), test.chosen);
    }
    // An empty part in the middle is kept, while the one after the last comma is dropped.
    EXPECT_THAT(stringhelper::split("a,b,,c,", ','), ElementsAre("a", "b", "", "c"));
    std::string text = "a-b-c";
    EXPECT_TRUE(StringUtils::replace(text, "-", "+"));
    // One call replaces the first match and leaves the second.
    EXPECT_EQ(text, "a+b-c");
    // Letters are counted, not bytes: this word has 5 letters but 6 bytes in UTF-8, and stays
    // whole. The next one has 7 letters, so it keeps 2 and gets three dots, which makes 5 again.
    EXPECT_EQ(StringUtils::shorten("Übung", 5), "Übung");
    EXPECT_EQ(StringUtils::shorten("Übungen", 5), "Üb...");
}

TEST_F(TextsTest, LevelFilesKeepNumbersAndPoints) {
    auto* level =
        dicthelper::setPointKeys("X", "Y")
            ->newDict()
            ->setInt("moves", 12)
            ->pointsToDict({{1.9f, -1.9f}, {3, 4}}, "wall")
            ->addArrayForEach("rows", 2,
                              [](int i) {
                                  auto* row = engine::Dictionary::create();
                                  row->setObject(engine::TextObject::create("row " + std::to_string(i)), "name");
                                  return row;
                              })
            ->getDict();
    // The shared helper still works on the dictionary built above; 5 is the default and must not
    // appear.
    EXPECT_EQ(dicthelper::getInstance()->getIntForKey("moves", 5), 12);

    // The same after a trip through a file, where numbers are texts.
    engine::writePropertyList(*level, "level.plist");
    auto* read = dicthelper::set(engine::readPropertyList("level.plist"));
    EXPECT_EQ(read->getIntForKey("moves", 5), 12);
    // The key is missing, and yet the result is 0 and not the 5 that was passed as the default.
    EXPECT_EQ(read->getIntForKey("missing", 5), 0) << "level files rely on it";
    std::vector<engine::Vec2> wall;
    read->pointsFromDict(wall, "wall");
    // Coordinates lose their fraction towards zero: 1.9 becomes 1, and -1.9 becomes -1 rather than
    // -2.
    EXPECT_THAT(wall, ElementsAre(engine::Vec2(1, -1), engine::Vec2(3, 4)));
    std::vector<std::string> names;
    read->forEachArray(
        "rows", [&](engine::Dictionary* row) { names.push_back(dicthelper::set(row)->getStringForKey("name", "")); });
    EXPECT_THAT(names, ElementsAre("row 0", "row 1"));
}

TEST_F(TextsTest, FilesThatCannotBeWrittenAreReported) {
    FileUtils::saveFile("notes.txt", "hello");
    EXPECT_EQ(engine::Files::get().readText("notes.txt"), "hello");
    // The refused path shows up as an error line, and one that isn't allowed beforehand would fail
    // the test.
    run.allowError("leads out of");
    FileUtils::saveFile("../notes.txt", "hello");
    EXPECT_TRUE(FileUtils::removeFile(engine::Files::get().getWritablePath() + "notes.txt"));
    // The file is gone by now, so a second removal has to say so.
    EXPECT_FALSE(FileUtils::removeFile("notes.txt"));
}

TEST_F(TextsTest, CommandsAreReadWordByWord) {
    const AtomicRef<DebugCommandIterator*> words = autoreleased(new DebugCommandIterator("spawn star 3 2.5x true"));
    EXPECT_TRUE(words->isString({"spawn", "star"}));
    // The five words that exist all match, but a sixth is asked for, so the answer is no.
    EXPECT_FALSE(words->isString({"spawn", "star", "3", "2.5x", "true", "more"}));
    EXPECT_TRUE(words->isInt(2) && words->isNumber(2) && words->isBool(4));
    // Word 3 is "2.5x", which doesn't pass as a number, although getNumber() below still reads the
    // 2.5 at its start.
    EXPECT_FALSE(words->isInt(3) || words->isNumber(3) || words->isBool(3) || words->isString(5));
    EXPECT_EQ(words->getInt(2), 3);
    EXPECT_EQ(words->getNumber(3), 2.5f);
    // Word 5 lies just past the end, which gives -1 or an empty text instead of an error.
    EXPECT_EQ(words->getInt(5), -1);
    EXPECT_EQ(words->getString(5), "");
}

TEST_F(TextsTest, TheConsoleTakesKeysAndRemembersTenCommands) {
    std::vector<std::string> commands;
    // The registration is tied to this object, and deleteListeners() removes it by the same one.
    // It has to go before the test ends, because the function refers to the local vector.
    const AtomicRef<engine::Ref*> listener = autoreleased(new engine::Ref);
    EventDispatcher::registerListener(DebugConsole::EVENT_ON_COMMAND, listener, [&](Event* event) {
        // Just the first word is kept, so "wiN 3" is noted as "wiN".
        commands.push_back(static_cast<DebugCommandIterator*>(event->getSender())->getString(0));
    });
    AtomicRef<DebugConsole*> console = autoreleased(new DebugConsole);
    console->init(scene);
    const auto type = [&](const std::string& text) {
        for (const char letter : text) {
            // Each letter is turned into its key code and sent as a key, so the console has to
            // find the way back from key to letter, capitals included.
            run.key(console->getKeyCode(letter));
            run.frame();
        }
    };
    for (const char* line : {"newlabel", "fonts/"}) run.allowError(line);  // its font is not here
    constexpr int ENTER = 164, UP = 28, BACKSPACE = 7;
    type("win");
    run.key(BACKSPACE);
    run.frame();
    EXPECT_EQ(console->command(), "wi");
    type("N 3");
    run.key(ENTER);
    run.frame();
    EXPECT_THAT(commands, ElementsAre("wiN"));

    for (const char command : std::string("abcdefghijb")) console->executeCommand(std::string(1, command));
    // Twelve commands have run by now, "wiN" being the first. The repeated b moves to the end
    // instead of standing there twice, and of the eleven that remain the oldest, "wiN", is
    // dropped.
    EXPECT_THAT(console->history(), ElementsAre("a", "c", "d", "e", "f", "g", "h", "i", "j", "b"));
    // The first step back shows b, the second j.
    run.key(UP);
    run.key(UP);
    run.frame();
    EXPECT_EQ(console->command(), "j");
    run.frames(150);  // it hides by itself

    // The assignment lets go of the first console, so the history found below must have been kept
    // outside of it.
    console = autoreleased(new DebugConsole);  // after a restart
    console->init(scene);
    EXPECT_EQ(console->history().size(), 10u);
    EXPECT_EQ(console->history().back(), "b");
    EventDispatcher::deleteListeners(listener);
}
