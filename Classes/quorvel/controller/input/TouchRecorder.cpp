/*
 * Turns touches into timed records and records back into touch events. While recording, a listener
 * appends each touch to records_, which stop writes to a file and load fills from one. play hands
 * the whole list to a Playback, which the main loop updates and which sends the records through
 * the input dispatcher when their times come. Positions are converted to fractions of the visible
 * view on the way in and back on the way out. Recording has to be over before load or play is
 * called.
 */
#include "quorvel/controller/input/TouchRecorder.h"

#include "engine/input/InputDispatcher.h"
#include "engine/scene/Node.h"
#include "muvex/model/core/loop/MainGameLoop.h"
#include "muvex/model/state/GameplaySession.h"
#include "muvex/utils/Assertion.h"
#include "muvex/utils/TimerUtils.h"
#include "muvex/utils/render/view.h"
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

namespace quorvel {

using engine::Touch;
using engine::TouchEvent;
using muvex::Assertion;
using muvex::parser::ParsableEntity;
using muvex::parser::ParsableEntityParser;

namespace {

ParsableEntityParser* newParser() {
    using Type = muvex::parser::ParsableEntityPropertyMappingType;
    return ParsableEntityParser::createStrict(
        {{"x", Type::NUMBER}, {"y", Type::NUMBER}, {"time", Type::INTEGER}, {"touching", Type::BOOL}});
}

}  // namespace

// The records that a playback has left, and where its finger is.
class TouchRecorder::Playback : public engine::Ref {
public:
    Playback(std::deque<Record> records, engine::Node* pausedMeanwhile)
        : records_(std::move(records)), paused_(pausedMeanwhile) {
        // advance resumes the node after the last record, so a playback without records would
        // leave it paused; play returns early on an empty list.
        if (paused_) paused_->pause();
    }

    // At most one record a frame, as fingers report them.
    void advance(float dt) {
        elapsed_ += dt;
        // After 0.5 s a record of 520 ms still waits. Of two that are due in the same frame, the
        // second goes out in the next one.
        if (records_.empty() || elapsed_ * 1000 < static_cast<double>(records_.front().time)) return;
        // Copied, because pop_front ends the life of the element.
        const Record record = records_.front();
        records_.pop_front();
        const auto at = muvex::view::convertVisibleViewRatioToUiTouchLocation({record.x, record.y});
        if (touch_) {
            touch_->moveTo(at);
        } else {
            // One Touch serves from the first contact to the lift; the reset below makes the next
            // contact start a new one.
            touch_ = Touch::create(0, at);
        }
        using Phase = TouchEvent::Phase;
        // touching_ still tells of the record before, so it is updated only afterwards: touching
        // true, true, false becomes Began, Moved, Ended.
        const Phase phase = !record.touching ? Phase::Ended : touching_ ? Phase::Moved : Phase::Began;
        touching_ = record.touching;
        engine::InputDispatcher::get().dispatch(TouchEvent::create(phase, touch_));
        if (!touching_) touch_.reset();
        if (records_.empty() && paused_) std::exchange(paused_, nullptr)->resume();
    }

    bool isOver() const { return records_.empty(); }

private:
    std::deque<Record> records_;
    muvex::AtomicRef<engine::Node*> paused_;
    double elapsed_ = 0;  // seconds
    bool touching_ = false;
    muvex::AtomicRef<Touch*> touch_;
};

TouchRecorder::TouchRecorder() = default;

TouchRecorder::~TouchRecorder() {
    // The listener's callbacks capture this, so it can't stay behind in the dispatcher.
    if (listener_) engine::InputDispatcher::get().remove(listener_);
}

void TouchRecorder::start() {
    startedAt_ = muvex::timehelper::getActiveMillis();
    // A listener left from an earlier start is taken off, or each touch would be written down
    // twice.
    if (!Assertion::make(!listener_)) engine::InputDispatcher::get().remove(listener_);

    const auto record = [this](const Touch* touch, bool touching) {
        const auto at = muvex::view::convertUiTouchLocationToVisibleViewRatio(touch->getLocation());
        records_.push_back({at.x, at.y, touching, muvex::timehelper::getActiveMillis() - startedAt_});
    };
    listener_ = engine::TouchListener::create();
    listener_->onTouchBegan = [record](Touch* touch, engine::Event*) {
        record(touch, true);
        return true;
    };
    listener_->onTouchMoved = [record](Touch* touch, engine::Event*) { record(touch, true); };
    listener_->onTouchEnded = [record](Touch* touch, engine::Event*) { record(touch, false); };
    engine::InputDispatcher::get().add(listener_, -1);
}

void TouchRecorder::stop(const std::string& path) {
    if (Assertion::make(listener_)) engine::InputDispatcher::get().remove(std::exchange(listener_, nullptr));

    auto* parser = newParser();
    for (const Record& record : std::exchange(records_, {})) {
        auto* entity = ParsableEntity::create("touch");
        entity->addNumber("x", record.x);
        entity->addNumber("y", record.y);
        entity->addInt("time", static_cast<int>(record.time));
        entity->addBool("touching", record.touching);
        parser->addEntity(entity);
    }
    parser->save(path);
}

// Into an empty list from the first touch on, behind others as the file has it.
void TouchRecorder::load(const std::string& path) {
    Assertion::make(!listener_);
    auto* parser = newParser();
    parser->parse(path);
    const std::vector<ParsableEntity*> touches = parser->getAll("touch");
    // Worked out before the loop fills records_. With an empty list, touches at 1500 and 1620 ms
    // come in at 0 and 120; otherwise their times stay as they are.
    const int64_t start = records_.empty() && !touches.empty() ? touches.front()->getInt("time") : 0;
    for (const auto* touch : touches) {
        records_.push_back(
            {touch->getNumber("x"), touch->getNumber("y"), touch->getBool("touching"), touch->getInt("time") - start});
    }
}

void TouchRecorder::play(engine::Node* pausedMeanwhile) {
    Assertion::make(!listener_);
    if (records_.empty()) return;
    auto* loop = muvex::GameplaySession::getInstance()->getLoop();
    // The earlier playback has to leave the loop before it is replaced, since the loop's callbacks
    // hold only a bare pointer to it.
    if (playback_) loop->removeUpdatable(playback_);
    playback_ = engine::autoreleased(new Playback(std::exchange(records_, {}), pausedMeanwhile));
    loop->addUpdatable(
        playback_, [playback = playback_.get()](float dt) { playback->advance(dt); },
        [playback = playback_.get()] { return !playback->isOver(); });
}

}  // namespace quorvel
