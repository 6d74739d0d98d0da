#pragma once

#include "common/app/GameMain.h"
#include "common/services/ADListener.h"

#include <optional>

namespace quorvel {

// The block puzzle as an application.
class Main : public common::GameMain {
public:
    static common::GameServices::Settings getServiceSettings();

    ~Main() override;
    void didEnterBackground() override;
    void willEnterForeground() override;

    void init() override;

private:
    virtual void startGame();  // once everything is loaded

    std::optional<common::ADListener> ads_;
};

}  // namespace quorvel
