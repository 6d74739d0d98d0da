#pragma once

#include "engine/ui/Button.h"

namespace engine {

// A box that a tap ticks and unticks.
class CheckBox : public Button {
public:
    // Picture files of the box and of the mark in its middle.
    static CheckBox* create(const std::string& box, const std::string& mark);
    bool init(const std::string& box, const std::string& mark);
    using Button::init;

    void setSelected(bool selected);  // calls nobody
    bool isSelected() const { return selected_; }
    void setOnChanged(std::function<void(bool selected)> callback) { onChanged_ = std::move(callback); }

protected:
    void onPressed() override;

private:
    RefPtr<Sprite> mark_;
    std::function<void(bool)> onChanged_;
    bool selected_ = false;
};

}  // namespace engine
