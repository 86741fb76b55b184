/*
 * Checks how values are grouped for statistics and that notifiers write what appears on the screen
 * to the log, where test programs can read it.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/framework/reports/AutomationNotifier.h"
#include "ui/framework/reports/LogEvent.h"
#include "ui/framework/reports/Statistics.h"

namespace {

using namespace engine;
using namespace Wrenkit;

TEST(Reports, valuesAreGrouped) {
    // A value falls to the highest limit that is not above it, or to 0 below the first one. Steps
    // round towards zero, so -47 becomes -40.
    EXPECT_EQ(Statistics::GroupingValue(45, {0, 10, 30, 60}), 30);
    EXPECT_EQ(Statistics::GroupingValue(60, {0, 10, 30, 60}), 60);
    EXPECT_EQ(Statistics::GroupingValue(5, {10, 30}), 0);
    EXPECT_EQ(Statistics::GroupWithStep(-47, 10), -40);
    EXPECT_EQ(Statistics::GroupWithStep(47, 0), 0);
    EXPECT_EQ(LogEvent("Shot", 2.5f).Param("Gun", "AK47")["Value"], "2.5");
    EXPECT_EQ(LogEvent("Shot", 2.5f).Value(), 2.5f);
}

TEST(Reports, whatAppearsIsToldToTestPrograms) {
    Session session;
    log::theLog().clear();
    log::theLog().setLowestLevel(Log::Level::Info);
    const Handle<ViewNotifier> view = create("View")->add<ViewNotifier>();
    view->message = "Shop";
    // The message was set after the notifier had been added, so it is switched off and on to
    // report again with its text.
    view->setEnabled(false);
    view->setEnabled(true);
    EXPECT_TRUE(log::theLog().contains("]Automation Started"));
    EXPECT_TRUE(log::theLog().contains("]View:Shop"));
    const Handle<ButtonNotifier> button =
        create("Button")->add<ButtonNotifier>();  // in the middle of the screen
    button->message = "Buy";
    button->setEnabled(false);
    button->setEnabled(true);
    EXPECT_TRUE(log::theLog().contains("]Button:Buy:(0.50, 0.50)"));
}

}  // namespace
