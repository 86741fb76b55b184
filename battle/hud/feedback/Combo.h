#pragma once

#include <utility>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "ui/dialogs/GuiController.h"

namespace engine {
class Label;
}

namespace QProject {

/// The counter of kills in a row. It is told of kills and of the battle's end, but takes no part in play: it
/// counts nothing, stays hidden and grants no bonus.
class Combo : public Component {
public:
    /// That of the battle's controls; none outside of a battle.
    static Handle<Combo> Instance();

    // Authored.
    Handle<Label> kills, killsSub;         ///< the count and its shadow
    Handle<Label> plusGold, textPlusGold;  ///< the bonus and its caption
    Handle<SceneObject> backPlusGold;      ///< what lies behind them
    float timeCombo = 3;                   ///< seconds from one kill to the next

    Color baseNumberColor, baseKillsColor, basePlusGoldColor;  ///< as authored
    Vector3 lastBackPlusGoldLocalPos;                          ///< where the backing rests
    int maxCombo = 0;
    std::uint8_t currentCombo = 0;
    float currentTimeCombo = 0;  ///< how long the combo has run
    bool showPlusGold = false, inVisiblePlusGold = false;

    static void PlusCombo() {}  ///< a kill, which it doesn't count
    static void EndCombo();
    /// The reward for a count, and the battle's multiplier that is in it.
    static std::pair<int, int> GetComboReward(int cur);

    // For tweens of the backing.
    Vector3 backPosition() const;
    void SetBackPosition(const Vector3& position);
    void FinishMove() { inVisiblePlusGold = true; }
    void FinishScale();

    void started() override;
};

/// Makes the combo's screen.
class ComboController : public GuiController {
public:
    Handle<Combo> combo;

    Handle<SceneObject> Init() override;
};

}  // namespace QProject
