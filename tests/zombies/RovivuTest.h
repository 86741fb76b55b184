/*
 * Gives tests a single zombie with a table, a pool and a system around it. The constructor fills
 * the table with three rows, builds the zombie and listens for its death. Spawn carries it through
 * its initialisation and starts its action, Pass lets time go by, and deaths counts the events
 * that concern this zombie alone.
 */
#pragma once

#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/core/GameSystem.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDeadEvent.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// The least that a kind has to do. It vanishes without dissolving.
class PlainRovivu : public RovivuBase {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Boomer; }
    void CacheStateManager() override {}

    void UpdateInit() override {
        RovivuBase::UpdateInit();
        // The base class moves the state on step by step. Ending earlier would skip its share of
        // the work.
        if (initRovivuState < InitState::INIT_STEP_SUB_1) return;
        initRovivuState = InitState::INIT_END;
        livingState = RovivuLivingState::ROVIVU_INIT_PENDING;
    }
};
// Rows of the table of zombies: 1000 hit points and limbs that can be lost, none at all, and 2.2.
inline constexpr int kDrifter = 101, kMannequin = 102, kFeather = 103;

/// A plain zombie that waits for its first life.
class RovivuTest : public testing::Test {
protected:
    RovivuTest() {
        AddRow(kDrifter, 1000, 3, true);
        AddRow(kMannequin, 0, 1, false);
        AddRow(kFeather, 2.2f, 1, false);
        create("RovivuPoolManager", create("System"))->add<RovivuPoolManager>();
        zombie = create("Zombie")->add<PlainRovivu>();
        QSystem::Events().AddEventHandler<&RovivuTest::OnDead>(this);
    }

    static void AddRow(int id, float hitPoints, std::uint16_t level, bool canBeCutOff) {
        RovivuRecord row;
        row.rovivuId = id;
        row.totalHP = hitPoints;
        row.level = level;
        row.canBeCutOff = canBeCutOff;
        row.strLocalScale = "1;1;1";
        row.assetDatabasePath = "Assets/Resources/Rovivus/Plain.prefab";
        const Shared<ConfigRovivu> table = ConfigManager::instance().configRovivu();
        // The first row empties the table, so kDrifter has to be added before the others, or it
        // would wipe them out.
        if (id == kDrifter) table->records.clear();
        table->BeginLoadAppend();
        table->records.add(Shared<RovivuRecord>::make(row));
        table->EndLoadAppend();
    }
    void OnDead(RovivuDeadEvent& event) {
        if (event.RovivuBase == Handle<RovivuBase>(zombie)) ++deaths;
    }

    void Spawn(int id = kDrifter) {
        // Despawning switches the object off, so a second life has to switch it on again.
        zombie->object().setActive(true);
        // Init only begins the work. The loop finishes it without frames, and stops at a despawned
        // zombie, which might never count as initialised.
        zombie->Init(id, 1, nullptr, 0);
        while (!zombie->isDespawned && !zombie->IsInitialized()) zombie->UpdateInit();
        zombie->StartAction(id, AppearanceType::Normal, {}, 0, 0);
    }
    void Pass(float seconds) {
        // Part of a frame counts as a whole one: 0.04 seconds take three frames, as 0.033 have
        // passed before the third.
        for (float time = 0; time < seconds; time += 1 / 60.0f) session.frame();
    }

    // Members are built in this order and destroyed in reverse, so the session is there before the
    // system and outlasts it.
    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<PlainRovivu> zombie;
    int deaths = 0;
};

}  // namespace QProject
