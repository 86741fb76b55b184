/*
 * Opens an SDL window with an OpenGL 3.3 context and links it to the current session in both
 * directions. takeEvents first carries out what the game wished for, then turns SDL events into
 * RawInput entries in the session's list, with positions counted from the lower left. draw paints
 * the cameras and the overlay, measures the card's time, answers requests for stills and swaps the
 * buffers. The measured time feeds back into later frames: after enough slow ones in a row, smooth
 * edges are given up. Everything lives in Parts, whose order of members is also the order in which
 * the library, window, context and painters are built and, reversed, torn down.
 */
#include "display/Window.h"

#include <SDL.h>
#include <SDL_opengl.h>

#include <algorithm>
#include <cstdlib>
#include <map>

#include "display/Gpu.h"
#include "display/GpuClock.h"
#include "display/OverlayView.h"
#include "display/Painter.h"
#include "display/SceneView.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/ImageEffect.h"
#include "engine/drawing/Pictures.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/input/RawInput.h"

namespace display {

using engine::RawInput;
using engine::Vector2;

namespace {

/// The card's own memory in MB, which only some drivers tell; 0: unknown.
int graphicsMemory() {
    constexpr GLenum kDedicatedMemory = 0x9047, kFreeTextureMemory = 0x87FC;  // both in kB
    const auto read = reinterpret_cast<void (*)(GLenum, GLint*)>(SDL_GL_GetProcAddress("glGetIntegerv"));
    // Four numbers, because the ATI query writes four where the other writes one. They start at
    // zero, so a driver with neither extension yields 0. An answer of 8388608 kB becomes 8192 MB.
    GLint answer[4] = {};
    if (read && SDL_GL_ExtensionSupported("GL_NVX_gpu_memory_info")) {
        read(kDedicatedMemory, answer);
    } else if (read && SDL_GL_ExtensionSupported("GL_ATI_meminfo")) {
        read(kFreeTextureMemory, answer);
    }
    return answer[0] / 1024;
}

[[noreturn]] void fail(const std::string& what) {
    // SDL is held to X11 below, so a desktop that sets WAYLAND_DISPLAY but no DISPLAY offers
    // nothing to connect to. That case gets advice of its own.
    const bool isWaylandAlone = std::getenv("WAYLAND_DISPLAY") && !std::getenv("DISPLAY");
    throw engine::Error(what + ": " + SDL_GetError() +
                        (isWaylandAlone
                             ? ". On a Wayland desktop the game needs XWayland: install \"xwayland\"."
                             : ". Without a screen, run with --headless, or inside xvfb-run."));
}

/// The window library, from the first window to the last.
struct Library {
    // The hints that choose the driver must come before SDL_Init, which reads them. If SDL_Init
    // fails, the exception leaves the constructor and the destructor doesn't run.
    Library() {
        // Ogre draws through X11 and GLX alone, whatever the environment asks for.
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "x11", SDL_HINT_OVERRIDE);
        SDL_SetHintWithPriority(SDL_HINT_VIDEO_X11_FORCE_EGL, "0", SDL_HINT_OVERRIDE);
        // SDL can imitate a mouse from touches and touches from a mouse. With both off, one finger
        // or one click isn't reported a second time as the other kind.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL_SetHint(SDL_HINT_APP_NAME, "Quorvel");  // desktops say who keeps the screen awake
        if (SDL_Init(SDL_INIT_VIDEO) != 0) fail("No window can be opened");
        SDL_DisableScreenSaver();
        // This matches takesText, which begins as false: followWishes calls SDL only when the two
        // sides differ.
        SDL_StopTextInput();  // it begins with the library
    }
    ~Library() { SDL_Quit(); }
};

/// A letter as it is printed on the key. All others go by their place on a US keyboard: digits, which some
/// type only with Shift, and the letters of keyboards that have none from A to Z.
std::string nameOf(const SDL_Keysym& key) {
    // On a French keyboard the key at the US place of Q prints A and is named "A". The key that
    // prints "&" there is no letter, so its place names it "1".
    const std::string printed = SDL_GetKeyName(key.sym);
    const bool isLetter = printed.size() == 1 && printed[0] >= 'A' && printed[0] <= 'Z';
    return isLetter ? printed : SDL_GetScancodeName(key.scancode);
}

struct CloseWindow {
    void operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
};
struct DropContext {
    void operator()(void* context) const { SDL_GL_DeleteContext(context); }
};

}  // namespace

