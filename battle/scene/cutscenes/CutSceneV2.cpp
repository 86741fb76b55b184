/*
 * Plays a prepared sequence in place of the player's view. StartCutScene hides the player, wakes
 * the item, casts its actors and sets the sequence going; the item's frame then watches the time
 * and asks for the end. Undo puts the item back to sleep and shows the player again.
 */
#include "battle/scene/cutscenes/CutSceneV2.h"

#include "battle/hud/Shown.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/cutscenes/CutSceneAction.h"
#include "battle/scene/routes/QRoute.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/SequencePlayer.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void CutSceneItemV2::created() {
    // The sequence must wait for StartCutScene, which casts the actors first.
    player->playsOnCreation = false;
}

void CutSceneItemV2::Init() {
    // Without roles the routes aren't prepared either.
    if (RovivuActions.empty()) return;
    for (const Handle<QRoute>& route : Path) route->CalculateSegments();
    InitRovivuAction();
    StartRovivuAction();
}

void CutSceneItemV2::InitRovivuAction() {
    RovivuInCutscene = RovivuCutscene::Cast(RovivuActions);
}

void CutSceneItemV2::StartRovivuAction() {
    for (const Handle<RovivuCutscene>& actor : RovivuInCutscene) actor->Action();
}

void CutSceneItemV2::DestroyRovivus() {
    for (const Handle<RovivuCutscene>& actor : RovivuInCutscene) SetShown(actor, false);
}

void CutSceneItemV2::frame() {
    constexpr float kEndsEarlier = 0.1f;
    // Ends 0.1 seconds early, so a sequence of 12 seconds is over at 11.9 and the check doesn't
    // depend on a frame that hits the very end.
    if (player->time() >= player->duration() - kEndsEarlier) CutSceneManager::CutSceneDone();
}

void CutSceneV2::StartCutScene() {
    if (!cutsceneitemv2) return;
    CutSceneManager::isPlayingCutScene() = true;
    // A scale of zero makes the player invisible while the object stays active; Undo sets it back
    // to one.
    QSystem::instance()->state.player->object().setLocalScale({});
    cutsceneitemv2->object().setActive(true);
    cutsceneitemv2->Init();
    SequencePlayer& sequence = *cutsceneitemv2->player;
    log::info(format("StartCutScene cutsceneitemv2.player {0} {1} {2}", sequence.isActiveAndEnabled(),
                     sequence.object().isActive(), sequence.isPlaying() ? "Playing" : "Paused"));
    // Waking the item may already have started the sequence, and then it isn't rebuilt.
    if (sequence.isPlaying()) return;
    sequence.rebuild();
    sequence.play();
}

void CutSceneV2::Undo() {
    if (cutsceneitemv2) {
        cutsceneitemv2->object().setActive(false);
        cutsceneitemv2->DestroyRovivus();
    }
    PlayerController& player = *QSystem::instance()->state.player;
    player.object().setLocalScale(Vector3::one());
    player.StartRotate();
}

DESCRIBE(CutSceneItemV2, Component) {
    FIELDS(player, RovivuActions, Path);
}
DESCRIBE(CutSceneV2, ICutScene) {
    FIELDS(cutsceneitemv2);
}

}  // namespace QProject
