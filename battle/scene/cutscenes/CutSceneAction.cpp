/*
 * Turns the roles of a cut-scene into actors: for each usable role it copies a random template,
 * parks the copy out of view and ties it to the role. The descriptions at the end name the enum
 * values and the role's fields.
 */
#include "battle/scene/cutscenes/CutSceneAction.h"

#include "battle/Gameplay.h"
#include "battle/scene/routes/QRoute.h"
#include "engine/animation/AnimationClip.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/sound/SoundClip.h"

namespace QProject {

List<Handle<RovivuCutscene>> RovivuCutscene::Cast(const List<Handle<CutSceneAction>>& roles) {
    List<Handle<RovivuCutscene>> actors;
    for (const Handle<CutSceneAction>& role : roles) {
        // A role without templates gets no actor, nor does one whose copy fails, so the result can
        // be shorter than the list of roles and their indices needn't match.
        if (!role || role->RovivuCutscene.empty()) continue;
        const Handle<SceneObject> body = world().copy(sharedRandom().pick(role->RovivuCutscene));
        if (!body) continue;
        body->place(Gameplay::ROVIVU_HIDDEN_PLACE, role->object().rotation());
        body->setActive(true);
        actors.add(body->getOrAdd<RovivuCutscene>());
        actors.last()->Init(role);
    }
    return actors;
}

using eMoveType = CutSceneAction::eMoveType;
using eActionType = CutSceneAction::eActionType;
DESCRIBE_ENUM(eMoveType, None, MoveOnPath);
DESCRIBE_ENUM(eActionType, None, Poison, Attack, AttackWindow);
DESCRIBE(RovivuCutscene, Component) {}
DESCRIBE(CutSceneAction, Component) {
    FIELDS(RovivuCutscene, Route, Speed, isLoopAnim, MoveType, ActionType, StartActionTime, StartTime,
           EndTime, ActionObject, ForceDir, Anim, Idle, Sounds, SoundTiming);
}

}  // namespace QProject
