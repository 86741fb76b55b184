#pragma once

#include "core/Game.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

/// Shows developers for what share of a battle the frame rate lay in each band.
class FPSInfoDetail : public Component {
public:
    // Authored.
    List<Handle<Label>> lst_TextFPS;  ///< one for each band, named as in "Text_FPS_20"
    List<int> lst_fps;                ///< where each band begins, rising from 0
    Handle<SceneObject> go_GroupContainer;
    float fpsOffset = 9;  ///< width of a band, as it is shown

    void ClearFPSInfo();

    void started() override { ClearFPSInfo(); }
    void frame() override;

private:
    void CountSecond(int fps);
    void ShowShares();

    OrderedMap<int, int> dicFPS;  ///< seconds by band
    int totalCount = 0;           ///< seconds
    float timeCalculate = 1;      ///< until the next one is counted
};

}  // namespace QProject
