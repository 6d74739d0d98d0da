#pragma once

#include "engine/scene/Node.h"
#include "muvex/Main.h"
#include "muvex/model/core/vars/AtomicRef.h"
#include "muvex/model/state/AppSession.h"
#include "muvex/model/state/GameplaySession.h"

namespace muvex {
class ScrollItemListWidget;
class ScrollListWidget;
}  // namespace muvex

// A little game made of nothing but the framework: a title, a box with numbers, buttons, a panel, two lists, a star
// that jumps and a crate that falls. Its tests play it with their fingers.
class TestGame : public muvex::Main {
public:
    enum Property { STARTS, TAPS };

    ~TestGame() override;
    void init() override;

    static engine::Node* find(const std::string& name);  // null when it isn't on the screen

    // What the lists last said.
    static inline int currentItem = -1;
    static inline int tappedItem = -1;
    static inline int currentPage = 0;

private:
    void startServices();
    void startSession();
    void addTitle();
    void addNumbers();
    void addButtons();
    void addItemList();
    void addPages();
    void addStar();
    void addCrate();

    static void showPanel();
    static void refreshNumbers();

    muvex::AtomicRef<muvex::AppSession*> progress_;
    muvex::AtomicRef<muvex::GameplaySession*> session_;
    engine::Node* screen_ = nullptr;
};
