/*
 * Runs a game from launch to close, either in a window at the pace of real time or offscreen on a
 * scripted clock. The public methods queue input and ask for frames; State keeps what lasts
 * between them and carries out each frame. start() opens the services and the view that frames
 * need, and close() takes everything down in an order that lets the game save first. Error lines
 * are collected all the while and, with failed scripts and pictures, decide the exit code.
 */
#include "engine/app/Run.h"

#include "engine/app/Application.h"
#include "engine/app/DeveloperFunctions.h"
#include "engine/app/Director.h"
#include "engine/app/FramePacer.h"
#include "engine/app/InputQueue.h"
#include "engine/app/Script.h"
#include "engine/app/WindowEvents.h"
#include "engine/audio/AudioPlayer.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/files/KeyValueStore.h"
#include "engine/frame/MainThreadQueue.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/TextureCache.h"
#include "engine/services/Browser.h"
#include "engine/text/Font.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>

namespace engine {

namespace {

// Each update gets this same step, however long it really took; lateness is made up by more
// updates.
constexpr float DT = 1.0f / 60;
constexpr std::int64_t SCRIPTED_START = 1'700'000'000'000;  // ms since 1970

// The program's only game is a scene that somebody else fills.
class EmptyGame : public Application {
public:
    explicit EmptyGame(const Size& design) : design_(design) {}
    bool didFinishLaunching() override {
        auto& director = Director::get();
        director.setView(View::create("Stage"));
        director.getView()->setDesignResolution(design_.width, design_.height);
        director.setContentScaleFactor(2);
        director.runWithScene(Scene::create());
        return true;
    }
    void didEnterBackground() override {}
    void willEnterForeground() override {}

private:
    Size design_;
};

// Error lines come from any thread.
class ErrorLines {
public:
    void add(const std::string& line) {
        // Only arrived_ is shared between threads. allow() and unexpected() are for a single
        // thread.
        std::lock_guard lock(mutex_);
        arrived_.push_back(line);
    }
    void allow(const std::string& text) {
        // Judges the earlier lines first, so an allowance counts only for errors that come after
        // it.
        sort();
        allowed_.push_back(text);
    }
    const std::vector<std::string>& unexpected() {
        sort();
        return unexpected_;
    }

private:
    void sort() {
        std::lock_guard lock(mutex_);
        for (auto& line : arrived_)
            if (std::none_of(allowed_.begin(), allowed_.end(),
                             [&](auto& text) { return line.find(text) != line.npos; }))
                unexpected_.push_back(line);
        arrived_.clear();
    }

