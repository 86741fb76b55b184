/*
 * Answers an attacker with one beam, or several when awakened. The card's Init settles the number,
 * copies beams until there are enough and fires the first; MyUpdate fires the others, one after
 * each delay. StartBeam deals the damage once through Reflect, while the beam itself is only for
 * show: its frame follows the zombie and takes the width along a curve.
 */
#include "meta/cards/effects/ReflectRovivu.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/GameState.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/QSystem.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/effects/CardTargets.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// --- One beam ---------------------------------------------------------------------------------------------

void ReflectRovivu::created() {
    if (!widths.empty()) return;  // a copy of one that has faded
    // Follow overwrites the width of the lines, so the authored values are kept here for the curve
    // to scale.
    for (const Handle<LineRenderer>& line : Lines) widths.add(line->width);
}

void ReflectRovivu::Init(const Handle<RovivuBase>& aim, const Vector3& from, RovivuPart aimedPart) {
    zombie = aim;
    part = aimedPart;
    counter = 0;
    object().setPosition(from);
    object().setActive(true);
    // Both ends start at the muzzle; Follow then moves point 1 to the zombie, while point 0 stays.
    for (const Handle<LineRenderer>& line : Lines) line->setPoints({from, from});
    Follow();
    muzzle->play();
    Hit->play();
}

void ReflectRovivu::frame() {
    // With a speed of 5, the curve gets from 0 to 1 in 0.2 seconds.
    counter += clock().deltaTime() * speed;
    Follow();
}

void ReflectRovivu::Follow() {
    for (int i = 0; i < Lines.size(); ++i) Lines[i]->width = widths[i] * curve.evaluate(counter);
    // If the zombie is gone, the beam keeps its last end and still changes its width.
    if (!zombie) return;
    const Vector3 end = CardTargets::PartCentre(*zombie, part);
    for (const Handle<LineRenderer>& line : Lines) line->setPoint(1, end);
    Hit->object().setPosition(end);
    Hit->object().setUp(object().position() - end);
}

DESCRIBE(ReflectRovivu, Component) {
    FIELDS(muzzle, Hit, curve, Lines, speed, widths);
}

// --- The card ---------------------------------------------------------------------------------------------

void CardActivity_ReflectRovivu::Init(const Handle<PlayerController>& owner,
                                      const Handle<RovivuBase>& attacker) {
    // Remains 0 for the two excluded kinds and for a missing attacker, which leaves the card no
    // life.
    CurTimeLive = 0;
    for (const Handle<ReflectRovivu>& beam : ListReflectRovivu) beam->object().setActive(false);
    if (!attacker || attacker->ROVIVU_TYPE() == RovivuModel::Toad ||
        attacker->ROVIVU_TYPE() == RovivuModel::Boomer)
        return;
    player = owner;
    zombie = attacker;
    Target = nullptr;
    CardActivity::Init(player, zombie);
    time = 1;
    if (const auto awakened =
            CardSystemController::ActiveCardAwaken(CardStat::ReflectRovivu, player, zombie)) {
        // With an awakened `Output0` of 2 there are three beams, and the card lives three times as
        // long to fit them in.
        time += int(awakened->Output0);
        delay = float(awakened->Output1);
        CurTimeLive = TimeLive * float(time);
    }
    while (ListReflectRovivu.size() < time)
        ListReflectRovivu.add(
            world().copy(ListReflectRovivu.first()->object(), object())->component<ReflectRovivu>());
    StartBeam();
}

void CardActivity_ReflectRovivu::MyUpdate(float seconds) {
    CardActivity::MyUpdate(seconds);
    // The check of `time` guards the index in StartBeam, which counts down before it reads the
    // list.
    if ((counter += seconds) >= delay && time > 0 && player && zombie) StartBeam();
}

void CardActivity_ReflectRovivu::StartBeam() {
    counter = 0;
    const Vector3 from = player->mainCamera->object().toWorld(GetLocalPosLeftRight());
    // Beams are used from the back: with `time` at 3, the indices are 2, 1 and 0.
    ListReflectRovivu[--time]->Init(zombie, from, TargetPart);
    Reflect();
}

void CardActivity_ReflectRovivu::Reflect() {
    if (zombie->isDead()) return;
    double damage = Output0 * CardSystemController::GetDamageMultiply();
    if (QSystem::instance()->missiontype() != MissionType::RaidBoss_QV2)
        damage = std::min(damage, zombie->curTotalHP() - 1);
    if (damage > 1) CardTargets::Hurt(player, zombie, damage);
    zombie->PlayAnimBehitNoneCutStateBehit(RovivuPart::None, AnimSkill::Fire);
}

DESCRIBE(CardActivity_ReflectRovivu, CardActivity) {
    FIELDS(ListReflectRovivu);
}

}  // namespace QProject