// Members are destroyed from the last to the first: what was made on the card goes while the
// context still exists, then the context, then the window, and SDL itself at the very end. A new
// member that needs the context belongs below it.
struct Window::Parts {
    static constexpr int kTooManySlowFrames = 10;

    Library library;
    std::unique_ptr<SDL_Window, CloseWindow> window;
    std::unique_ptr<void, DropContext> context;
    std::unique_ptr<Painter> painter;
    std::unique_ptr<Gpu> gpu;
    std::unique_ptr<SceneView> scene;
    std::unique_ptr<OverlayView> overlay;
    std::unique_ptr<GpuClock> gpuClock;
    // In pixels of the drawable area, which needn't equal the size that was asked for.
    int width = 0, height = 0;
    bool isMinimised = false;
    // This flag and the two below it hold what SDL was last told, so that only a change in the
    // game's wishes leads to a call.
    bool isCursorLocked = false;
    bool takesText = false;
    bool isFullScreen = false;
    int frames = 0;
    int slowFrames = 0;  ///< one after the other
    /// By place, as each was reported when it went down.
    std::map<SDL_Scancode, std::string> pressedKeys;

    /// Pixels from the lower left corner.
    Vector2 fromBelow(int x, int y) const { return {float(x), float(height - 1 - y)}; }
    // For fingers, whose places SDL gives as shares of the window from its upper left corner. At a
    // height of 600, y = 0.25 becomes 450.
    Vector2 fromBelow(float x, float y) const { return {x * float(width), (1 - y) * float(height)}; }
    void report(RawInput event) const {
        engine::sessionState<engine::RawInputs>().list.push_back(std::move(event));
    }
    /// Smooth edges cost a good card next to nothing, and a slow one half of its pictures.
    bool hasTimeForEdges() const { return slowFrames < kTooManySlowFrames; }
    void judge(float milliseconds);
    void findSize();
    void followWishes();
    void take(const SDL_Event& event);
};

Window::Window(const std::string& title, int width, int height, bool fullScreen, bool fitsScreen)
    : parts_(std::make_unique<Parts>()) {
    constexpr int kTitleBar = 40;  // a high one; what panels take isn't usable
    int x = SDL_WINDOWPOS_CENTERED, y = SDL_WINDOWPOS_CENTERED;
    SDL_Rect usable;
    // The title bar's height is taken off before the size is limited and again when centring. On a
    // usable area of 1366 by 728, a wish for 1920 by 1080 becomes 1366 by 688. If the bounds can't
    // be read, the wished size stays and the window is centred.
    if (fitsScreen && SDL_GetDisplayUsableBounds(0, &usable) == 0) {
        width = std::min(width, usable.w);
        height = std::min(height, usable.h - kTitleBar);
        x = usable.x + (usable.w - width) / 2;
        y = usable.y + (usable.h - kTitleBar - height) / 2;
    }
    // SDL reads these attributes when it creates the window and the context, so they must be set
    // before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
    const Uint32 kind =
        SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | (fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    // Each result goes to its owner before it is tested. When fail throws, parts_ is already
    // complete and cleans up whatever was opened so far.
    parts_->window.reset(SDL_CreateWindow(title.c_str(), x, y, width, height, kind));
    if (!parts_->window) fail("No window can be opened");
    parts_->context.reset(SDL_GL_CreateContext(parts_->window.get()));
    if (!parts_->context) fail("The graphics card offers no OpenGL 3.3");
    // Swapping waits for the screen's refresh where the driver allows it.
    SDL_GL_SetSwapInterval(1);

    SDL_GL_GetDrawableSize(parts_->window.get(), &parts_->width, &parts_->height);
    // The scene and overlay views take references to the painter and the Gpu, so those two must
    // exist first. All of them follow the context.
    parts_->painter = std::make_unique<Painter>(parts_->width, parts_->height);
    parts_->gpu = std::make_unique<Gpu>(engine::Session::current().profile().contentFolder + "/Shaders");
    parts_->scene = std::make_unique<SceneView>(*parts_->gpu, *parts_->painter);
    parts_->overlay = std::make_unique<OverlayView>(*parts_->gpu, *parts_->painter);
    parts_->gpuClock = std::make_unique<GpuClock>();
    // The first size travels the same way as later changes, since findSize reports only a size
    // that differs from the stored one.
    parts_->report(
        {.kind = RawInput::Kind::Resized, .position = {float(parts_->width), float(parts_->height)}});
    // Both sides get the same value, so the first followWishes finds nothing to switch.
    parts_->isFullScreen = engine::pictures().isFullScreen = fullScreen;
    engine::drawing().setMovesParticles(true);
    const auto describe = reinterpret_cast<const char* (*)(unsigned)>(SDL_GL_GetProcAddress("glGetString"));
    if (describe) engine::device().setGraphics(describe(GL_RENDERER), graphicsMemory());
    // The function captures nothing of this window, so it holds no pointer that could outlive it.
    engine::device().copied.add([](const std::string& text) { SDL_SetClipboardText(text.c_str()); });
    // Last of all: if something above throws, the session isn't left with a pointer to a window
    // that was never finished.
    engine::Session::current().setDisplay(this);
}

Window::~Window() {
    // The session may have ended before the window. If it still exists, it must lose its pointer
    // before the parts go.
    if (engine::Session::exists()) engine::Session::current().setDisplay(nullptr);
}

bool Window::isMinimised() const {
    return parts_->isMinimised;
}

void Window::setIcon(const engine::Sprite& picture) {
    const auto left = int(picture.area.x), below = int(picture.area.y);
    const auto width = int(picture.area.width), height = int(picture.area.height);
    const engine::Texture& texture = *picture.texture;
    std::vector<engine::Color32> pixels;  // from the top down
    // Texture rows are stored from the bottom up, while a surface begins with its top row. For a
    // sprite 32 high at below = 64, the first row copied is 95 and the last is 64.
    for (int y = height - 1; y >= 0; --y) {
        const engine::Color32* row = texture.pixels().data() + (below + y) * texture.width() + left;
        pixels.insert(pixels.end(), row, row + width);
    }
    // The surface borrows the memory of pixels instead of copying it, so the vector has to outlive
    // it. SDL_SetWindowIcon makes a copy of its own, so both may end with this method.
    const std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> icon(
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * int(sizeof(pixels[0])),
                                           SDL_PIXELFORMAT_RGBA32),
        &SDL_FreeSurface);
    SDL_SetWindowIcon(parts_->window.get(), icon.get());
}

