#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

class HintVeil;
class MainUIEvent;

/// A lesson that halts the battle until the player has used a control. It stands in the screen of the battle.
/// However it ends, the battle goes on.
class BattleHint : public Component {
public:
    static Handle<BattleHint> Current();  ///< the one that holds the battle now
    /// While a hint is up, only the control that it teaches works; by its key, too.
    static bool Allows(const SceneObject& control);

    Handle<HintVeil> imgFade;    ///< set in the template
    Handle<SceneObject> taught;  ///< the control that ends it; none: the aim

    void disabled() override;

protected:
    Handle<MainUIEvent> Hud() const;
    static Routine WaitForBattle();
    /// Its end is on the way, and nothing can be learned any more.
    static bool IsDecided();
    /// The battle runs, and the hands are free.
    static bool IsCalm();

    /// Time and view stand still, at once or after so many real seconds.
    void Freeze(const Handle<SceneObject>& control, float seconds = 0);
    void Thaw(float seconds = 0);
    bool IsFrozen() const { return isFrozen; }

private:
    struct Holding {
        List<Handle<BattleHint>> hints;
    };
    void ChangeTimeScale(float to, float seconds);

    bool isFrozen = false;
    Tween timeChange;
};

}  // namespace QProject
