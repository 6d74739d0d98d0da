#pragma once

#include "engine/base/Ref.h"
#include "engine/scene/Label.h"

#include <string>

namespace wires {

// An easier way to play for a beginner: wide gaps, small hops, no eggs and a bubble that explains. It ends by itself
// with the fourth point.
class Tutorial : public engine::Ref {
public:
    ~Tutorial() override;

    void setEnabled(bool enabled);
    bool setHint(const std::string& text);  // false when there is one already
    bool clearHint();                       // false when there is none

private:
    void explain();
    void praise();

    engine::Label* hint_ = nullptr;  // on the scene
};

// Lets the scene's speech bubble of that name go, if there is one.
void dismissPopup(const std::string& name);

}  // namespace wires