    std::mutex mutex_;
    std::vector<std::string> arrived_;
    std::vector<std::string> allowed_;
    std::vector<std::string> unexpected_;
};

std::string makeTemporaryFolder() {
    std::string folder = std::filesystem::temp_directory_path() / "run-XXXXXX";
    // mkdtemp writes the unique name over the X's in place, so folder holds the real path
    // afterwards.
    if (!mkdtemp(folder.data())) logError("%s: can't be made", folder.c_str());
    return folder;
}

// What the desktop shows beside the window's title: in its list of tasks and in its sound mixer.
void nameProgram(const std::string& title) {
    // Has to happen before the window and the sound are opened, because the libraries take these
    // names from the environment.
    for (const char* name :
         {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS", "PULSE_PROP_OVERRIDE_application.name"})
        setenv(name, title.c_str(), true);
}

}  // namespace

struct Run::State {
    Settings settings;
    std::unique_ptr<Application> game;
    InputQueue input;
    FramePacer pacer;
    // The time up to here has already been given to the pacer.
    std::chrono::steady_clock::time_point lastAsked;
    ErrorLines errors;
    // Set when the folder was made here, which is what allows close() to delete it.
    bool storeIsTemporary = false;
    bool started = false;
    bool failed = false;
    std::function<void(double)> watcher;
    // Filled by frame() on request, and moved out by picture().
    Image taken;  // the last picture

    void prepareServices();
    void makeView();
    void frame(bool toScreen, bool takePicture = false, int framesOfPicture = 1);
    int due();
    void handleWindow();
    void enterBackground();
    void enterForeground();
};

void Run::State::prepareServices() {
    if (settings.store.empty()) {
        settings.store = makeTemporaryFolder();
        storeIsTemporary = true;
    }
    if (!settings.offscreen && !settings.title.empty()) nameProgram(settings.title);
    seedRandom(settings.seed);
    // The seed shifts the start by whole seconds, so 5 begins 5000 ms later and equal seeds see
    // equal times. The product is taken in 64 bits, where a large seed can't overflow.
    if (settings.offscreen) Clock::script(SCRIPTED_START + std::int64_t{settings.seed} * 1000);
    auto& files = Files::get();
    files.setAssetRoots(settings.assets);
    files.setWritableFolder(settings.store);
    files.setSearchPaths({});
    KeyValueStore::get().open(settings.store + "/values.db");
    AudioPlayer::get().open(settings.offscreen);
    Browser::setLogOnly(settings.offscreen);
}

void Run::State::makeView() {
    View* view = View::create(settings.title);
    Director::get().setView(view);
    // A missing view is no error yet: the game may set one during its launch, and start() checks
    // after that.
    if (!view || settings.offscreen || !Files::get().exists("icon.png")) return;
    const Image icon = decodePng(Files::get().readBytes("icon.png"));
    if (!icon.empty()) view->setIcon(icon);
}

// One frame, in the order that games rely on.
void Run::State::frame(bool toScreen, bool takePicture, int framesOfPicture) {
    auto& director = Director::get();
    const auto begun = std::chrono::steady_clock::now();
    // Offscreen the clock moves by one step a frame, whatever the work costs.
    if (settings.offscreen) Clock::advance(FramePacer::STEP);
    if (!settings.offscreen) handleWindow();
    input.deliver(framesOfPicture);
    // A back key that the game didn't use leaves full screen, but never enters it.
    if (input.takeUnusedBackKey() && director.getView()->isFullScreen()) director.getView()->toggleFullScreen();
    MainThreadQueue::run();
    // Input, queued functions and sound go on while animation is stopped, so the game can still
    // start it again from there.
    if (director.isAnimating()) {
        director.step(DT);
        director.draw(toScreen);
        // Read before present(), since a buffer need not keep its picture once it has been shown.
        if (takePicture) taken = Renderer::get().readScreen();
        if (toScreen && !settings.offscreen) director.getView()->present();
    }
    KeyValueStore::get().flush();
    AudioPlayer::get().update(DT);
    // Autoreleased objects live until here, so a pointer to one holds for the rest of its frame.
    AutoreleasePool::drain();
    // The watcher gets the seconds this frame took, without the wait in due() before it.
    if (watcher) watcher(std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count());
}

void Run::State::handleWindow() {
    auto& director = Director::get();
    WindowEvents window = WindowEvents::poll(input, *director.getView());
    if (window.unfocused) input.cancelTouches();  // their end would go to the other window
    // A window that was minimized and restored within one poll doesn't go to the background at
    // all. Otherwise the loop below blocks, and the game gets no frames until the window is back
    // or closed.
    if (window.minimized && !window.restored) {
        enterBackground();
        while (!window.restored && !window.closed) window = WindowEvents::wait(input, *director.getView());
        if (window.closed) return director.end();  // a moment of sound would be a crack
        enterForeground();
        lastAsked = std::chrono::steady_clock::now();  // no time was lost
    }
    if (window.fullScreenToggled) director.getView()->toggleFullScreen();
    // Follows the toggle, so the view fits the new size before this frame's input is delivered.
    director.getView()->fitToWindow();
    if (window.closed) director.end();
}

void Run::State::enterBackground() {
    game->didEnterBackground();
    input.cancelTouches();
    AudioPlayer::get().pauseAll();
    // Comes after the game's callback, so that what it stores there is written too.
    KeyValueStore::get().flush();
    AutoreleasePool::drain();
}

void Run::State::enterForeground() {
    game->willEnterForeground();
    AudioPlayer::get().resumeAll();
    AutoreleasePool::drain();
}

// Waits until at least one update is due, as a window needs it.
int Run::State::due() {
    if (settings.offscreen) return 1;
    while (true) {
        auto now = std::chrono::steady_clock::now();
        // Each pass hands over only the time since the last one, and the pacer keeps the fraction.
        // After 10 ms, 0.6 of an update is waiting: nothing is due, and the sleep takes the other
        // 0.4, about 6.7 ms.
        int updates = pacer.due(std::chrono::duration<double>(now - std::exchange(lastAsked, now)).count());
        if (updates > 0) return updates;
        std::this_thread::sleep_for(std::chrono::duration<double>(pacer.untilNext()));
    }
}

Run::Run(Settings settings) : state_(std::make_unique<State>()) {
    state_->settings = std::move(settings);
    // Before the observer is set, so that these texts apply from the first line on.
    for (auto& text : state_->settings.allowedErrors) state_->errors.allow(text);
    setLogObserver([this](LogLevel level, const std::string& line) {
        if (level == LogLevel::Error) state_->errors.add(line);
    });
}

Run::~Run() {
    close();
    // The observer points to this Run and must go before state_ does, but after close(), whose
    // errors still count.
    setLogObserver({});
}

bool Run::start(const std::function<std::unique_ptr<Application>()>& makeGame) {
    auto& state = *state_;
    const auto& wish = state.settings;
    state.prepareServices();
    // Set before anything can fail, so that close() also tidies up after a start that returned
    // false.
    state.started = true;
    auto& director = Director::get();
    director.reset();
    if (!View::open({wish.width, wish.height, wish.safeTop, wish.safeBottom, wish.offscreen, wish.fillsDisplay}))
        return false;
    // Without a title the game has to set a view itself, as EmptyGame does.
    if (!wish.title.empty()) state.makeView();
    Application::setDeviceLanguage(wish.language);

    // Scenes named during the launch wait until the game has finished it; advanceChange(0) then
    // enters the first one before any frame.
    director.holdsChanges_ = true;
    state.game = makeGame();
    state.game->initContextAttributes();
    const bool launched = state.game->didFinishLaunching();
    director.holdsChanges_ = false;
    if (!launched || !director.getView()) return logError("The game refused to start"), false;
    director.advanceChange(0);
    AutoreleasePool::drain();
    state.pacer = FramePacer(director.getView()->isPacedByDisplay());
    // Taken last, so the time spent loading doesn't turn into updates.
    state.lastAsked = std::chrono::steady_clock::now();
    return true;
}

Scene* Run::startEmpty(float designWidth, float designHeight) {
    const Size design(designWidth, designHeight);
    start([design] { return std::make_unique<EmptyGame>(design); });
    // Null when the view couldn't be opened, as reset() has emptied the Director by then.
    return Director::get().getRunningScene();
}

void Run::close() {
    auto& state = *state_;
    // Makes a second call harmless, such as the destructor's after an explicit close.
    if (!std::exchange(state.started, false)) return;
    // The game is told that it goes to the background, which is its chance to save.
    if (state.game) state.enterBackground();
    // Functions that are still queued run while the game and its scene exist.
    MainThreadQueue::run();
    // The scene leaves while the game object and the caches are still there.
    Director::get().reset();
    AutoreleasePool::drain();
    // Registered functions may refer to the game, so they go before it.
    DeveloperFunctions::clear();
    state.game.reset();
    InputDispatcher::get().removeAll();
    AudioPlayer::get().close();
    Font::forgetAll();
    SpriteFrameCache::get().clear();
    TextureCache::get().purge();
    // Lets go of what the steps since the last drain left in the pool, while the store is still
    // open.
    AutoreleasePool::drain();
    KeyValueStore::get().close();
    Clock::useWallTime();
    std::error_code ignored;
    if (state.storeIsTemporary) std::filesystem::remove_all(state.settings.store, ignored);
}

void Run::frame() {
    // Waits in a window, but drops the count: one call is one update, however late it comes.
    state_->due();
    state_->frame(!state_->settings.offscreen || state_->settings.drawsAlways);
}

void Run::frames(int count) {
    for (int i = 0; i < count && !hasEnded(); ++i) frame();
}

bool Run::runUntil(const std::function<bool()>& condition, int maxFrames) {
    // The condition is asked before the first frame and after the last: with maxFrames 3, up to
    // four times around three frames.
    for (int i = 0; !condition(); ++i) {
        if (i == maxFrames || hasEnded()) return false;
        frame();
    }
    return true;
}

void Run::play() {
    // When a picture is late, the updates are caught up first and only the last is drawn to the
    // screen. For three, frame() hears 3, 2, 1, which lets the input queue divide a finger's way
    // among them.
    while (!hasEnded())
        for (int updates = state_->due(); updates > 0 && !hasEnded(); --updates)
            state_->frame(updates == 1, false, updates);
}

void Run::afterEachFrame(std::function<void(double)> watcher) { state_->watcher = std::move(watcher); }
void Run::setDrawsAlways(bool on) { state_->settings.drawsAlways = on; }

void Run::quit() { Director::get().end(); }
bool Run::hasEnded() const { return Director::get().hasEnded(); }

void Run::press(const Vec2& at, int finger) { state_->input.press(finger, at); }

void Run::move(const Vec2& to, int frames, int finger) {
    // Takes queued input into account, so a move right after press() starts from that point.
    const Vec2 from = state_->input.placeOf(finger);
    for (int i = 1; i <= frames; ++i) {
        // From 0 to 30 in three frames this gives 10, 20 and 30. With no frames the finger stays
        // where it is.
        state_->input.move(finger, from.lerp(to, float(i) / float(frames)));
        frame();
    }
}

void Run::release(int finger) { state_->input.release(finger); }

void Run::tap(const Vec2& at) {
    press(at);
    // The game sees the finger down for one frame before the release is queued.
    frame();
    release();
    frame();
}

void Run::key(int code) {
    state_->input.key(code, true);
    // Both reach the game in the same frame; keys aren't held back as a finger's release is.
    state_->input.key(code, false);
}

void Run::type(const std::string& text) { state_->input.type(text); }

Image Run::picture() {
    state_->due();
    // Costs the game one update. While animation is stopped nothing is drawn, and the result is
    // empty.
    state_->frame(true, true);
    return std::exchange(state_->taken, {});
}

bool Run::savePicture(const std::string& path) {
    const Bytes png = encodePng(picture());
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
    // A file that couldn't be opened or written shows here, after the flush, at the latest.
    if (!png.empty() && file.flush()) return true;
    logError("%s: can't be written", path.c_str());
    state_->failed = true;
    return false;
}

void Run::background(float seconds) {
    state_->enterBackground();
    // Offscreen the time away passes on the scripted clock. In a window nothing waits.
    if (state_->settings.offscreen) Clock::advance(seconds);
    state_->enterForeground();
}

bool Run::script(const std::string& file) {
    Script script;
    const bool done = script.read(file) && script.carryOut(*this);
    // Stays set, so a later script that works doesn't clear the exit code.
    if (!done) state_->failed = true;
    return done;
}

const std::vector<std::string>& Run::errors() const { return state_->errors.unexpected(); }
void Run::allowError(const std::string& text) { state_->errors.allow(text); }
int Run::exitCode() const { return state_->failed || !errors().empty() ? 1 : 0; }

}  // namespace engine
