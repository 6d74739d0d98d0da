/*
 * Sets up the model and the grid layer for one game, loads it as a normal game or a tutorial, and
 * then reacts to the player's moves. The touch listener announces moved and refused shapes as
 * events; while the tutorial is teaching it gets them, otherwise a move makes the shapes drop and
 * clears lines.
 */
#include "fennoway/controller/Level.h"

#include "fennoway/controller/ShiftTouchListener.h"
#include "muvex/model/events/EventDispatcher.h"

namespace fennoway {

using muvex::EventDispatcher;

int Level::EVENT_LEVEL_COMPLETE = EventDispatcher::registerEventName();
int Level::EVENT_GAME_OVER = EventDispatcher::registerEventName();

engine::RefPtr<Level> Level::create(LevelType type, Model* model, GridLayer* layer, const TutorialState::Voice& voice) {
    auto* level = new Level(model, layer);
    level->init(type, voice);
    // The new level already counts one reference, which adopt() takes over without adding another.
    return engine::RefPtr<Level>::adopt(level);
}

void Level::init(LevelType type, const TutorialState::Voice& voice) {
    model_->init();
    model_->createGrid(COLUMNS, ROWS, true);
    layer_->init();
    layer_->setListener(ShiftTouchListener::create(layer_, model_));
    type == LevelType::Normal ? loadNormal() : loadTutorial(voice);
    layer_->fadeInGrid();
    EventDispatcher::registerListener(ShiftTouchListener::EVENT_SHAPE_MOVED, this, [this](auto*) { onShapeMoved(); });
    EventDispatcher::registerListener(ShiftTouchListener::EVENT_SHAPE_REFUSED, this, [this](muvex::Event* event) {
        if (isTeaching()) tutorial_->onShapeRefused(static_cast<view::Shape*>(event->getSender()));
    });
}

void Level::destroy() {
    // An empty model_ marks a level that has been destroyed, so a second call does nothing.
    if (!model_) return;
    // The handlers hold a bare pointer to this level and must be gone before it is.
    EventDispatcher::deleteListeners(this);
    std::exchange(model_, nullptr)->destroy();
    layer_->destroy();
    tutorial_.reset();
}

void Level::loadNormal() {
    // The loop counts shapes, not rounds, so a round that goes from 4 to 6 ends it as well.
    while (model_->getShapes().size() < 5) {
        layer_->spawnTopShapes(false, false);
        layer_->dropShapes(false);
    }
    // This last set is spawned but not dropped, so it is still waiting at the top when play
    // begins.
    layer_->spawnTopShapes(false, true);
}

void Level::loadTutorial(const TutorialState::Voice& voice) {
    tutorial_ = std::make_unique<TutorialState>(model_, layer_, voice);
}

void Level::onShapeMoved() {
    if (isTeaching()) return tutorial_->onShapeMoved();
    layer_->dropShapesAndClearLines();
}

}  // namespace fennoway
