#pragma once

#include "muvex/view/Layer.h"

namespace engine {
class CheckBox;
}  // namespace engine

namespace dreskel {

// The panel behind the menu's play button: four stages, each with its details. A tap on a stage starts the race.
class StageSelectLayer : public muvex::GameplayLayer {
public:
    static StageSelectLayer* create();
    bool init() override;
    engine::Node* addButton(const engine::Node* previous,
                            const std::string& title);  // a stage, below that one or first
    using GameplayLayer::addButton;

    void expandStageDetails(engine::Node* row);  // the rows pile up on the first, with this one on top
    void collapseStageDetails(engine::Node* row);
    void removeMenu();

    void setNextTheme() {}
    void fadeOutAndCall(engine::Action*) {}  // it rolls out instead
    bool onBackButton() const { return isTouchEnabled(); }

private:
    struct Row {
        engine::Node* node;
        engine::Vec2 position;  // in the open list
    };

    void chooseStage(int stage);
    void fillDetails(int stage);
    int indexOf(const engine::Node* row) const;
    engine::Node* addCaption(const std::string& text, const engine::Vec2& topLeft);
    engine::CheckBox* addCheckbox(engine::Node* above, float gap, const std::string& name);
    void addDownButton(engine::Node* row);

    engine::Node* background_ = nullptr;
    std::vector<Row> rows_;
    engine::Node* details_ = nullptr;  // null while they are closed
};

}  // namespace dreskel
