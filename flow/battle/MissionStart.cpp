// From the screen before a battle into it.

#include "config/ConfigManager.h"
#include "config/bundles/ConfigDownload.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigMission.h"
#include "config/missions/ConfigPosition.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoActionEvent.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/farm/FarmLayout.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "meta/shorttime/EventShortTimeEnergyView.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/TutorialHand.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/MissionInfoData.h"

namespace QProject {

namespace {

constexpr auto kSoundStart = EffectID(1019);

void TrackStart() {
    AppsflyerEventTracking::TrackSubAction("Battle", TRACKING_SUB_ACTION_TYPE::FIRE,
                                           VIEW_SUB_ACTION::MISSION);
}

// Names the screen both when the download is requested and when its end is reported. The two must
// match, or OnDownloadAction() would ignore its own download.
constexpr const char* kMissionScreen = "Screen_MissionInfoView";

}  // namespace

// --- The start --------------------------------------------------------------------------------------------

void MissionInfoView::OnStartClick() {
    constexpr int kTextTooWeak = 101901;
    // The start can also be asked for by an event on the bus, so hiding the button isn't enough:
    // without a battle, or with the download panel open, nothing happens here.
    if (!battle || download->object().isActiveSelf()) return;
    TrackStart();
    SoundManager::PlayAudio2D(kSoundStart);
    QV2TutorialController::TutorialNodeTypeClick(TutorialNodeType::StartBattle);
    // The two values come from the last SetPowerUI(). If asking is worthwhile, the popup opens
    // with the same numbers and the battle doesn't start yet; otherwise it starts at once.
    if (!PopupIncreasePower::ShallAsk(curPower, suggestPower)) return RealStart();
    GUIManager::UIState()->UpdateIncreasePowerData(QUtil::GetString(kTextTooWeak), curPower, suggestPower);
    GUIManager::ShowView("Popup_IncreasePowerView");
}

bool MissionInfoView::IsWarning() {
    return PopupIncreasePower::CanRaisePower();
}

void MissionInfoView::OnMissionInfoAction(const MissionInfoActionEvent& event) {
    if (!object().isActive()) return;  // the tower's screen hears the same
    switch (event.ActionType) {
        case MissionInfoViewAction::StartMission:
            return OnStartClick();
        case MissionInfoViewAction::CheckDisableTutorialHand:
            if (tutorialHand) tutorialHand->object().setActive(false);
            return;
        case MissionInfoViewAction::DownloadScene:
            // A download that is already running isn't begun a second time.
            if (!DownloadSceneUGUICtrl::IsDownloading()) download->OnDownloadClick();
            return;
    }
}

// Gives the same sound and tracking as OnStartClick(), but skips the question about the power.
void MissionInfoView::OnButtonForceStart() {
    SoundManager::PlayAudio2D(kSoundStart);
    TrackStart();
    RealStart();
}

// Splits by mode. The farm hands over to its manager and returns, the short event must first get
// its battle granted, and the rest goes on to the battle notification.
void MissionInfoView::RealStart() {
    if (IsFarm()) {
        using enum FarmModeManager::Payment;
        const FarmModeManager::Payment payment = FarmModeManager::NextPayment();
        // Only a free play or a ticket starts the battle from here; with an ad or nothing as the
        // next payment, the call ends without one.
        if (payment == FreePlay || payment == Ticket) FarmModeManager::OnClickStartBattle_FarmMode();
        return;
    }
    // The controller is asked only in the short event, as the first test fails for other types. A
    // refusal opens the refills and returns before keepmissiontype is set, so closing the screen
    // still resets the type.
    if (QSystem::instance()->missiontype() == MissionType::EventShortTime &&
        !EventShortTimeEnergyController::Instance()->StartBattle())
        return EventShortTimeEnergyView::OpenRefills();
    keepmissiontype = true;  // the battle needs it, and this screen closes before
    ControlMapHelper::ShowBattleNotification();
    TrackingManager::SetFirstPlayData(TrackingManager::FirstPlayType::load_into_mission,
                                      clock().now().ticks());
}

// --- Files that the battle lacks --------------------------------------------------------------------------

void MissionInfoView::CheckIfBattleCDN() {
    const ModeBundles missing = IsFarm() ? FarmModeManager::GetBundlesToDownload() : MissingOfMissions();
    // The panel is closed first and opened again by the check if something is missing. ShowStart()
    // then reads the result, so these three calls must keep their order.
    download->Hide();
    download->CheckDownloadScene(missing.scenes, kMissionScreen, missing.zombies, missing.guns);
    ShowStart(!download->object().isActiveSelf());
}

// An empty answer means that the bundle is cached and its loading has begun; otherwise the caller
// gets the name back and has to have it downloaded. The loading runs on QSystem, as this method is
// static and has no screen.
std::string MissionInfoView::CheckCutSceneBundle(const std::string& bundle) {
    if (!DownloadManager::IsBundleCached(bundle)) return bundle;
    QSystem::instance()->start(DownloadManager::WaitDownload(bundle));
    return {};
}

/// Those of all battles that are downloaded together.
ModeBundles MissionInfoView::MissingOfMissions() const {
    QSystem& system = *QSystem::instance();
    ConfigManager& tables = ConfigManager::instance();
    // Needs a battle. If battle 7 belongs to a row from 5 to 8, the files of 5, 6, 7 and 8 are
    // gathered; without a row, first and last are both 7 and only its own are.
    const auto ranges = tables.configDownload();
    const auto range = ranges ? ranges->GetConfigDownloadByID(battle->battleInfoID) : nullptr;
    const int first = range ? range->BattleIDStart : battle->battleInfoID;
    const int last = range ? range->BattleIDEnd : battle->battleInfoID;
    List<std::string> scenes, zombies;
    for (int id = first; id <= last; ++id) {
        const Shared<BattleConfig> row = system.GetConfigByID(id, MissionType::Normal);
        // Gaps in the range are normal: an id without a row is passed over.
        if (!row) continue;
        List<std::string> cached;
        const auto waves = tables.GetConfigMission(row->SpawnV2);
        const bool isShown = id == battle->battleInfoID;
        for (const std::string& bundle :
             system.battleDownloads.GetRovivuBunldeNeedDownload(row, waves, cached, isShown)) {
            // Battles of one range often share zombies, so each bundle is listed once.
            if (!zombies.contains(bundle)) zombies.add(bundle);
        }
        const auto place = tables.configPosition()->GetConfigByID(row->idPosition);
        const auto scene = place ? tables.ConfigLoadScene()->GetConfigBySceneID(place->idScene) : nullptr;
        if (!scene || scene->BundleName.empty() || scenes.contains(scene->BundleName)) continue;
        // A scene is listed when it isn't cached, but also when any zombie bundle has been
        // collected so far, from this battle or an earlier one in the range. The zombies must
        // therefore be gathered before this test.
        if (!system.battleDownloads.IsCachedScene(place->idScene) || !zombies.empty())
            scenes.add(scene->BundleName);
    }
    ModeBundles missing{scenes, zombies, {}};
    // Guns depend on what the player carries, not on the battles, so they are added once after the
    // loop.
    missing.AddCarriedGuns();
    return missing;
}

// The farm has its own buttons, so the common start button stays hidden there even when everything
// is ready. The challenge is checked last because its panel depends on the download panel.
void MissionInfoView::ShowStart(bool isShown) {
    startButton->object().setActive(isShown && !IsFarm());
    go_FarmMode->buttons->setActive(isShown);
    boosts->setActive(isShown);
    if (battle) CheckChallenge();
}

void MissionInfoView::OnDownloadAction(const DownloadSceneActionEvent& event) {
    // Ends of downloads for other screens, and events that don't report an end, are ignored.
    if (!event.IsDoneFor(kMissionScreen)) return;
    ShowStart(true);
    // Makes up for the false that PreRender() stored while files were missing.
    GUIManager::UIState()->MissionInfoData->ReadForPlay = true;
}

}  // namespace QProject
