/*
 * Sends requests through networkhelper to a small server inside the test and checks what reaches
 * the callbacks. answerTo() picks a reply by path and counts the requests; ask() builds a request
 * tagged with its path, and waitFor() runs frames until that tag is no longer pending. The tests
 * cover failures, screens that have gone, caching and oversized pictures.
 */
#include "engine/render/Texture.h"
#include "engine/scene/Sprite.h"
#include "muvex/utils/network/networkhelper.h"
#include "tests/Patience.h"
#include "tests/Server.h"
#include "tests/muvex/Play.h"

#include <gmock/gmock.h>

#include <atomic>
#include <chrono>

using namespace muvex;
using testing::ElementsAre;

namespace {

class RequestsTest : public Play {
protected:
    std::string answerTo(const std::string& request) {
        // Counted before a reply is chosen, so a request that fails counts as well.
        ++asked;
        const auto asks = [&](const char* path) { return request.find(path) != request.npos; };
        if (asks("/missing")) return Server::page("gone", "404 Not Found");
        if (asks("/games")) {
            // One complete entry, one that is no object, and one whose name has the wrong type.
            return Server::page(R"([{"name":"Star","promoImageUri":"p","downloadUri":"d"}, 5, {"name":7}])");
        }
        if (asks("/wide.png")) {
            const engine::Bytes png = engine::encodePng({4096, 2, engine::Bytes(4 * 4096 * 2, 255)});
            return Server::page({png.begin(), png.end()});
        }
        if (asks("/large.png")) {
            // Static, because it takes 2048 * 2048 * 4 bytes, about 16.8 million, and is asked for
            // several times.
            static const engine::Bytes png = engine::encodePng({2048, 2048, engine::Bytes(4 * 2048 * 2048, 0)});
            return Server::page({png.begin(), png.end()});
        }
        if (asks("/star.png")) {
            const engine::Bytes png = engine::encodePng({2, 2, engine::Bytes(16, 255)});
            return Server::page({png.begin(), png.end()});
        }
        // Echoes the method and the body, which begins 4 characters after the start of the blank
        // line: a POST of "hello" gives "POSThello".
        return Server::page(request.substr(0, request.find(' ')) + request.substr(request.find("\r\n\r\n") + 4));
    }
    // The answers come over a real connection.
    void waitFor(const std::string& tag) {
        EXPECT_TRUE(waitPatiently([&] { return !networkhelper::ispendingbytag(tag); }, [this] { run.frame(); }));
    }
    networkhelper* ask(const std::string& path) {
        return networkhelper::newrequest()->url(server.url(path))->tag(path);
    }

    // Declared before the server, whose handler uses it, so it exists before the first request and
    // outlasts the last. Atomic, as the handler need not run on the test's thread.
    std::atomic<int> asked = 0;
    Server server{[this](const std::string& request) { return answerTo(request); }};
};

}  // namespace

TEST_F(RequestsTest, TextsComeBackWithWhetherTheyFailed) {
    std::vector<std::string> answers;
    const auto remember = [&](const std::string& text, bool failed) {
        answers.push_back((failed ? "failed: " : "") + text);
    };
    ask("/a")->method(networkhelper::POST)->body("hello")->callbackString(remember)->send();
    EXPECT_TRUE(networkhelper::ispendingbytag("/a"));
    waitFor("/a");
    ask("/b")->callbackString(remember)->send();  // GET again, without a body
    waitFor("/b");
    ask("/missing")->callbackString(remember)->send();
    waitFor("/missing");
    EXPECT_THAT(answers, ElementsAre("POSThello", "GET", "failed: gone"));
}

TEST_F(RequestsTest, NobodyIsToldAfterTheScreenThatAskedHasGone) {
    auto* screen = engine::Node::create();
    scene->addChild(screen);
    // Keeps the node valid after it leaves the scene, so that its count can be read at the end.
    const AtomicRef<engine::Node*> alive = screen;
    int calls = 0;
    const auto count = [&](const std::string&, bool) { ++calls; };
    ask("/late")->node(screen)->callbackString(count)->send();
    // Removed while the answer is still on its way.
    screen->removeFromParent();
    waitFor("/late");
    ask("/later")->node(screen)->callbackString(count)->send();  // not even sent
    EXPECT_FALSE(networkhelper::ispendingbytag("/later"));
    EXPECT_EQ(calls, 0);
    run.frame();
    // Just the test's own reference is left: neither request holds on to the screen.
    EXPECT_EQ(screen->getReferenceCount(), 1u);
}

TEST_F(RequestsTest, PicturesAndListsAreFetchedOnce) {
    std::vector<engine::Size> pictures;
    std::vector<std::string> games;
    for (int i = 0; i < 2; ++i) {
        ask("/star.png")
            ->cache()
            ->callbackImage([&](engine::Node* star) { pictures.push_back(star->getContentSize()); })
            ->send();
        // In the second round the picture is there before a frame has run, so it came from the
        // cache.
        EXPECT_EQ(pictures.size(), i == 0 ? 0u : 2u) << "the second time at once";
        waitFor("/star.png");
        ask("/games")
            ->cache()
            ->callbackPromo([&](const PromoList& list) {
                for (const auto& game : list) games.push_back(game->name + game->downloadUri);
            })
            ->send();
        waitFor("/games");
    }
    // 2 by 2 pixels at a content scale of 2 give a size of 1 by 1.
    EXPECT_THAT(pictures, ElementsAre(engine::Size(1, 1), engine::Size(1, 1)));
    // The number 5 is left out of the list, while the entry with the bad name stays, with empty
    // texts.
    EXPECT_THAT(games, ElementsAre("Stard", "", "Stard", ""));
    EXPECT_EQ(asked, 2);

    // What is no picture calls nobody.
    ask("/b")->callbackImage([&](engine::Node*) { pictures.clear(); })->send();
    waitFor("/b");
    EXPECT_EQ(pictures.size(), 2u);
}

TEST_F(RequestsTest, AServerCantFillTheMemoryWithPictures) {
    std::vector<AtomicRef<engine::Texture*>> shown;
    // The queries make the three large pictures separate addresses, so one can't stand in for
    // another.
    for (const char* path : {"/wide.png", "/large.png?1", "/large.png?2", "/large.png?3"}) {
        ask(path)
            ->node(session->getScene())
            ->callbackImage([&](auto* sprite) { shown.push_back(static_cast<engine::Sprite*>(sprite)->getTexture()); })
            ->send();
        waitFor(path);
    }
    ASSERT_EQ(shown.size(), 3u);
    // The test holds the one reference, so the first picture has been let go elsewhere by the time
    // the last has arrived.
    EXPECT_EQ(shown.front()->getReferenceCount(), 1u) << "nobody else should keep it";
}
