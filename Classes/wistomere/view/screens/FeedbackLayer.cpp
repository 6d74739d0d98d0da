/*
 * Builds the page that asks for two star ratings after a riddle and reports them when the player
 * goes on. create() pauses touch and the puzzle's timeline, then adds the scenery, the ratings,
 * the links and the button that leads through a transition to finish(). There both ratings are
 * logged, the puzzle is removed and the list opens. The back key returns to the list without
 * passing through finish().
 */
#include "wistomere/view/screens/FeedbackLayer.h"

#include "common/services/ServiceSettings.h"
#include "common/view/OnStage.h"
#include "engine/services/Browser.h"
#include "engine/services/Social.h"
#include "muvex/controller/input/BackKey.h"
#include "wistomere/model/Builders.h"
#include "wistomere/model/Display.h"
#include "wistomere/model/Running.h"
#include "wistomere/model/WTMGameplayModel.h"
#include "wistomere/view/Buttons.h"
#include "wistomere/view/Flow.h"
#include "wistomere/view/screens/Scenery.h"

namespace wistomere {

namespace {

// The link comes from the "StorePage" setting, so addLinks() offers sharing only when that is
// present.
void shareGame() {
    engine::Social::get().logEvent("Share", {{"title", stringhelper::get("app", "title")},
                                             {"description", stringhelper::get("app", "description")},
                                             {"image", "normal/promo.png"},
                                             {"link", common::ServiceSettings::get("StorePage")}});
}

}  // namespace

FeedbackLayer* FeedbackLayer::create(Puzzle* puzzle) {
    auto* page = engine::autoreleased(new FeedbackLayer);
    page->initPage("feedback");
    page->puzzle_ = puzzle;
    running::model().setTouchPaused(true);
    running::model().setPuzzleTimelinePaused(true);

    // Both moods bring on the same figures; Resting merely swaps their joyful acts for calm ones.
    const bool wasTold = puzzle->getOutcome() == Puzzle::Outcome::Told;
    Scenery::addTo(page, puzzle->getPuzzleIndex(), wasTold ? Scenery::Mood::Resting : Scenery::Mood::Waving);
    muvex::backkey::closes(page, [] { flow()->returnToList(); });

    page->addText(stringhelper::get("solution", "help-us"), 16, INK, {0.5f, 0.8f});
    page->like_ = page->addRating("how-like", 0.65f * page->getContentSize().height);
    // Hangs 18 below the lower edge of the first stars, so like_ has to be set before this call.
    page->difficulty_ = page->addRating("how-hard", page->like_->getBoundingBox().getMinY() - 18);
    page->addLinks();

    Node* button = newPlate({100, 28}, GO_GREEN)->add(page)->posrparent({0.95f, 0.075f})->addpos({-50, 14})->get();
    addCaption(button, stringhelper::get("ui", "continue"), 12, 0xFFFFFF);
    makeButton(button, "continue", [page] {
        flow()->transitionOutAndCallFunc(nullptr, common::whileOnStage(page, [page] { page->finish(); }), 0.5f);
    });
    return page;
}

// Places the caption at height `top`, in the page's units, and the stars below it. addText() takes
// fractions, so the caption goes to height 0 first and is then moved.
StarRatingComponent* FeedbackLayer::addRating(const char* key, float top) {
    Node* words = nodehelper::set(addText(stringhelper::get("solution", key), 12, SOFT_INK, {0.5f, 0}))->y(top)->get();
    auto* stars = StarRatingComponent::create({visibleWidth() * 0.4f, 32});
    nodehelper::set(stars)->name(key)->add(this)->x(words)->offsetfromy(words, -5, -1);
    return stars;
}

// Each is there only when it has somewhere to lead.
void FeedbackLayer::addLinks() {
    // The left edge of the next link, moved on by each addLink() call. On a page and screen 480
    // wide it starts at 24; a caption 40 wide gets its icon at 44, and the next link starts at 88.
    float x = getContentSize().width * 0.05f;
    const auto addLink = [&](const char* key, const char* image, float scale, std::function<void()> onClick) {
        const float side = visibleWidth() * 0.075f;
        Node* words = addText(stringhelper::get("ui", key), 11, SOFT_INK, {});
        Node* icon = spritehelper::newsprite(image)->stw(side * scale)->add(this)->get();
        icon->setPosition({x + nodehelper::width(words) / 2, getContentSize().height * 0.05f + side / 2});
        nodehelper::set(words)->x(icon)->offsetfromy(icon, 0, 1);
        makeButton(icon, key, std::move(onClick));
        x += nodehelper::width(words) + visibleWidth() * 0.05f;
    };
    if (common::ServiceSettings::has("StorePage")) {
        addLink("share", "shareIcon.png", 1, shareGame);
        addLink("rate-short", "leaderboardIcon.png", 1, [] { engine::Review::get().rate(); });
    }
    if (const std::string video = puzzle_->getYoutubeLink(); !video.empty()) {
        addLink("see-us", "youtubeIcon.png", 1.5f, [video] { engine::Browser::open(video); });
    }
    const float left = getContentSize().width * 0.05f, side = visibleWidth() * 0.075f;
    // Both values come from the same expression, so they are equal as long as no link was added,
    // and then no plate is needed.
    if (x == left) return;
    Node* plate =
        newPlate({x - left, side + 22}, 0xFFFFFF)->opacity(0.85f)->zorder(-1)->add(this)->get();  // on any ground
    // The width includes the gap of 24 after the last caption on a screen 480 wide. Shifting by 12
    // splits it between both ends.
    plate->setPosition({(left + x) / 2 - 12, getContentSize().height * 0.05f + side / 2 + 8});
}

// Reads the number and the ratings before the puzzle leaves the scene. For puzzle 3 the events are
// "Like Rating Puzzle-3" and "Difficulty Rating Puzzle-3".
void FeedbackLayer::finish() {
    const int number = puzzle_->getPuzzleIndex();
    const auto report = [number](const std::string& event, int percent) {
        engine::Social::get().logEvent(event + std::to_string(number), {{"value", std::to_string(percent)}});
    };
    report("Like Rating Puzzle-", like_->getRating());
    report("Difficulty Rating Puzzle-", difficulty_->getRating());
    puzzle_->removePuzzleFromScene();
    running::model().sayThankYou();
    flow()->showPuzzleSelectLayer();
}

}  // namespace wistomere
