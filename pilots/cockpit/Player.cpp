/*
 * Drives one game through a Run, off screen and with a temporary folder as its store. Each start
 * makes a new Run from the settings and quit ends it, while the folder and the errors gathered so
 * far stay for the next start. Touches and waits go straight to the Run in progress, so they need
 * a start first.
 */
#include "pilots/cockpit/Player.h"

#include "engine/app/Director.h"
#include "engine/input/Event.h"
#include "engine/scene/Label.h"

#include <filesystem>

using namespace engine;

namespace pilots {

namespace {

// Goes from the last child to the first, and into each child before looking at the child itself,
// so that what lies in front is met first. A hidden node hides everything below it. For "box/ok"
// the whole path is tried deeper down first; then, if this child is a "box", an "ok" is looked for
// at any depth below it.
Node* shownBelow(const Node* parent, std::string_view path) {
    const auto slash = path.find('/');
    for (std::size_t i = parent->getChildrenCount(); i-- > 0;) {
        Node* child = parent->getChildren()[i];
        if (!child->isVisible()) continue;
        if (Node* found = shownBelow(child, path)) return found;
        if (child->getName() == path) return child;
        if (slash == path.npos || child->getName() != path.substr(0, slash)) continue;
        if (Node* found = shownBelow(child, path.substr(slash + 1))) return found;
    }
    return nullptr;
}

}  // namespace

Player::Player(const std::string& game)
    : game_(games::find(game)), ownStore_(std::filesystem::temp_directory_path() / "player-XXXXXX") {
    if (!game_) earlierErrors_.push_back("There is no game " + game);
    // mkdtemp writes the real name over the X's, so the store setting has to be copied after it.
    if (!mkdtemp(ownStore_.data())) earlierErrors_.push_back(ownStore_ + ": can't be made");
    if (game_) settings = game_->runSettings();
    settings.offscreen = true;
    settings.store = ownStore_;
}

Player::~Player() {
    // The game has to be closed before its folder is removed.
    quit();
    std::error_code ignored;
    std::filesystem::remove_all(ownStore_, ignored);
}

bool Player::start() {
    quit();
    if (!game_) return false;
    run_ = std::make_unique<Run>(settings);
    return run_->start(game_->make);
}

void Player::quit() {
    if (!run_) return;
    run_->close();
    // errors() already includes the earlier ones, so the list is replaced and not added to; it
    // must be read before the Run goes.
    earlierErrors_ = errors();
    run_.reset();
}

void Player::seconds(float time) { run_->frames(int(std::lround(time * 60))); }

bool Player::until(const std::function<bool()>& condition, float maxSeconds) {
    return run_->runUntil(condition, int(maxSeconds * 60));
}

Node* Player::find(const std::string& name) const {
    const Node* scene = Director::get().getRunningScene();
    return scene ? shownBelow(scene, name) : nullptr;
}

bool Player::untilShown(const std::string& name, float maxSeconds) {
    return until([&] { return find(name) != nullptr; }, maxSeconds);
}

bool Player::untilGone(const std::string& name, float maxSeconds) {
    return until([&] { return find(name) == nullptr; }, maxSeconds);
}

std::string Player::textOf(const std::string& name) const {
    const auto* label = dynamic_cast<Label*>(find(name));
    return label ? label->getString() : "(not shown)";
}

Vec2 Player::centreOf(const Node* node) { return node->convertToWorldSpace(Vec2(node->getContentSize()) / 2); }

bool Player::tap(const std::string& name) {
    constexpr int STILL_FRAMES = 3;
    constexpr float STILL_UNITS = 0.5f;  // a frame; buttons may bob
    int still = 0;
    Vec2 place;
    const bool standsStill = until([&] {
        const Node* node = find(name);
        // A missing node or a shown "arriving" starts the count again, as does a place out of view
        // or a move of half a unit or more, so a button that is still sliding isn't tapped where
        // it no longer is.
        if (!node || find("arriving")) return still = 0, false;
        const Vec2 before = std::exchange(place, centreOf(node));
        const bool inView = Director::get().getView()->getVisibleRect().containsPoint(place);
        still = inView && place.distance(before) < STILL_UNITS ? still + 1 : 0;
        return still == STILL_FRAMES;
    });
    if (standsStill) tap(place);
    return standsStill;
}

void Player::drag(const Vec2& from, const Vec2& to, int frames) {
    run_->press(from);
    run_->frame();
    run_->move(to, frames);
    run_->release();
    run_->frame();
}

void Player::lead(const std::vector<Vec2>& way, int framesEach) {
    for (const Vec2& point : way) run_->move(point, framesEach);
}

void Player::back() {
    run_->key(int(KeyCode::Escape));
    run_->frame();
}

Vec2 Player::middle() const {
    const Rect visible = Director::get().getView()->getVisibleRect();
    return visible.origin + Vec2(visible.size) / 2;
}

std::vector<std::string> Player::errors() const {
    auto all = earlierErrors_;
    if (run_) all.insert(all.end(), run_->errors().begin(), run_->errors().end());
    return all;
}

}  // namespace pilots
