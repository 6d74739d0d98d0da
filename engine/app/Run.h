#pragma once

#include "engine/app/DeveloperFunctions.h"
#include "engine/files/Image.h"
#include "engine/math/Vec2.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Application;
class Scene;

// One run of a game: by a player in a window, or off screen by a script or a test, with the same result every time.
class Run {
public:
    struct Settings {
        int width = 640;  // pixels
        int height = 960;
        float safeTop = 0;  // insets, in pixels
        float safeBottom = 0;
        bool fillsDisplay = false;          // the window is as large as the display allows, in that proportion
        std::string title{};                // of the window; empty: the game's own. Its icon is the asset "icon.png"
        std::string language{};             // of the device, as "de"; empty: the system's, off screen "en"
        std::vector<std::string> assets{};  // roots, in order
        std::string store{};  // folder for stored values and written files; empty: one that goes with the run
        bool offscreen = false;
        bool drawsAlways = false;  // off screen, too; otherwise only frames whose picture is taken are drawn
        std::uint32_t seed = 1;
        std::vector<std::string> allowedErrors{};  // error lines that contain one of these are expected
    };

    explicit Run(Settings settings);
    ~Run();

    // Makes the application and lets it launch. False when it refuses or there is no display.
    bool start(const std::function<std::unique_ptr<Application>()>& makeGame);
    // No game but an empty scene, for tests and measurements. Null when there is no display.
    Scene* startEmpty(float designWidth = 320, float designHeight = 480);
    // Background hook, store commit, everything released. The destructor does it at the latest.
    void close();

    void frame();
    void frames(int count);
    bool runUntil(const std::function<bool()>& condition, int maxFrames);  // false when the frames ran out first
    void play();                                                           // in a window, until it is closed
    void afterEachFrame(std::function<void(double seconds)> watcher);      // is told how long the frame took
    void setDrawsAlways(bool on);
    void quit();
    bool hasEnded() const;

    // Fingers and keys, in design units; they take effect in the next frame.
    void press(const Vec2& at, int finger = 0);
    void move(const Vec2& to, int frames = 1, int finger = 0);  // runs these frames
    void release(int finger = 0);
    void tap(const Vec2& at);            // press, a frame, release, a frame
    void key(int code);                  // pressed and released
    void type(const std::string& text);  // into the text that has the keyboard

    Image picture();  // runs a frame to draw it
    bool savePicture(const std::string& path);
    void background(float seconds);        // away and back
    bool script(const std::string& file);  // false when it can't be carried out

    // Unexpected error lines so far.
    const std::vector<std::string>& errors() const;
    void allowError(const std::string& text);  // from now on
    int exitCode() const;                      // 0: nothing went wrong

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
