/*
 * Gives battle tests one running field and the steps they share: spawn a zombie, wait for an
 * animation, measure a hit, fire, and remove. The waits let battle time pass until a condition
 * holds or a limit in seconds runs out, so calling them moves the whole battle on.
 */
#pragma once

#include <gtest/gtest.h>

#include "battle/hud/MainUIEvent.h"
#include "battle/weapons/GunController.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/Camera.h"
#include "tests/zombies/kinds/KindBattle.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// A battle for one kind's own rules; no test may log an error.
class SecondField : public testing::Test {
protected:
    void TearDown() override { EXPECT_EQ(KindBattle::Errors(), ""); }

    template <class Kind = RovivuNormalNew>
    Handle<Kind> Come(int id, const std::string& script = "0") {
        const Handle<RovivuBase> zombie = field.Spawn(id, 0, script);
        // The result is not checked: after 1 second the zombie is handed over whether or not it
        // has started.
        field.RunUntil([&] { return zombie->isStartedAction; }, 1);
        return zombie.as<Kind>();
    }
    bool Plays(const Handle<RovivuBase>& zombie, NameId state, float within = 40) {
        const Handle<Animator> animator = zombie->object().component<Animator>();
        return field.RunUntil([&] { return animator->state().is(state); }, within);
    }
    /// Harm that the player takes with the next hit.
    double NextHit(float within = 40) {
        const double before = field.damageTaken;
        field.RunUntil([&] { return field.damageTaken > before; }, within);
        // Comes out as 0 when nothing hit in time.
        return field.damageTaken - before;
    }
    /// One real shot from the player's eye, without spread.
    void FireAt(const Vector3& point) {
        SceneObject& eye = field.player()->mainCamera->object();
        // Twice as far from the eye as the point, so the shot's end lies behind the target and not
        // on it.
        const Vector3 beyond = point + (point - eye.position());
        MainUIEvent::instance()->FireDoneEventByOther(field.player(), eye, beyond, 10, GunType::Normal,
                                                      field.player()->gun);
    }
    void Remove(const Handle<RovivuBase>& zombie) {
        zombie->DeadImmediately();
        ASSERT_TRUE(field.RunUntil([&] { return zombie->isDespawned; }, 10));
    }

    KindBattle field;
};

}  // namespace QProject
