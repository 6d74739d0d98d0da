#pragma once

#include "common/view/notifications/NotificationRequest.h"
#include "wires/view/banners/SimpleTextFieldDelegate.h"

namespace wires {

// The field on a banner in which the player signs a challenge. It opens the keyboard at once. The banner goes when the
// keyboard closes, and a touch anywhere counts as a tap on it.
class NameEntry : public engine::TextField {
public:
    static constexpr int LONGEST_NAME = 16;  // characters, typed one by one

    static NameEntry* addTo(common::modal::NotificationRequest* request, const std::string& placeHolder);
    ~NameEntry() override;

    void update(float dt) override;

private:
    bool accepts(const std::string& text);

    SimpleTextFieldDelegate keyboard_;
    common::modal::NotificationRequest* request_ = nullptr;  // null once it is cancelled
    float fittedScale_ = 1;                                  // at which the first words fill their box
};

}  // namespace wires
