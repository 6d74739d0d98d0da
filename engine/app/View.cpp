#include "engine/app/View.h"

#include "engine/base/Log.h"
#include "engine/files/Image.h"
#include "engine/render/Screen.h"

#include <SDL.h>

#include <malloc.h>

namespace engine {

namespace {

// There is one window and one graphics context. The context lasts as long as the process: textures and programs
// stay valid from one run to the next, and drivers leak when they are unloaded.
struct Display {
    View::Window wish;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    std::pair<int, int> asked;  // the size that the window was opened with, in the desktop's points
    int width = 0;              // the same in pixels
    int height = 0;
    bool paced = false;
};

Display display;

bool failed(const char* step) {
    logError("No display: %s: %s", step, SDL_GetError());
    return false;
}

bool startVideo() {
    if (SDL_WasInit(SDL_INIT_VIDEO)) return true;
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    if (display.wish.offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return failed("video");
    // The library falls back on drivers that show nothing; unless somebody has asked for one, that is no display.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if ((driver == "offscreen" || driver == "dummy" || driver == "evdev") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        logError("No display: there is no screen to open a window on; --offscreen needs none");
        return false;
    }
    // Drawing in software takes megabytes anew for each frame. To give them back to the system and fetch them again
    // costs more than the drawing itself.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    // Held for good: otherwise the library is unloaded with the first window.
    if (SDL_GL_LoadLibrary(nullptr) != 0) return failed("OpenGL");
    const std::pair<SDL_GLattr, int> attributes[] = {
        {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
        {SDL_GL_CONTEXT_MAJOR_VERSION, 2},
        {SDL_GL_CONTEXT_MINOR_VERSION, 0},
        {SDL_GL_RED_SIZE, 8},
        {SDL_GL_GREEN_SIZE, 8},
        {SDL_GL_BLUE_SIZE, 8},
        {SDL_GL_ALPHA_SIZE, 8},
        {SDL_GL_DEPTH_SIZE, 24},
        {SDL_GL_STENCIL_SIZE, 8},
        {SDL_GL_MULTISAMPLEBUFFERS, 0},
        {SDL_GL_MULTISAMPLESAMPLES, 0},
    };
    for (auto [name, value] : attributes) SDL_GL_SetAttribute(name, value);
    return true;
}

// The wished size, changed in proportion to suit the screen.
std::pair<int, int> fittingSize() {
    int width = std::max(1, display.wish.width), height = std::max(1, display.wish.height);
    SDL_Rect room;
    if (display.wish.offscreen || SDL_GetDisplayUsableBounds(0, &room) != 0) return {width, height};
    constexpr int TITLE_BAR = 40;
    constexpr double SHARE_OF_DISPLAY = 0.9;
    const double most = std::min(double(room.w) / width, double(room.h - TITLE_BAR) / height);
    const double scale = display.wish.fillsDisplay ? most * SHARE_OF_DISPLAY : std::min(1.0, most);
    if (scale <= 0) return {width, height};
    return {int(width * scale), int(height * scale)};
}

bool openWindow(const std::string& title) {
    if (!startVideo()) return false;
    auto [width, height] = fittingSize();
    if (display.window && display.asked == std::pair(width, height)) {
        SDL_SetWindowTitle(display.window, title.c_str());
        return true;
    }
    SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                          SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) return failed("window");
    if (!display.context) display.context = SDL_GL_CreateContext(window);
    if (!display.context || SDL_GL_MakeCurrent(window, display.context) != 0) {
        SDL_DestroyWindow(window);
        return failed("OpenGL ES 2");
    }
    if (display.window) SDL_DestroyWindow(display.window);
    display.window = window;
    display.asked = {width, height};
    SDL_GL_GetDrawableSize(window, &display.width, &display.height);

    // A virtual display refuses to be waited for and reports 0 Hz.
    SDL_DisplayMode mode;
    bool waits = !display.wish.offscreen && SDL_GL_SetSwapInterval(1) == 0 && SDL_GL_GetSwapInterval() == 1;
    display.paced =
        waits && SDL_GetWindowDisplayMode(window, &mode) == 0 && mode.refresh_rate >= 59 && mode.refresh_rate <= 61;
    if (!display.paced) SDL_GL_SetSwapInterval(0);
    return true;
}

}  // namespace

bool View::open(const Window& window) {
    display.wish = window;
    return openWindow("Game");
}

View* View::create(const std::string& title) {
    if (!openWindow(title)) return nullptr;
    auto* view = new View;
    view->title_ = title;
    view->setDesignResolution(float(display.width), float(display.height));
    view->autorelease();
    return view;
}

void View::setDesignResolution(float width, float height) {
    if (!(width > 0 && height > 0)) return assertion();
    auto& screen = Screen::get();
    screen.pixels = Size(float(display.width), float(display.height));
    const float scale = std::max(screen.pixels.width / width, screen.pixels.height / height);
    const Size visible = screen.pixels / scale;
    screen.pixelsPerUnit = scale;
    screen.designSize = Size(width, height);
    screen.visible = Rect(Vec2((width - visible.width) / 2, (height - visible.height) / 2), visible);
    screen.safe = screen.visible;
    screen.safe.origin.y += display.wish.safeBottom / scale;
    screen.safe.size.height -= (display.wish.safeBottom + display.wish.safeTop) / scale;
    fitToWindow();
}

void View::setIcon(const Image& image) {
    SDL_Surface* icon = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.pixels.data()), image.width,
                                                           image.height, 32, image.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(display.window, icon);
    SDL_FreeSurface(icon);
}

bool View::isFullScreen() const { return SDL_GetWindowFlags(display.window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }

void View::toggleFullScreen() {
    SDL_SetWindowFullscreen(display.window, isFullScreen() ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void View::fitToWindow() {
    auto& screen = Screen::get();
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(display.window, &width, &height);
    const Size window(float(std::max(width, 1)), float(std::max(height, 1)));
    const Size shown =
        screen.pixels * std::min(window.width / screen.pixels.width, window.height / screen.pixels.height);
    screen.viewport = Rect(Vec2(window.width - shown.width, window.height - shown.height) / 2, shown);

    // Text is drawn anew for a window that has become much larger or smaller, not with every step of the mouse.
    constexpr float MUCH = 1.25f;
    const float pixelsPerUnit = shown.width / screen.visible.size.width, change = pixelsPerUnit / screen.pixelsPerUnit;
    if (change > MUCH || change < 1 / MUCH) screen.pixelsPerUnit = pixelsPerUnit;
}

Rect View::getVisibleRect() const { return Screen::get().visible; }
Rect View::getSafeAreaRect() const { return Screen::get().safe; }
Size View::getFrameSize() const { return Screen::get().pixels; }

Vec2 View::toDesign(float x, float y) const {
    const auto& screen = Screen::get();
    int points = 1, pixels = 1;
    SDL_GetWindowSize(display.window, nullptr, &points);
    SDL_GL_GetDrawableSize(display.window, nullptr, &pixels);
    const Vec2 inWindow = Vec2(x, float(points) - y) * (float(pixels) / float(std::max(points, 1)));
    return screen.visible.origin +
           (inWindow - screen.viewport.origin) * (screen.visible.size.width / screen.viewport.size.width);
}

void View::present() { SDL_GL_SwapWindow(display.window); }

bool View::isPacedByDisplay() const { return display.paced; }

}  // namespace engine
