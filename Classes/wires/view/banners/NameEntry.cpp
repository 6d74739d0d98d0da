/*
 * Puts a text field into a banner, opens the keyboard and ties the two together: letting the
 * keyboard go cancels the request, and a touch on the field performs its action. The back key only
 * lets the keyboard go, so it closes the banner by the same route.
 */
#include "wires/view/banners/NameEntry.h"

#include "common/view/notifications/NotificationManager.h"
#include "common/view/screens/AnyTouch.h"
#include "engine/input/InputDispatcher.h"
#include "muvex/controller/input/BackKey.h"
#include "muvex/utils/render/nodehelper.h"

namespace wires {

NameEntry* NameEntry::addTo(common::modal::NotificationRequest* request, const std::string& placeHolder) {
    auto* entry = engine::autoreleased(new NameEntry);
    entry->init(placeHolder, "fonts/LuckiestGuy.ttf", 16, Align::Center);
    entry->setPlaceHolderColor({255, 255, 255, 200});
    entry->keyboard_.onDetach = [entry] {
        if (entry->request_) entry->request_->cancel();
    };
    // The handler returns true to refuse the text, hence the negation.
    entry->keyboard_.onInsertText = [entry](const std::string& text, std::size_t) { return !entry->accepts(text); };
    entry->setDelegate(&entry->keyboard_);
    entry->request_ = request;
    // Forgetting the request keeps a later detach from cancelling it a second time or reaching it
    // after its end.
    request->addCancelListener([entry](auto*) { entry->request_ = nullptr; });
    muvex::nodehelper::set(entry)->name("nameEntry")->centerAnchor()->add(request->getLayer());
    muvex::nodehelper::set(entry)->box(common::modal::NotificationManager::getTextSpaceBox(), {0.5f, 0.5f});
    // update starts from this scale each time; otherwise the shrinking would add up and never be
    // undone.
    entry->fittedScale_ = entry->getScale();
    entry->scheduleUpdate();
    entry->attachToKeyboard();

    common::takeTouches(entry, [entry] {
        if (entry->request_) entry->request_->performAction();
    });
    muvex::backkey::closes(entry, [entry] { entry->detachFromKeyboard(); });
    return entry;
}

// keyboard_ is a member and goes before the base class does, which must not be left pointing at
// it.
NameEntry::~NameEntry() { setDelegate(nullptr); }

// The text changes its width with every letter.
void NameEntry::update(float) {
    const engine::Rect box = common::modal::NotificationManager::getTextSpaceBox();
    muvex::nodehelper::set(this)->pos(box.getCenter())->scale(fittedScale_)->scaleToMaxWidth(box.size.width);
}

bool NameEntry::accepts(const std::string& text) {
    const bool full = !getText().empty() && getStringLength() >= LONGEST_NAME;
    // A line break passes even at full length, so a long name can still be finished.
    if (full && text != "\n") return false;
    setCursorEnabled(true);
    return true;
}

}  // namespace wires
