/*
 * Brings the game to its map with the quest point usable, and gives quest tests short ways to tap
 * widgets, open the daily quests, and fill or finish the player's list. A tap goes from a widget's
 * box to a screen position and into the session, followed by a wait in which the game reacts.
 * Panel and Row dereference the panel's instance, so the quest screen has to be there before they
 * are used.
 */
#pragma once

#include <utility>

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/QuestFlow.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/quests/screen/DailyQuestUI.h"
#include "tests/outside/Outside.h"
#include "tests/ui/Widgets.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

/// The game on its map, with the quests open to the player, and fingers.
class QuestGame : public Outside {
protected:
    // The values are written after Start and before the wait, so the map can take them up within
    // that second. FirstShow is off to keep the guided first visit out of the way; a test that
    // wants it turns it on again.
    void SetUp() override {
        Start();
        QuestFlow::FirstShow = false;
        User().HighestMissionWonId() = ControlMapHelper::GetMissionUnlockByFunctionName("Quest");
        User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
        Wait(1);
    }

    // Takes the middle of the box, since the object's own position need not lie there. A rect from
    // (0, 0) to (200, 80) gives (100, 40) before the conversion.
    static Vector2 PlaceOf(const SceneObject& widget) {
        const Vector2 middle = widget.box()->rect().center();
        const Vector3 place = widget.toWorld({middle.x, middle.y, 0});
        return canvases().toScreen({place.x, place.y});
    }
    void Touch(const SceneObject& widget, float thenWait = 1.5f) {
        // A failed ASSERT leaves only this function: the tap is dropped, but the calling test goes
        // on.
        ASSERT_TRUE(widget.isActive()) << widget.name();
        tapAt(*session, PlaceOf(widget));
        Wait(thenWait);
    }
    void Touch(const Handle<Button>& button, float thenWait = 1.5f) { Touch(button->object(), thenWait); }

    static Handle<ControlPointMap2DCtrl> QuestPoint() {
        return *ControlMapView::instance()->MapPoints().find(
            [](const auto& one) { return one->funcName == "Quest"; });
    }
    void OpenQuests() {
        Touch(QuestPoint()->object(), 2);
        ASSERT_TRUE(GUIManager::IsCurrentView("Screen_DailyQuestView"));
    }
    static DailyQuestPanel& Panel() { return *DailyQuestPanel::Instance(); }
    static DailyQuestUI& Row(int index) { return *Panel().listDailyQuestItem[index]; }

    /// The player's list holds just these; they pay 1,000 cash and no gold.
    static List<Shared<DailyQuestData>> Give(const List<std::pair<DailyQuestType, int>>& quests) {
        List<Shared<DailyQuestData>> given;
        for (const auto& [kind, objective] : quests) {
            const auto quest = Shared<DailyQuestData>::make();
            quest->questType = kind;
            quest->descriptionId = 7243;
            quest->counterObjective = objective;
            quest->rewardMoney = 1000;
            given.add(quest);
        }
        User().dailyQuestData().clear();
        User().dailyQuestData().addRange(given);
        // These are the same quest objects that the player's list holds, so a test can follow
        // their progress here.
        return given;
    }
    static void FinishAll() {
        for (const auto& quest : DailyQuestManager::GetIncompleteQuest())
            DailyQuestManager::Counter(quest->questType, quest->counterObjective);
    }
};

}  // namespace QProject
