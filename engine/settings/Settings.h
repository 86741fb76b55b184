#pragma once

namespace engine {

/// Stored settings of the player.
class Settings {
public:
    Settings();
    ~Settings();
    void endFrame();
};

Settings& settings();

}  // namespace engine
