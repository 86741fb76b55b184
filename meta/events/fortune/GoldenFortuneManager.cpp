/*
 * Owns the stored record of the running event and moves it from one event to the next. CurrentData
 * begins the first event on demand, while the component's frame replaces an event that has passed;
 * both go through Begin, which writes a fresh record and saves it. What needs no saving, such as
 * the type of the prize being handed over, lives in the session's state.
 */
#include "meta/events/fortune/GoldenFortuneManager.h"

#include <optional>

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/MapGreetings.h"
#include "meta/liveops/EventStatusController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/passes/EventID.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr StoredRecord<GoldenFortuneData> kCurrentFortune{"GoldenFortuneData"};

struct FortuneRun {
    Handle<GoldenFortuneManager> instance;
    ItemType rewardType = ItemType::NONE;
    std::optional<int> missionUnlock;
    GoldenFortuneData emptyData;
};

}  // namespace

Handle<GoldenFortuneManager> GoldenFortuneManager::Instance() {
    return sessionState<FortuneRun>().instance;
}

ItemType& GoldenFortuneManager::CUR_REWARD_TYPE() {
    return sessionState<FortuneRun>().rewardType;
}

int GoldenFortuneManager::MissionUnlock() {
    std::optional<int>& mission = sessionState<FortuneRun>().missionUnlock;
    // Looked up once a session; the answer is kept whatever it is.
    if (!mission) mission = ControlMapHelper::GetMissionUnlockByFunctionName("GoldenFortune");
    return *mission;
}

void GoldenFortuneManager::created() {
    sessionState<FortuneRun>().instance = this;
}

// --- The record -------------------------------------------------------------------------------------------

bool GoldenFortuneManager::MayBegin() {
    // Without the server's time a new record would get a meaningless start.
    return ServerConfigManager::HaveServerTime() && EventStatusController::IsCheckStatusDone() &&
           EventStatusController::IsEnableAndCanPlay(EventID::GOLDEN_FORTUNE);
}

GoldenFortuneData& GoldenFortuneManager::CurrentData() {
    if (User().battleCompleted.Max() >= MissionUnlock()) {
        // A stored event is returned even when it has ended or the server can't be asked; only
        // beginning one needs MayBegin.
        if (kCurrentFortune->IsValid()) return *kCurrentFortune;
        if (MayBegin() && !Tables().ConfigEventGoldenFortune()->records.empty()) {
            Begin(*Tables().ConfigEventGoldenFortune()->records.first());
            return *kCurrentFortune;
        }
    }
    // Cleared on each call, so what a caller writes into it is lost and never shows up as an
    // event.
    return sessionState<FortuneRun>().emptyData = {};
}

void GoldenFortuneManager::SetCurrentData(GoldenFortuneData data) {
    kCurrentFortune.Get() = std::move(data);
    Save();
}

void GoldenFortuneManager::Save() {
    // Keeps an empty record from being written over the store.
    if (kCurrentFortune->IsValid()) kCurrentFortune.Save();
}

void GoldenFortuneManager::Begin(const ConfigEventGoldenFortuneRecord& event) {
    SetCurrentData({event.ID, event.Duration, event.Waiting, User().battleCompleted.Max()});
}

void GoldenFortuneManager::frame() {
    if (!MayBegin()) return;
    const GoldenFortuneData& last = CurrentData();
    if (!last.IsValid() || !last.IsPassed()) return;
    const auto events = Tables().ConfigEventGoldenFortune();
    // After event 3 comes event 4; if the table has no such row, the first one follows, so the
    // events go round.
    const auto next = events->GetConfigById(last.ID + 1);
    if (!next && events->records.empty()) return;
    // This overwrites the record that `last` refers to, so `last` mustn't be read afterwards.
    Begin(next ? *next : *events->records.first());
    PromotionIconController::RefreshShown();
}

void GoldenFortuneManager::GetGoldenFortuneReward(const ConfigGoldenFortuneDetailRecord& slot) {
    List<int>& won = CurrentData().ListIDCollected;
    // The number of won slots is also the number of pulls and picks the next price. A slot listed
    // twice would skip a price.
    if (!won.contains(slot.ID)) won.add(slot.ID);
    Save();
}

// --- The invitation ---------------------------------------------------------------------------------------

void GoldenFortuneManager::CheckShowPopupIntro() {
    const GoldenFortuneData& fortune = CurrentData();
    // TakeOutsideEvent stands last, so it is called only when an invitation is really due.
    if (!ServerConfigManager::HaveServerTime() || !QSystem::instance()->isNetworkAvailable() ||
        !fortune.IsValid() || !fortune.IsActive() || fortune.IsShowed || !MapGreetings::TakeOutsideEvent())
        return;
    // Fetches the record anew, since the callback below can run long after this method has
    // returned.
    const auto note = [](bool isInvited) {
        CurrentData().IsShowed = isInvited;
        Save();
    };
    // Noted before the popup is queued, so a second check doesn't queue another. The callback at
    // the end takes the note back, and a later check may invite again.
    note(true);
    PopupController::Instance()->Push(
        {[](const auto&) { GUIManager::ShowView("Popup_GoldenFortuneIntroView"); },
         POPUP_NAME::GENERAL,
         PopupController::POPUP_TYPE::CONTROLLER,
         PopupController::DISPLAY_TYPE::WORLDMAP,
         {},
         0,
         PopupController::kNoPack,
         [note] { note(false); }});
}

DESCRIBE(GoldenFortuneManager, Component) {}

}  // namespace QProject
