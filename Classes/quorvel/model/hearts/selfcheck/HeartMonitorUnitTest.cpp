/*
 * Runs a heart monitor on its own clock while a throwaway store serves as the global property
 * store; init puts that store in, and the destructor gives the place back to the session.
 */
#include "quorvel/model/hearts/selfcheck/HeartMonitorUnitTest.h"

#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/progress/AppSession.h"

namespace quorvel {

using engine::autoreleased;

HeartMonitorUnitTest::~HeartMonitorUnitTest() {
    // Without init nothing was swapped, so there is nothing to undo.
    if (!store_) return;
    clock_->unregister(hearts_);
    hearts_->setUnavailable();
    muvex::persistencehelper::setstore(AppSession::instance);
}

void HeartMonitorUnitTest::init() {
    store_ = autoreleased(new TestPropertyStore);
    muvex::persistencehelper::setstore(store_);
    hearts_ = autoreleased(new HeartMonitor);
    clock_ = autoreleased(new Clock);
    hearts_->init();
    clock_->registerNetworkTimeAvailabilityListener(hearts_, hearts_);
    clock_->setActive(true);
}

}  // namespace quorvel
