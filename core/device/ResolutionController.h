#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

struct Resolution {
    int width = 0;
    int height = 0;
    bool operator==(const Resolution&) const = default;
};

/// Battles are drawn with fewer pixels on weak devices, and everything more simply on the weakest.
class ResolutionController : public Component {
public:
    // One entry for each performance type.
    List<float> resolutionsRatio = {0.67f, 0.8f, 1};
    List<int> minHeightResolutionRange = {720, 900, 0};

    List<Resolution> resolutions;  ///< the same in pixels of the window

    void Init(Resolution screen);
    /// Of a touch's way to what the player sees: touches are in the window's pixels, whatever is drawn.
    static constexpr float GetCurrentResolutionsRatio() { return 1; }

    void UseForBattle();
    void UseForScreens();        ///< the last entry, which is the whole resolution
    void UseHeight(int height);  ///< in pixels; for developers, until one of the others comes

    void frame() override;  ///< follows the window, which may be resized or fill the screen at any time

private:
    Resolution Scaled(Resolution screen, int type) const;
    void Use(int type);

    Resolution window;   ///< in the last frame
    int typeInUse = -1;  ///< none yet
};

}  // namespace QProject
