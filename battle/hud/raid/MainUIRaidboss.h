#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The player's rank and points in the older raid. Both flash when the rank changes.
class MainUIRaidboss : public Component {
public:
    // Set in the template.
    Handle<SceneObject> panel;
    Handle<Label> raidbossRankValue, raidbossScoreValue;
    Handle<Label> raidbossRankLb, raidbossScoreLb;  ///< their captions

    void Init(const Handle<Component>& hud);  ///< on which the flash runs
    void SetActive(bool active);
    void UpdateRaidbossRank(int oldRank, int newRank);  ///< 0 leads
    void UpdateRaidbossScore(float value);

private:
    static constexpr float tweenDuration = 0.2f;
    Routine Flash();

    Handle<TweenComponent> rankScale, rankColor, scoreScale, scoreColor;
    Handle<Component> mainUIEvent;
    RoutineHandle runningAnim;
};

}  // namespace QProject
