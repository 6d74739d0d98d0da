#include "fennoway/controller/Level.h"

#include "fennoway/controller/ShiftTouchListener.h"
#include "muvex/model/events/EventDispatcher.h"

namespace fennoway {

using muvex::EventDispatcher;

int Level::EVENT_LEVEL_COMPLETE = EventDispatcher::registerEventName();
int Level::EVENT_GAME_OVER = EventDispatcher::registerEventName();

engine::RefPtr<Level> Level::create(LevelType type, Model* model, GridLayer* layer, const Tutorial::Voice& voice) {
    auto* level = new Level(model, layer);
    model->init();
    model->createGrid(COLUMNS, ROWS, true);
    layer->init();
    layer->setListener(ShiftTouchListener::create(layer, model));
    if (type == LevelType::Normal) {
        level->loadNormal();
    } else {
        level->tutorial_ = std::make_unique<Tutorial>(model, layer, voice);
    }
    layer->fadeInGrid();
    EventDispatcher::registerListener(ShiftTouchListener::EVENT_SHAPE_MOVED, level,
                                      [level](auto*) { level->onShapeMoved(); });
    return engine::RefPtr<Level>::adopt(level);
}

void Level::destroy() {
    if (!model_) return;
    EventDispatcher::deleteListeners(this);
    std::exchange(model_, nullptr)->destroy();
    layer_->destroy();
    tutorial_.reset();
}

void Level::loadNormal() {
    while (model_->getShapes().size() < 5) {
        layer_->spawnTopShapes(false, false);
        layer_->dropShapes(false);
    }
    layer_->spawnTopShapes(false, true);
}

void Level::onShapeMoved() {
    if (isTeaching()) return tutorial_->onShapeMoved();
    layer_->dropShapesAndClearLines();
}

}  // namespace fennoway
