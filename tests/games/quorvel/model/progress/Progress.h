/*
 * Gives each test a fresh AppSession as the store behind persistencehelper and takes both away
 * afterwards. Tests reach single values through stored.
 */
#pragma once

#include "muvex/model/events/EventScheduler.h"
#include "muvex/utils/persistencehelper.h"
#include "quorvel/model/progress/AppSession.h"
#include "tests/Stage.h"

// A stage with the puzzle's stored progress, at first empty.
class Progress : public Stage {
protected:
    void SetUp() override {
        quorvel::AppSession::instance = engine::autoreleased(new quorvel::AppSession);
        quorvel::AppSession::instance->init();
        muvex::persistencehelper::setstore(quorvel::AppSession::instance);
    }
    // The stage goes first, so that what it does while closing still finds the store and the
    // session.
    void TearDown() override {
        Stage::TearDown();
        muvex::persistencehelper::setstore(nullptr);
        quorvel::AppSession::clearSession();
    }

    static muvex::persistencehelper* stored(int key) { return muvex::persistencehelper::key(key); }

    muvex::EventScheduler scheduler;
};
