/*
 * Sends button presses of the settings through the director's events and checks that the store set
 * on GUIManager receives the kind of action together with its data.
 */
#include <gtest/gtest.h>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/SettingViewActionEvent.h"

namespace {

using namespace QProject;

TEST(SettingActions, reachTheStoreOfTheSettings) {
    Session session;
    const Handle<GUIManager> screens = create("Screens")->add<GUIManager>();
    SettingViewData data;
    data.SliderSensitive = 0.7f;
    const auto press = [&](const char* button) {
        GameDirector::Events().HandleEvent(SettingViewActionEvent(Query::Create(button), data));
    };
    press("Accept");  // nobody keeps them yet

    std::string taken;
    screens->_settingStore = [&](const SettingViewActionEvent& action) {
        taken += std::to_string(int(action.ActionType)) + ":" + std::to_string(action.Data.SliderSensitive);
    };
    press("copyid");
    // Only one entry: the earlier Accept was dropped and not kept for the store. The float is
    // printed with six decimals.
    EXPECT_EQ(taken, "7:0.700000");
    // An unknown button name is an error and not silently ignored.
    EXPECT_ANY_THROW(press("Dance"));
}

}  // namespace
