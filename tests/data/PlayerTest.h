/*
 * Sets up the smallest game the data tests can run in: a session, a few table rows and a QSystem
 * with its player. Fixtures derive from PlayerTest or rename it, add rows with Fill and then work
 * on system and User(). Tables and log are reached through global access, so the constructor
 * resets the log and the destructor restores its printing.
 */
#pragma once

#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

/// A game with a player who has two guns to choose from: the AK47 (12), whose skin 3 has five parts, and the
/// Colt (15).
class PlayerTest : public testing::Test {
protected:
    // The session comes first, as the tables and QSystem are made within it. The guns are in their
    // tables before QSystem is added, so that it finds them from the start.
    explicit PlayerTest(const RunProfile& profile = {}) : session(profile) {
        log::theLog().clear();
        log::theLog().setLowestLevel(Log::Level::Info);  // whatever earlier tests have set
        log::theLog().setPrinting(false);                // much is damaged on purpose
        Fill(ConfigManager::instance().configItem(), {Gun(12, "AK47", true), Gun(15, "Colt", false)});
        Fill(ConfigManager::instance().configItemSkin(), {Skin("AK47", 0, 0), Skin("AK47", 3, 5)});
        system = create("QSystem")->add<QSystem>();
    }

    ~PlayerTest() override { log::theLog().setPrinting(true); }

    // Replaces the rows of a table, so a test may fill the same one twice. Each row is copied into
    // an object of its own, and a change to the caller's row has no effect afterwards.
    template <class Table>
    static void Fill(Shared<Table> table, std::initializer_list<typename Table::Row> rows) {
        table->records.clear();
        table->BeginLoadAppend();
        for (const auto& row : rows) table->records.add(Shared<typename Table::Row>::make(row));
        table->EndLoadAppend();  // makes it searchable
    }

    static ItemConfig Gun(int id, const std::string& picName, bool isDefault) {
        ItemConfig gun;
        gun.idItem = id;
        gun.picName = picName;
        gun.isDefault = isDefault;
        return gun;
    }
    static WeaponSkinRecord Skin(const std::string& gun, int index, std::uint16_t parts) {
        WeaponSkinRecord skin;
        skin.picName = gun;
        skin.index = index;
        skin.numOfPart = parts;
        return skin;
    }

    /// The event's guns are the same.
    void EnterSpecialSpace() {
        // Both steps are needed: the table under its event name, and the controller's state that
        // says the player is inside.
        ConfigManager::instance().Store("EST_configItem", Hold(ConfigManager::instance().configItem()));
        create("Event")->add<EventShortTimeController>()->CurMyState =
            EventShortTimeController::MyState::InSpecialSpaceEvent;
    }

    // Declared before system, so that it is destroyed after it.
    Session session;
    Handle<QSystem> system;
    UserData& User() { return system->userData; }
};

}  // namespace QProject
