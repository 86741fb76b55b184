#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "core/definitions/GameState.h"
#include "engine/object/Component.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace QProject {

/// Lets the player choose how finely zombies are drawn.
class GuiSpawnRovivuEvent : public Component {
public:
    Handle<Toggle> cbHighPoly, cbMidPoly, cbLowPoly;  ///< authored
    RovivuQuality nextQuality = RovivuQuality::None;  ///< the one that is marked

    void SetQualityHigh() { Mark(RovivuQuality::High); }
    void SetQualityMid() { Mark(RovivuQuality::Mid); }
    void SetQualityLow() { Mark(RovivuQuality::Low); }
    void OnClick(const std::string& widget);  ///< by its name

    void started() override;

private:
    void Mark(RovivuQuality quality);
    void Confirm();
};

}  // namespace QProject
