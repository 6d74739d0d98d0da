#pragma once

#include "common/model/ListedAppSession.h"
#include "dreskel/view/hud/ScoreCurrencyWidget.h"

namespace dreskel {

// What outlasts a race: the stored values, the counter of stars, and the events that open the overlays.
class DRKAppSession : public common::ListedAppSession {
public:
    static int EVENT_SCENE_CHANGED;  // a session has come on stage; sender: the engine's scene
    static int EVENT_GAME_OVER;
    static int EVENT_GAME_PAUSE;
    static int EVENT_GAME_MENU;

    DRKAppSession();
    ~DRKAppSession() override;
    void init() override;

    static DRKAppSession* getInstance() { return instance; }
    static void clearSession();

    std::string getTransientKeyName(int) const { return {}; }
    std::string getPersistentKeyName(int) const { return {}; }

private:
    static muvex::AtomicRef<DRKAppSession*> instance;

    muvex::AtomicRef<ScoreCurrencyWidget*> currencyWidget_;
};

}  // namespace dreskel
