#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

class MyProgressBar;

/// A bar for the heat of a gun, with the damage that this costs. Guns no longer overheat between battles, so
/// nothing feeds it.
class OverHeatUIControl : public Component {
public:
    // Authored.
    Handle<MyProgressBar> myProgress;
    Handle<Label> lbPercentDecr;  ///< may be missing
    Color colorGreen = Color::fromBytes(45, 188, 62), colorOrange = Color::fromBytes(255, 128, 0);

    OrderedMap<int, float> dicPercentProgress, dicPercentDamage;  ///< by gun; from 0 to 1

    void SetData(int /*gunId*/) {}
    void RefreshInGame(int gunId);
    float GetPercentDamageIngame(int gunId);  ///< as it was when first asked

    void started() override;
    void enabled() override;
};

}  // namespace QProject