// --- Events -----------------------------------------------------------------------------------------------

void Window::Parts::findSize() {
    int newWidth = 0, newHeight = 0;
    SDL_GL_GetDrawableSize(window.get(), &newWidth, &newHeight);
    // An empty size would leave the painter nothing to draw on, so the last real one is kept. An
    // unchanged size isn't reported again.
    if (newWidth <= 0 || newHeight <= 0 || (newWidth == width && newHeight == height)) return;
    width = newWidth;
    height = newHeight;
    // The painter has the new size before the event is queued, so whoever handles the event finds
    // both in step.
    painter->resize(width, height);
    report({.kind = RawInput::Kind::Resized, .position = {float(width), float(height)}});
}

void Window::Parts::followWishes() {
    engine::Pictures& wishes = engine::pictures();
    if (isFullScreen != wishes.isFullScreen) {
        isFullScreen = wishes.isFullScreen;
        SDL_SetWindowFullscreen(window.get(), isFullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    }
    // Taking the wish out of its place makes it count once. Left there, it would undo each
    // resizing by the player at the next call.
    if (const auto size = std::exchange(wishes.newSize, std::nullopt)) {
        SDL_SetWindowSize(window.get(), int(size->x), int(size->y));
    }
    // Before the events are read: what follows the click into a text field is meant for it.
    if (takesText != engine::input().expectsText()) {
        takesText = !takesText;
        (takesText ? SDL_StartTextInput : SDL_StopTextInput)();
    }
}

void Window::Parts::take(const SDL_Event& event) {
    using Kind = RawInput::Kind;
    // SDL counts left 1, middle 2, right 3, while the game counts left 0, right 1, middle 2.
    // Further buttons move down by one, so SDL's 4 becomes 3.
    const auto buttonNumber = [](int button) {
        return button == SDL_BUTTON_LEFT     ? 0
               : button == SDL_BUTTON_RIGHT  ? 1
               : button == SDL_BUTTON_MIDDLE ? 2
                                             : button - 1;
    };
    switch (event.type) {
        case SDL_QUIT:
            return report({.kind = Kind::Quit});
        case SDL_MOUSEMOTION:
            // Both position and movement turn y around, as SDL counts downwards: a pointer moved
            // up by 5 pixels has a yrel of -5 and is reported as +5.
            return report({.kind = Kind::MouseMoved,
                           .position = fromBelow(event.motion.x, event.motion.y),
                           .movement = {float(event.motion.xrel), -float(event.motion.yrel)}});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return report({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::MouseDown : Kind::MouseUp,
                           .number = buttonNumber(event.button.button),
                           .position = fromBelow(event.button.x, event.button.y)});
        case SDL_MOUSEWHEEL:
            return report({.kind = Kind::Wheel, .movement = {event.wheel.preciseX, event.wheel.preciseY}});
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            // The system repeats a held key. Only the first press passes, so that each KeyDown
            // stands for a real one.
            if (event.key.repeat) return;
            const bool isDown = event.type == SDL_KEYDOWN;
            // The layout may change while a key is held.
            std::string& name = pressedKeys[event.key.keysym.scancode];
            // The name is written on the way down and merely read on the way up, so both events
            // carry the same one. A release whose press wasn't seen here has an empty name.
            if (isDown) name = nameOf(event.key.keysym);
            return report({.kind = isDown ? Kind::KeyDown : Kind::KeyUp, .text = name});
        }
        case SDL_TEXTINPUT:
            return report({.kind = Kind::Text, .text = event.text.text});
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return report({.kind = event.type == SDL_FINGERDOWN ? Kind::TouchDown
                                   : event.type == SDL_FINGERUP ? Kind::TouchUp
                                                                : Kind::TouchMoved,
                           .number = event.tfinger.fingerId,
                           .position = fromBelow(event.tfinger.x, event.tfinger.y)});
        // Window events have a second kind inside them, which the switch below sorts out.
        case SDL_WINDOWEVENT:
            break;
        default:
            return;
    }
    switch (event.window.event) {
        // SDL sends this for changes by the player and by the program alike, so the calls in
        // followWishes end up here too.
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return findSize();
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            return report({.kind = Kind::FocusGained});
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return report({.kind = Kind::FocusLost});
        case SDL_WINDOWEVENT_MINIMIZED:
            // While minimised, the game no longer keeps the screen awake. Being restored turns
            // that around.
            isMinimised = true;
            SDL_EnableScreenSaver();
            return report({.kind = Kind::Minimised});
        case SDL_WINDOWEVENT_RESTORED:
            isMinimised = false;
            SDL_DisableScreenSaver();
            return report({.kind = Kind::Restored});
        default:
            return;
    }
}

