#pragma once

#include <memory>
#include <string>

#include "engine/session/Session.h"

namespace engine {
class Sprite;
}

namespace display {

/// The game's window: shows the session and reports what the player does. One session can be shown at a time.
class Window : public engine::Display {
public:
    /// One that `fitsScreen` is smaller where the screen has no room for that size. Throws an Error that says
    /// what to do when no window can be opened.
    Window(const std::string& title, int width, int height, bool fullScreen, bool fitsScreen = false);
    ~Window() override;

    /// Hands everything that happened since the last call to the session's input.
    void takeEvents();
    bool isMinimised() const;
    /// What task bars show for the game.
    void setIcon(const engine::Sprite& picture);

    void draw() override;
    /// Writes what is shown as a PNG file.
    void savePicture(const std::string& path);

private:
    void paint();
    struct Parts;
    std::unique_ptr<Parts> parts_;
};

}  // namespace display
