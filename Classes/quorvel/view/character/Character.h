#pragma once

#include "engine/scene/Node.h"

#include <string>

namespace quorvel {

// One of the characters that the player can choose, as a portrait. Those that can't be chosen yet show their outline.
class Character : public engine::Ref {
public:
    enum class State : int { Unavailable = 0, Available = 1, Selected = 2, Unset = 3 };

    static Character* create(const std::string& portrait, State state, int index, const engine::Size& size);

    void setState(State state);
    State getState() const { return state_; }
    engine::Node* getNode() const { return node_; }
    int getIndex() const { return index_; }  // among all characters, as it is stored
    void setDisplayName(const std::string& name) { displayName_ = name; }
    const std::string& getDisplayName() const { return displayName_; }

private:
    engine::Node* createPortrait() const;  // null when the picture is missing
    engine::Node* createOutline() const;

    int index_ = 0;
    std::string displayName_;
    std::string portrait_;
    engine::Size size_;  // of the portrait; only the width counts
    State state_ = State::Unset;
    engine::RefPtr<engine::Node> node_;
};

}  // namespace quorvel
