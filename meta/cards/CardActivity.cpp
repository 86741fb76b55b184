/*
 * Gives a card effect its life in the scene. Init starts the clock, places the effect and its
 * Owner and Target parts and plays the sound; MyUpdate counts the time down; frame keeps looping
 * sound and screen markers in step with the game; and Despawn gathers the parts for reuse. The two
 * data assets find the template for a kind.
 */
#include "meta/cards/CardActivity.h"

#include "battle/player/PlayerController.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundSource.h"
#include "meta/cards/effects/CardTargets.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

struct CardSides {
    // Kept in the session, so all effects share one count and the sides keep alternating between
    // them.
    int CounterLeftRight = 0;
};

template <class Effect>
Handle<Effect> TemplateOfStat(const List<Handle<SceneObject>>& templates, CardStat stat) {
    // Each template must carry the wanted component. The first match wins, and a kind without one
    // gives null.
    for (const Handle<SceneObject>& each : templates) {
        const Handle<Effect> effect = each->component<Effect>();
        if (effect->MyCardStat == stat) return effect;
    }
    return nullptr;
}

}  // namespace

Vector3 CardActivity::GetLocalPosLeftRight() {
    // An even count is right: the first call gives x = 0.1, the second -0.1, the third 0.1 again.
    const bool isRight = sessionState<CardSides>().CounterLeftRight++ % 2 == 0;
    return {isRight ? 0.1f : -0.1f, 0.1f, -0.1f};
}

void CardActivity::Init(const Handle<PlayerController>& player, const Handle<RovivuBase>& zombie) {
    CurTimeLive = TimeLive;
    // This comes first because Owner is then placed at the effect's own position.
    StandAt(player);
    if (Owner) {
        Owner->setPosition(object().position());
        Owner->setActive(true);
        if (zombie) CardTargets::FaceLevel(*Owner, zombie->object().position());
    }
    if (zombie && Target) {
        const Handle<RovivuPartDetectOnHit> part = zombie->GetPart(TargetPart);
        if (IsUI) {
            followUI = part ? part->object() : zombie->object();
            Target->setPosition(GuiManager::GetHPUIPosition(followUI->position() + UIOffset));
        } else if (part) {
            // As a child of the body part with no offset, Target moves along with the zombie.
            // Without such a part it is set down once at the zombie's position and stays there.
            Target->setParent(part->object());
            Target->setLocalPosition({});
        } else {
            Target->setPosition(zombie->object().position());
        }
        Target->setActive(true);
    }
    PlaySoundFX();
}

void CardActivity::PlaySoundFX() {
    // Muting is settled before play, so a switched-off sound is not heard even briefly.
    FollowSoundSetting();
    if (AudioSource) AudioSource->play();
}

void CardActivity::Despawn() {
    TakeBack(Owner);
    // Target may still hang on a zombie's body part; taking it back keeps it with this effect when
    // that zombie goes away.
    TakeBack(Target);
    if (AudioSource) AudioSource->stop();
    CurTimeLive = 0;
}

void CardActivity::MyUpdate(float seconds) {
    CurTimeLive -= seconds;
    // Repeated on each update so that changing the setting also reaches a sound already playing.
    FollowSoundSetting();
}

void CardActivity::frame() {
    if (AudioSource && AudioSource->loops) {
        const QSystem& system = *QSystem::instance();
        // A looping sound runs only during the action phase of a started, unfinished game and
        // resumes where it was paused.
        const bool isFought = system.gameCurState() == GameState::GAME_STATE_ACTION_PHRASE &&
                              system.state.isGameStarted && !system.state.isGameEnded;
        isFought ? AudioSource->resume() : AudioSource->pause();
    }
    // The marker lives in screen space, so it must be placed again as the followed object or the
    // view moves.
    if (IsUI && Target && followUI)
        Target->setPosition(GuiManager::GetHPUIPosition(followUI->position() + UIOffset));
}

void CardActivity::StandAt(const Handle<PlayerController>& player) {
    if (player) object().setPosition(CardTargets::FeetOf(*player));
}

void CardActivity::TakeBack(const Handle<SceneObject>& part) {
    if (!part) return;
    part->setParent(object());
    part->setActive(false);
}

void CardActivity::FollowSoundSetting() {
    if (AudioSource) AudioSource->isMuted = !IsSoundEffectOn();
}

Handle<CardActivity> CardActivityScriptableObject::GetCardActivityByStat(CardStat stat) const {
    return TemplateOfStat<CardActivity>(ListCardActivity, stat);
}

Handle<CardAwakenActivity> CardAwakenActivityScriptableObject::GetCardAwakenActivityByStat(
    CardStat stat) const {
    return TemplateOfStat<CardAwakenActivity>(ListCardAwakenActivity, stat);
}

DESCRIBE(CardActivity, Component) {
    FIELDS(MyCardStat, TimeLive, PooledCount, Owner, Target, TargetPart, IsUI, UIOffset, AudioSource);
}
DESCRIBE(CardAwakenActivity, Component) {
    FIELDS(MyCardStat, TimeLive, PooledCount);
}
DESCRIBE(CardActivityScriptableObject, DataAsset) {
    FIELDS(DamageMultiply, ListCardActivity);
}
DESCRIBE(CardAwakenActivityScriptableObject, DataAsset) {
    FIELDS(ListCardAwakenActivity);
}

}  // namespace QProject
