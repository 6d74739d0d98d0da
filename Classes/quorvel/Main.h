#pragma once

#include "muvex/Main.h"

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
};

}  // namespace quorvel
