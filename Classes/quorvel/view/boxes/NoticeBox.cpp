/*
 * Opens a box with a title and a text while play goes on behind it, or does nothing if another box
 * bars the way.
 */
#include "quorvel/view/boxes/NoticeBox.h"

#include "quorvel/view/boxes/Panel.h"

namespace quorvel {

void NoticeBox::show(const std::string& title, const std::string& text, bool withOkButton, bool modal) {
    Panel panel("custom-modal");
    if (!panel.mayOpen()) return;
    panel.keepPlayGoing();
    if (withOkButton) panel.box->addButton(ButtonType::Ok, [] {});
    if (modal) panel.makeModal();
    panel.open(title, text);
}

}  // namespace quorvel
