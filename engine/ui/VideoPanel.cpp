/*
 * Runs a clock in place of a film while a still picture fills the panel. play(), stop() and
 * update() switch playing_ and report each switch; update() adds up the frame times until DURATION
 * is reached. A new picture, size or aspect setting leads to fitPicture().
 */
#include "engine/ui/VideoPanel.h"

#include <algorithm>
#include <filesystem>

namespace engine {

VideoPanel* VideoPanel::create(const std::string& file) {
    auto* panel = new VideoPanel;
    panel->setFileName(file);
    return created(panel, panel->init());
}

bool VideoPanel::init() {
    setAnchorPoint({0.5f, 0.5f});
    setCascadeOpacityEnabled(true);
    scheduleUpdate();
    return Node::init();
}

// Goes back to the start but leaves playing_ alone: a running panel runs on with the new picture,
// or with none.
void VideoPanel::setFileName(const std::string& file) {
    file_ = file;
    time_ = 0;
    if (picture_) picture_->removeFromParent();
    picture_ = file.empty() ? nullptr : Sprite::create(std::filesystem::path(file).replace_extension(".png").string());
    if (!picture_) return;
    picture_->setCameraMask(getCameraMask());
    addChild(picture_);
    fitPicture();
}

void VideoPanel::setKeepAspectRatio(bool keep) {
    keepsAspectRatio_ = keep;
    fitPicture();
}

void VideoPanel::setContentSize(const Size& size) {
    Node::setContentSize(size);
    fitPicture();
}

void VideoPanel::fitPicture() {
    if (!picture_) return;
    // A picture of 100 x 100 in a panel of 200 x 100 gives x = 2 and y = 1. Keeping its shape it
    // is scaled by 1; otherwise it is stretched to twice its width.
    const Size &room = getContentSize(), &own = picture_->getContentSize();
    const float x = room.width / own.width, y = room.height / own.height;
    if (keepsAspectRatio_)
        picture_->setScale(std::min(x, y));
    else
        picture_->setScale(x, y);
    picture_->setPosition(Vec2(room) / 2);
}

void VideoPanel::play() {
    if (!std::exchange(playing_, true)) report(Event::Playing);
}

void VideoPanel::stop() {
    time_ = 0;
    if (std::exchange(playing_, false)) report(Event::Stopped);
}

void VideoPanel::seekTo(float seconds) { time_ = std::clamp(seconds, 0.0f, DURATION); }

void VideoPanel::update(float dt) {
    if (!playing_) return;
    time_ += dt;
    if (time_ < DURATION) return;
    // Cleared before the report, so that a play() from the callback counts as a new start.
    playing_ = false;
    report(Event::Completed);
}

void VideoPanel::report(Event event) {
    // The callback may replace itself or end the panel.
    if (const auto callback = callback_) callback(event);
}

}  // namespace engine
