#pragma once

#include "common/app/GameMain.h"
#include "test/Prototype.h"

namespace test {

// Runs one prototype by itself, on a dark board with a line that says what to do.
class Main : public common::GameMain {
public:
    Main(Prototype* prototype, std::string hint);
    ~Main() override;
    void init() override;

    static Prototype* getPrototype() { return running; }  // null when none runs

private:
    inline static Prototype* running = nullptr;

    engine::RefPtr<Prototype> prototype_;
    std::string hint_;
};

}  // namespace test
