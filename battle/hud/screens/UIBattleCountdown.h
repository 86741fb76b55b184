#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// 3, 2, 1 and "FIGHT!" before a raid.
class UIBattleCountdown : public Component {
public:
    // Authored.
    Handle<Label> label;
    Handle<TweenComponent> tweenAlpha, tweenScale;  ///< bring each word in

    void Show();
    void Hide() { object().setActive(false); }

private:
    Routine CountDown(int from);
    void Say(const std::string& word);
};

}  // namespace QProject
