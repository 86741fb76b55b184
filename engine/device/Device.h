#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/List.h"
#include "engine/device/RunProfile.h"
#include "engine/math/Rect.h"

namespace engine {

/// Where the upper edge of a phone points: in landscape to the left or to the right.
enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };

/// How the screen is held and worn. A window on a desk is as a new one says.
struct ScreenPose {
    ScreenOrientation orientation = ScreenOrientation::LandscapeLeft;
    float left = 0, bottom = 0, right = 0, top = 0;  ///< pixels that cut-outs take along the sides
    std::string headset;  ///< name of the head-mounted display that shows the game; empty: none
};

/// What the game's own settings file "application.json" says of it.
struct Application {
    std::string version = "1.0.0";  ///< three numbers
    std::string id = "com.tessaline";
};

/// The device that the game runs on, and the few things it can ask of it. Facts stay the same for a whole
/// run; a headless run takes all of them from its profile.
class Device {
public:
    Device();
    ~Device();

    // --- Hardware and player ------------------------------------------------------------------------------
    /// Unknown texts are empty, unknown numbers 0. Without a stated performance level the game works it out.
    const DeviceProfile& facts() const { return facts_; }
    std::int64_t freeMemory() const;  ///< in bytes, read anew; 0: unknown
    SystemLanguage language() const { return *facts_.language; }

    /// Finds out where the player is. Until the answer the country is empty.
    void askCountry(Handle<Object> owner = nullptr, std::function<void(const std::string&)> answer = {});
    const std::string& country() const { return country_; }  ///< two letters, as "DE"

    // --- Application --------------------------------------------------------------------------------------
    const Application& application() const { return application_; }
    /// The game is made for phones and goes their way everywhere: product tables, sign-in, server fields.
    static constexpr std::string_view platform() { return "Android"; }
    static constexpr bool isEditor() { return false; }

    /// Where the game keeps what must last: one folder for each installation. There when the call returns.
    const std::string& saveFolder();

    // --- Screen: the size changes only between frames -----------------------------------------------------
    int screenWidth() const;
    int screenHeight() const;
    Rect safeArea() const;  ///< free of cut-outs, in pixels
    ScreenOrientation orientation() const { return pose.orientation; }
    float dotsPerInch() const;  ///< 0: unknown
    ScreenPose pose;            ///< set by whoever knows better: a display, a test

    // --- What the game asks for ---------------------------------------------------------------------------
    /// Opens a web page, mail or store page outside the game, at the end of the frame. Anything else is
    /// refused: addresses come from servers, too.
    void open(std::string address);
    const List<std::string>& opened() const { return opened_; }  ///< so far; a headless run only keeps them

    void copy(std::string text);  ///< to the clipboard
    const std::string& copiedText() const { return copiedText_; }
    Event<const std::string&> copied;  ///< the window passes it on

    Event<> memoryLow;  ///< once, when hardly any is left; again after there was enough

    // --- For display and session --------------------------------------------------------------------------
    void setGraphics(std::string name, int memoryMb);
    void endFrame();

private:
    void watchMemory();
    void readMachine();
    void readApplication();
    std::string readUserId();

    const bool headless_;
    DeviceProfile facts_;
    std::string country_;
    Application application_;
    std::string saveFolder_;  ///< empty until it is asked for
    bool saveFolderIsTemporary_ = false;
    int framesToMemoryCheck_ = 0;
    bool isMemoryLow_ = false;
    std::string copiedText_;
    List<std::string> toOpen_;
    List<std::string> opened_;
    std::vector<int> openers_;  ///< processes that bring up pages
};

Device& device();

}  // namespace engine
