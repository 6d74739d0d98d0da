/*
 * Translates SDL's events into the engine's own input. poll() empties SDL's queue: mouse, wheel,
 * text and keys go on to the InputQueue, with places converted to design units by the View, while
 * changes of the window are gathered as flags in the result. wait() sleeps first and then does the
 * same. Flags are only ever set during a poll, so several events of one kind count as one.
 */
#include "engine/app/WindowEvents.h"

#include "engine/app/InputQueue.h"
#include "engine/app/View.h"
#include "engine/input/Event.h"
#include "engine/input/TextInput.h"

#include <SDL.h>

namespace engine {

namespace {

int keyCode(SDL_Keycode key) {
    static constexpr std::pair<SDL_Keycode, KeyCode> NAMED[] = {
        {SDLK_ESCAPE, KeyCode::Escape}, {SDLK_AC_BACK, KeyCode::Escape},
        {SDLK_RETURN, KeyCode::Enter},  {SDLK_KP_ENTER, KeyCode::KeypadEnter},
        {SDLK_LCTRL, KeyCode::Ctrl},    {SDLK_RCTRL, KeyCode::Ctrl},
        {SDLK_LGUI, KeyCode::Hyper},    {SDLK_RGUI, KeyCode::Hyper},
        {SDLK_LEFT, KeyCode::Left},     {SDLK_RIGHT, KeyCode::Right},
        {SDLK_UP, KeyCode::Up},         {SDLK_DOWN, KeyCode::Down},
        {SDLK_SPACE, KeyCode::Space},   {SDLK_BACKSPACE, KeyCode::Backspace},
    };
    for (auto [from, to] : NAMED)
        if (from == key) return static_cast<int>(to);
    // Letters and signs lie in the order of their characters.
    if (key >= 'a' && key <= 'z') return static_cast<int>(KeyCode::A) + key - 'a';
    // Counted from '0', so signs before it land below Digit0: '+' is 43 and '0' is 48, which gives
    // Digit0 - 5. KeyCode has to keep this stretch in the order of ASCII.
    if (key >= '+' && key <= '@') return static_cast<int>(KeyCode::Digit0) + key - '0';
    return static_cast<int>(KeyCode::None);
}

// Other buttons give -1, which the callers skip.
int finger(Uint8 button) {
    if (button == SDL_BUTTON_LEFT) return 0;
    return button == SDL_BUTTON_RIGHT ? 1 : -1;
}

void readKey(const SDL_KeyboardEvent& event, WindowEvents& window, InputQueue& input) {
    const SDL_Keycode key = event.keysym.sym;
    // Repeats are left out, or holding F11 would switch back and forth. keyCode() has no code of
    // its own for F11.
    if (key == SDLK_F11 && event.type == SDL_KEYDOWN && !event.repeat) window.fullScreenToggled = true;
    const int code = keyCode(key);
    // A key that is held counts once, but for deleting on and on while somebody writes.
    const bool deletes = key == SDLK_BACKSPACE && TextInput::receiver();
    // SDL marks only presses as repeats, so a release gets through even after a long hold.
    if (code && (!event.repeat || deletes)) input.key(code, event.type == SDL_KEYDOWN);
}

void read(const SDL_Event& event, WindowEvents& window, InputQueue& input, const View& view) {
    switch (event.type) {
        case SDL_QUIT:
            window.closed = true;
            break;
        case SDL_WINDOWEVENT:
            // One poll can set both minimized and restored; the flags don't tell which came last.
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) window.minimized = true;
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) window.restored = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) window.unfocused = true;
            // The display may go to sleep while somebody else has the player's attention.
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) SDL_EnableScreenSaver();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) SDL_DisableScreenSaver();
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (int id = finger(event.button.button); id >= 0)
                input.press(id, view.toDesign(float(event.button.x), float(event.button.y)));
            break;
        case SDL_MOUSEBUTTONUP:
            if (int id = finger(event.button.button); id >= 0) input.release(id);
            break;
        case SDL_MOUSEMOTION:
            // Moves count only while the left button is down, so mere hovering never reaches the
            // queue.
            if (event.motion.state & SDL_BUTTON_LMASK)
                input.move(0, view.toDesign(float(event.motion.x), float(event.motion.y)));
            break;
        case SDL_MOUSEWHEEL:
            // The place is converted like that of a click, but the amount stays in steps of the
            // wheel, with fractions.
            input.scroll(view.toDesign(float(event.wheel.mouseX), float(event.wheel.mouseY)),
                         Vec2(event.wheel.preciseX, event.wheel.preciseY));
            break;
        case SDL_TEXTINPUT:
            // While SDL's text input is on, a typed letter comes as SDL_KEYDOWN too, so it reaches
            // the queue both as a key and as text.
            input.type(event.text.text);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            readKey(event.key, window, input);
            break;
        default:
            break;
    }
}

}  // namespace

WindowEvents WindowEvents::poll(InputQueue& input, const View& view) {
    WindowEvents window;
    SDL_Event event;
    while (SDL_PollEvent(&event)) read(event, window, input, view);
    return window;
}

WindowEvents WindowEvents::wait(InputQueue& input, const View& view) {
    // Given null, SDL leaves the event in its queue, where poll() then finds it. With an event to
    // fill, it would be taken out here and poll() would miss it.
    SDL_WaitEvent(nullptr);
    return poll(input, view);
}

}  // namespace engine
