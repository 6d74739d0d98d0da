/*
 * Writes a dictionary as a property list and reads it back, then parses faulty lists and lists in
 * the style of other tools. The fixture's ErrorLines captures what gets logged, so a test can
 * count and read the lines. A fault makes parsePropertyList return null and log one line, while
 * readPropertyList answers a missing file with an empty dictionary.
 */
#include "engine/files/PropertyList.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "tests/ErrorLines.h"
#include "tests/Folder.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

struct PropertyListTest : testing::Test {
    ~PropertyListTest() override { AutoreleasePool::drain(); }
    ErrorLines errors;
};

std::string list(const std::string& content) { return "<plist version=\"1.0\"><dict>" + content + "</dict></plist>"; }

}  // namespace

TEST_F(PropertyListTest, ComesBackAsItWasWritten) {
    Dictionary* written = Dictionary::create();
    Array* array = Array::create();
    Dictionary* inner = Dictionary::create();
    // Holds what XML would alter or misread without escaping: markup characters, quotes, a letter
    // outside ASCII, a line break, a tab, the end mark of a CDATA section and outer spaces.
    const std::string text = " <b> & \"ä\"\n\t ]]> ";
    inner->setObject(TextObject::create(text), "text & key");
    array->add(inner);
    array->add(IntObject::create(-2147483647));
    array->add(FloatObject::create(0.1f));
    array->add(BoolObject::create(false));
    array->add(TextObject::create(" "));
    written->setObject(array, "array");
    written->setObject(Dictionary::create(), "");

    const Folder folder;
    Files::get().setWritableFolder(folder.path);
    ASSERT_TRUE(writePropertyList(*written, "list"));
    const Dictionary* read = readPropertyList("list");
    // The text form covers the whole tree, the empty key included, but can't show a loss that both
    // texts share; hence the checks of type and value below.
    EXPECT_EQ(toPropertyList(*read), toPropertyList(*written));
    const Array* items = read->getArray("array");
    ASSERT_TRUE(items && items->count() == 5);
    EXPECT_EQ(dynamic_cast<Dictionary*>(items->at(0))->getText("text & key")->getText(), text);
    EXPECT_EQ(dynamic_cast<IntObject*>(items->at(1))->getValue(), -2147483647);
    EXPECT_EQ(dynamic_cast<FloatObject*>(items->at(2))->getValue(), 0.1f);
    EXPECT_FALSE(dynamic_cast<BoolObject*>(items->at(3))->getValue());
    EXPECT_EQ(dynamic_cast<TextObject*>(items->at(4))->getText(), " ");
    EXPECT_EQ(errors.count(), 0u);
}

TEST_F(PropertyListTest, FaultsAreLoggedWithTheirLine) {
    // The key and the balanced tags leave the depth of 200 arrays as the one fault.
    std::string deep = "<key>a</key>";
    for (int i = 0; i < 200; ++i) deep += "<array>";
    for (int i = 0; i < 200; ++i) deep += "</array>";
    struct Case {
        std::string text;
        const char* line;
    };
    const Case cases[] = {
        {"", "line 1"},
        {"not XML", "line 1"},
        {"<plist><array/></plist>", "no dictionary"},
        {list("\n\n<key>a</key><integer>1</plist>"), "line 3"},
        {list("\n<key>a</key><date>today</date>"), "line 2"},
        {list("<key>a</key>\n<string/>\n<key>b</key>"), "line 3"},
        {list("<string>a</string><string>b</string>"), "a key is missing"},
        {list(deep), "too deeply"},
    };
    for (const auto& [text, line] : cases) {
        // Each case expects exactly one fresh line, even if an earlier case has logged the same
        // message.
        forgetLoggedErrors();
        EXPECT_EQ(parsePropertyList(text, "levels/one.plist"), nullptr) << text;
        ASSERT_EQ(errors.fresh(), 1u) << text;
        EXPECT_THAT(errors.all().back(),
                    testing::AllOf(testing::StartsWith("levels/one.plist"), testing::HasSubstr(line)));
    }
    EXPECT_EQ(readPropertyList("nowhere")->count(), 0u);
}

TEST_F(PropertyListTest, ReadsWhatOtherToolsWrite) {
    const Dictionary* read = parsePropertyList(
        "\xef\xbb\xbf<?xml version=\"1.0\" encoding=\"UTF-8\"?>\r\n<!DOCTYPE plist PUBLIC \"-//X//DTD 1.0//EN\" "
        "\"http://x\">\r\n" +
            list("\r\n <!-- how many -->\r\n <key>count</key>\r\n <integer> 12 </integer>\r\n"
                 "<key>big</key><integer>99999999999</integer><key>word</key><string><![CDATA[<a>]]></string>"),
        "list");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->getText("count")->intValue(), 12);
    // 99999999999 doesn't fit an int and comes back as the greatest one instead of wrapping round.
    EXPECT_EQ(read->getText("big")->intValue(), 2147483647);
    EXPECT_EQ(read->getText("word")->getText(), "<a>");
}