void Window::takeEvents() {
    // Wishes go first, so that size changes they cause can already be among the events polled
    // next.
    parts_->followWishes();
    SDL_Event event;
    while (SDL_PollEvent(&event)) parts_->take(event);
    const bool isLocked = engine::input().isCursorLocked();
    // Only a change reaches SDL, as entering the relative mode also throws away the pointer's
    // movements below.
    if (isLocked != parts_->isCursorLocked) {
        parts_->isCursorLocked = isLocked;
        SDL_SetRelativeMouseMode(isLocked ? SDL_TRUE : SDL_FALSE);
        if (isLocked) {
            // The first report may hold all the way that the pointer went outside of the window.
            SDL_PumpEvents();
            SDL_FlushEvent(SDL_MOUSEMOTION);
        }
    }
}

// --- Pictures ---------------------------------------------------------------------------------------------

/// Once it has been too slow for a while it stays so.
void Window::Parts::judge(float milliseconds) {
    constexpr float kSlow = 12;
    // Nine slow frames and then one of 8 ms bring the count back to 0; ten in a row end the
    // counting. Were it to go on, the time saved without smooth edges could switch them on again,
    // and the picture would flicker between the two.
    if (hasTimeForEdges()) slowFrames = milliseconds > kSlow ? slowFrames + 1 : 0;
}

/// The first that stands beside a camera of the window; null without one.
static const engine::Material* imageEffectOf(const std::vector<engine::Camera*>& cameras) {
    // paint hands the cameras over sorted, so the first is the one of least depth. Cameras that
    // draw into a picture of their own don't count.
    for (const engine::Camera* camera : cameras) {
        for (const auto& effect : camera->object().components<engine::ImageEffect>()) {
            if (!camera->picture && effect->isEnabled()) return effect->material.get();
        }
    }
    return nullptr;
}

