#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
}

namespace QProject {

class UltimateStreakStepItem;

/// One who climbs the ultimate streak's ladder.
class UltimateStreakPlayer : public Component {
public:
    // Set in the template.
    Handle<SceneObject> goYou;
    Handle<Image> imgAvatar, imgKhung, imgDied;  ///< picture, frame, and the shadow over who is out
    Handle<SceneObject> transPlayer;             ///< moves up and down

    void SetPlayer(int playerid, const std::string& avatar);
    int PlayerId() const { return _playerid; }
    bool IsOut() const { return died; }

    void UpdatePos(UltimateStreakStepItem& step);  ///< stands there
    void ForceDied();                              ///< is no longer to be seen
    /// Jumps there after a moment, or falls out of the race.
    void UpdateMoveToStreak(UltimateStreakStepItem& next, bool isAlive);

    void enabled() override;
    void disabled() override { bobbing.stop(); }

private:
    bool IsPlayer() const { return _playerid == 0; }
    float SizeOn(const UltimateStreakStepItem& step) const;
    void JumpTo(UltimateStreakStepItem& next);
    void FallOut();
    void Rest();  ///< most can't stand still
    void Bob();

    int _playerid = 0;
    std::string _avatar;
    bool died = false, isRestless = false;
    Tween bobbing;
};

}  // namespace QProject
