#pragma once

#include "common/services/AdListener.h"
#include "muvex/Main.h"

#include <optional>

namespace quorvel {

// The block puzzle as an application.
class Main : public muvex::Main {
public:
    ~Main() override;
    void didEnterBackground() override;
    void willEnterForeground() override;

    void init() override;

private:
    static void startGame();  // once everything is loaded

    std::optional<common::AdListener> ads_;
};

}  // namespace quorvel