void Window::paint() {
    Parts& parts = *parts_;
    // A copy, because hidden cameras are removed and the rest sorted without touching the
    // session's own list.
    std::vector<engine::Camera*> cameras(engine::drawing().cameras().begin(),
                                         engine::drawing().cameras().end());
    const engine::DrawList& overlay = engine::drawing().overlay();
    const std::optional<int> cover = overlay.lastCover(engine::input().screenSize());
    // Now and then a hidden scene is drawn all the same, or its first picture would wait for all that is in
    // it.
    constexpr int kFramesBetweenHidden = 30;
    // With a cover, the window's cameras are drawn only in frames 0, 30, 60 and so on. Those that
    // draw into pictures stay, as their results may be used elsewhere.
    if (cover && parts.frames % kFramesBetweenHidden != 0)
        std::erase_if(cameras, [](const engine::Camera* camera) { return !camera->picture; });
    // The deeper camera is drawn later and so over the others. A stable sort keeps cameras of
    // equal depth in their given order, which would otherwise be free to change from frame to
    // frame.
    std::ranges::stable_sort(cameras, {}, [](const engine::Camera* camera) { return camera->depth; });
    parts.painter->begin();
    const engine::Color black = engine::Color::black();
    std::vector<DrawItem*> nothing;
    const bool hasScene =
        std::ranges::any_of(cameras, [](const engine::Camera* camera) { return !camera->picture; });
    // No camera will fill the window now, so it is painted black as the ground for the overlay.
    if (!hasScene) parts.painter->paint({0, 0, 1, 1}, &black, nothing);
    // Cameras with pictures come first, so that the scene and the overlay can show this frame's
    // result. A picture of width 0 has no room to draw in.
    for (const engine::Camera* camera : cameras) {
        if (!camera->picture || camera->picture->width() == 0) continue;
        parts.painter->beginPicture(parts.gpu->drawnPicture(*camera->picture));
        parts.scene->draw(*camera);
        parts.painter->endPicture();
    }
    const float scale = engine::drawing().sceneScale();
    const engine::Material* effect = imageEffectOf(cameras);
    const bool isSmooth = !engine::drawing().isSimple() && parts.hasTimeForEdges();
    // The detour through a picture of its own is needed for a reduced scale, an image effect or
    // smooth edges. At scale 1 with neither of the others, the scene is drawn straight to the
    // window.
    const bool isEnlarged = hasScene && (scale < 1 || effect || isSmooth);
    if (isEnlarged) parts.painter->beginSmaller(scale, isSmooth);
    for (const engine::Camera* camera : cameras) {
        if (!camera->picture) parts.scene->draw(*camera);
    }
    // The scene is brought to full size before the overlay is drawn, so texts and buttons are
    // touched neither by the scale nor by the effect.
    if (isEnlarged) parts.scene->enlarge(parts.painter->endSmaller(), effect);
    parts.overlay->draw(overlay, cover.value_or(0));
    parts.painter->end();
}

void Window::draw() {
    // The clock encloses the painting alone. Stills and the wait in the swap would make a fast
    // card look slow to judge.
    parts_->gpuClock->begin();
    paint();
    parts_->gpuClock->end();
    engine::pictures().gpuTime = parts_->gpuClock->milliseconds();
    parts_->judge(engine::pictures().gpuTime);
    // Stills are read before the swap, after which the contents of the back buffer are undefined.
    // The list is emptied first, so each request is answered once; one whose target is gone is
    // dropped.
    for (const engine::Still& still : std::exchange(engine::drawing().stills(), {})) {
        if (still.into)
            still.into->setPixels(still.width, still.height,
                                  parts_->painter->still(still.width, still.height));
    }
    SDL_GL_SwapWindow(parts_->window.get());
    constexpr int kFramesBetweenCleaning = 120;
    // The frames counted here also set the rhythm for hidden scenes in paint. Cleaning comes at
    // 120, 240 and so on, not at the very first frame.
    if (++parts_->frames % kFramesBetweenCleaning == 0) parts_->gpu->dropUnused();
}

void Window::savePicture(const std::string& path) {
    paint();  // the picture of the last frame went to the screen and can't be read back
    // Read at the window's full size from what was just painted. Nothing is swapped or counted, so
    // neither the screen nor the timing notices.
    const std::vector<engine::Color32> pixels = parts_->painter->still(parts_->width, parts_->height);
    engine::writeFile(path, engine::packPng(parts_->width, parts_->height, pixels.data()));
}

}  // namespace display
