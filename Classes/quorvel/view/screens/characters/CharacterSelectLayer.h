#pragma once

#include "engine/base/Containers.h"
#include "engine/scene/Layer.h"

namespace muvex {
class DotsWidgets;
class ScrollItemListWidget;
}  // namespace muvex

namespace quorvel {

class Character;
class TransitionTitleLabel;

// The characters to choose from, in a row to leaf through.
class CharacterSelectLayer : public engine::Layer {
public:
    CharacterSelectLayer();
    ~CharacterSelectLayer() override;
    using Layer::init;
    virtual bool init(const engine::Size& size);

    // What can be done with the character in the middle: a button, or a badge that says why not. For the box around
    // this layer.
    virtual engine::Node* getButtonNode();
    void setFocusCharacter(const Character* character);
    void transitionOut();

private:
    void createCharacters(float width);
    void addCarousel();
    engine::Node* createBadge(const engine::ColorRgb& color, const std::string& text);
    engine::Node* createSelectButton();
    void onFocusChanged(int index);
    void select();

    engine::RefVector<Character> characters_;
    engine::RefPtr<engine::Node> buttonNode_;
    engine::RefVector<engine::Node> actions_;  // by Character::State

    // Below this one.
    muvex::ScrollItemListWidget* carousel_ = nullptr;
    muvex::DotsWidgets* dots_ = nullptr;
    TransitionTitleLabel* title_ = nullptr;
};

}  // namespace quorvel
