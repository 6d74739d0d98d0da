#pragma once

#include "common/view/notifications/NotificationRequest.h"
#include "engine/ui/TextField.h"

namespace wires {

// The field on a banner in which the player signs a challenge. It opens the keyboard at once. The banner goes when the
// keyboard closes, and a touch anywhere counts as a tap on it.
class NameEntry : public engine::TextField, private engine::TextFieldDelegate {
public:
    static constexpr int LONGEST_NAME = 16;  // characters, typed one by one

    static NameEntry* addTo(common::modal::NotificationRequest* request, const std::string& placeHolder);
    ~NameEntry() override;

    void update(float dt) override;

private:
    bool onDetachFromKeyboard(TextField*) override;
    bool onInsertTextRequest(TextField*, const std::string& text, std::size_t) override;

    common::modal::NotificationRequest* request_ = nullptr;  // null once it is cancelled
};

}  // namespace wires
