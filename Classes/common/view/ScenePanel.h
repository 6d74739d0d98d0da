#pragma once

#include "common/scene/Scene.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Sprite.h"
#include "muvex/model/core/vars/Cancellable.h"

#include <functional>
#include <string>
#include <vector>

namespace common {

// A menu or dialog that is laid out by a scene file and fades in over the dimmed game. Make it, add texts and buttons,
// show it:
//
//     auto* panel = ScenePanel::create("scenes/paused", {.rises = true});
//     panel->addButton(panel->getSprite("resumeButton"), [panel] { panel->close(); });
//     panel->show();
//
// Buttons respond from when the dim is there until the panel begins to close, so they may capture the bare panel.
class ScenePanel : public engine::Layer {
public:
    static constexpr int Z_ORDER = 1001;  // right above the dim

    struct Settings {
        int dimAlpha = 150;  // 0: no dim, and buttons respond at once
        bool rises = false;  // from below the screen
        bool drawsPlaceholders = true;
        bool usesZOrders = false;        // those of the file; otherwise later pictures lie on earlier ones
        bool swallowsTouches = false;    // also those that would reach another panel
        bool closesOnBackground = true;  // a tap on the picture "bg"
        float backgroundTouchScale = 1.25f;
        float backgroundDelay = 0;  // seconds after show() in which that tap doesn't count
    };

    enum class Press { Shrink, PopOut, Still };  // to 0.9 while held; jumps when clicked; doesn't move
    struct Button {
        Press press = Press::Shrink;
        bool once = false;
        float touchScale = 1.25f;
    };

    static ScenePanel* create(const std::string& directory, const Settings& settings);

    common::Scene* getLayout() const { return layout_; }
    engine::Sprite* getSprite(const std::string& name) const;  // null when no such picture is drawn

    // On "bg": the title above, and below it the hint that a tap closes the panel.
    void addHeadings(const std::string& title, const std::string& closeHint);
    void addButton(engine::Node* node, std::function<void()> onClick);  // a null node is passed over
    void addButton(engine::Node* node, std::function<void()> onClick, const Button& button);
    void whenReady(std::function<void()> function);   // when the buttons begin to respond
    void whenClosed(std::function<void()> function);  // by close() or a tap on "bg", as it begins to fade

    void show();   // on the running scene
    void close();  // fades out and removes itself; once
    bool isClosing() const { return closing_; }

    void onExit() override;

protected:
    void build(const std::string& directory, const Settings& settings);

private:
    void showDim();
    void clearDim();
    void becomeReady();
    void closeOnBackground();

    Settings settings_;
    muvex::AtomicRef<common::Scene*> layout_;
    muvex::AtomicRef<muvex::Cancellable*> dimHandle_;
    engine::Node* dim_ = nullptr;  // alive while its handle isn't done
    std::vector<std::function<void()>> onReady_;
    std::vector<std::function<void()>> onClosed_;
    bool ready_ = false;
    bool closing_ = false;
};

}  // namespace common
