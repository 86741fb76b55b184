/*
 * Runs the booster panel over the map: opens and closes it, books claims in the player's data and
 * stages what follows. A claim begins in a BoosterUI cell, which leaves the booster and the kind
 * of claim in the session's Claim. OnWatchAdsDone reads them, adds a point, refills the stock,
 * restarts the time and saves, then hands over to Celebrate, which plays the cell's bar and, after
 * a level-up, the BoosterLevelUp panel. The cells read the same data, so UpdateBooster has to
 * follow a change before it can be seen.
 */
#include "meta/supply/SupplyBox.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigSupplyBox.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/SupplyBoxFlow.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/BannerRemoveAds.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/AdsController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/RenderToTexture.h"

namespace QProject {

namespace {

Shared<ConfigSupplyBoxRecord> LevelOf(const Booster& booster) {
    return Tables().configSupplyBox()->GetConfigByBoosterType(booster.BoosterType, booster.Lv);
}

int LevelsOf(BoosterType type) {
    return Tables().configSupplyBox()->GetConfigByBoosterType(type).size();
}

/// With enough points it goes up, if it can, and begins to collect anew. Answers whether it had enough.
bool SpendPoints(Booster& booster) {
    // Needs a table row for the booster's level, so callers check LevelsOf first. Points beyond
    // the price are dropped: 7 points at a price of 5 give one level and a progress of 0. At the
    // last level the points are spent too, but the level stays.
    if (booster.UpgradeProgress < LevelOf(booster)->UpgradePoints) return false;
    if (booster.Lv < LevelsOf(booster.BoosterType)) ++booster.Lv;
    // Read after the level has gone up, so value and duration are those of the new level.
    booster.Value = LevelOf(booster)->Value;
    booster.Duration = LevelOf(booster)->Duration;
    booster.UpgradeProgress = 0;
    return true;
}

}  // namespace

Handle<SupplyBox> SupplyBox::Instance() {
    const auto box = SharedBox<SupplyBox>("Prefab/UI/GuiManager/_UICamera/SupplyBox");
    box->object().setActive(true);  // its panel comes and goes
    return box;
}

void SupplyBox::Refresh() {
    if (const Handle<SupplyBox> box = PresentBox<SupplyBox>()) box->UpdateBooster();
}

BoosterType& SupplyBox::NextBuff() {
    // Kept in the session and not in the box, so a claim can be noted and read without the panel
    // object.
    return sessionState<Claim>().booster;
}

bool& SupplyBox::IsClaimForAd() {
    return sessionState<Claim>().isForAd;
}

void SupplyBox::created() {
    GuiManager::Instance()->panelsOverMap.add(panel);
    if (!QSystem::instance()->state.isUseCheat) destroy(btnCheat);
    CatchUpLevels();
}

/// The table may ask for fewer points than when they were collected.
void SupplyBox::CatchUpLevels() {
    for (auto& [type, booster] : User().BoosterManager.DicBooster()) {
        // The count comes first because SpendPoints reads a row that a type without levels does
        // not have. A booster goes up by one level at most here, and then loses its stock and its
        // end time, so that its cell shows it as inactive.
        if (LevelsOf(type) == 0 || !SpendPoints(booster)) continue;
        booster.RemainItems = 0;
        booster.TimeDisappear.reset();
    }
    User().BoosterManager.Save();
}

// --- Showing ----------------------------------------------------------------------------------------------

Handle<SceneObject> SupplyBox::PointOnMap() {
    // Inactive points are searched too. Callers must expect null when no point is named Buff, and
    // then do without the animation.
    for (const auto& point : world().all<ControlPointMap2DCtrl>(Include::Inactive)) {
        if (point->funcName == "Buff") return point->pic->object();
    }
    return nullptr;
}

void SupplyBox::Show() {
    // The picture that Hide left may still be shrinking or showing, and would lie there beside the
    // opened panel.
    Screenshot->object().setActive(false);
    ShowWatchVideoOffer();
}

void SupplyBox::ShowWatchVideoOffer() {
    constexpr int kTextTitle = 102475, kTextEventTitle = 102476;
    constexpr Color kUsual = {0.9137255f, 0.654902f, 0.1529412f},
                    kOfEvent = {0.8980392f, 0.2392157f, 0.2392157f};
    const bool isEvent = EventShortTimeController::IsInSpecialSpace();
    panel->setActive(true);
    titleText->setText(QUtil::GetString(isEvent ? kTextEventTitle : kTextTitle));
    titleText->color = isEvent ? kOfEvent : kUsual;
    if (const Handle<SceneObject> point = PointOnMap()) GUIManager::DoAnimShow(panel, point->position(), {});
    TrackingManager::LogFBWMVideoOfferShowing();
    UpdateBooster();
    // A level-up panel left open at the last closing would otherwise come back with the box.
    panelLevelUp->object().setActive(false);
}

void SupplyBox::UpdateBooster() {
    constexpr int kTextWhat = 102101, kTextHow = 102102;
    txtSupplyBoxDesc[0]->setText(QUtil::GetString(kTextWhat));
    txtSupplyBoxDesc[1]->setText(QUtil::GetString(kTextHow));
    for (const Handle<BoosterUI>& cell : boosters) cell->UpdateData();
    // The notice starts out visible and a single claim left hides it: with two boosters used up
    // and one free claim on the third, alpha ends at 0.
    groupNoMoreAds->alpha = 1;
    for (const auto& [type, booster] : User().BoosterManager.DicBooster()) {
        if (booster.RemainAds >= 1 || booster.RemainFree >= 1) groupNoMoreAds->alpha = 0;
    }
}

void SupplyBox::frame() {
    if (!panel->isActiveSelf()) return;
    // Leaving the map closes the panel at once, without the picture that Hide shrinks into the
    // map.
    if (QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP) return panel->setActive(false);
    bannerRemoveAds->setActive(!EventShortTimeController::IsInSpecialSpace() && BannerRemoveAds::IsOnOffer());
    if (FirstShow) RunTutorial();
}

void SupplyBox::RunTutorial() {
    constexpr int kTextBoosters = 101926, kTaughtCell = 2;
    // An index into boosters, so the template has to set at least three cells. If that cell's
    // button is off, the tutorial has its text but no click to wait for.
    constexpr const char* kLocation = "SUPPLY_BOX";
    Steps chain;
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextBoosters)))
        .add(QuickTutorial::TrackData(3, kLocation));
    // The hand would wait for ever at a button that takes no click.
    if (Button& claim = *boosters[kTaughtCell]->btnWatchAds;
        claim.isEnabled() && claim.object().isActiveSelf())
        chain.add(QuickTutorial::ShowNode(QV2TutorialNode::On(claim.object()), false));
    chain.add(QuickTutorial::TrackData(4, kLocation));
    QuickTutorial::PushForVisit(this, FirstShow, chain);
}

void SupplyBox::Hide() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    // The panel must still be visible when the picture is taken, so it is not switched off here
    // but in Shrink, one frame later. Without a camera Screenshot is not switched on, and the
    // panel can go without an animation.
    if (const auto camera = RenderToTexture::Instance()) {
        camera->TakeScreenshot([this, camera] {
            Screenshot->texture = camera->renderTexture;
            Screenshot->object().setActive(true);
        });
    }
    start(Shrink());
}

Routine SupplyBox::Shrink() {
    co_await nextFrame();  // the picture is taken with this frame
    panel->setActive(false);
    const Handle<SceneObject> picture = Screenshot->object(), point = PointOnMap();
    // Also guards the call below: a picture that is still active there has a point to shrink to,
    // so point is not null.
    if (!point) picture->setActive(false);
    if (picture->isActiveSelf())
        GUIManager::DoAnimHide(picture, point->position(), [picture] { picture->setActive(false); });
}

// --- Claiming ---------------------------------------------------------------------------------------------

void SupplyBox::OnWatchAdsDone() {
    const BoosterType type = NextBuff();
    Booster* booster = User().BoosterManager.DicBooster().find(type);
    // Past this line both the booster and its table rows exist, which SpendPoints and LevelOf rely
    // on.
    if (!booster || LevelsOf(type) == 0) return log::error(format("Miss buff type: {0}", type));
    const OneSave oneSave;
    const int oldLevel = booster->Lv;
    // The exchange stands first so that it runs for free and ad claims alike and leaves the flag
    // false for the next one. If an ad claim finds RemainFree back at 1, the flag makes isFree
    // false: RemainAds goes from 5 to 4 and the free claim stays.
    const bool isFree = !std::exchange(IsClaimForAd(), false) && booster->RemainFree > 0;
    int& claims = isFree ? booster->RemainFree : booster->RemainAds;
    claims = std::max(claims - 1, 0);
    ++booster->UpgradeProgress;
    // Comes before the stock and the time are set, so both follow the level just reached. With 4
    // of 5 points at level 1, this claim makes 5, and the booster is refilled as level 2 with a
    // progress of 0.
    SpendPoints(*booster);
    // The stock is set to the level's full number and not added to, and the time starts again from
    // now, whatever was left of it.
    booster->RemainItems = LevelOf(*booster)->BoosterNum;
    booster->TimeDisappear = ServerConfigManager::Now().addMinutes(LevelOf(*booster)->Duration);
    User().BoosterManager.Save();

    const Handle<ControlMapView> map = world().first<ControlMapView>();
    const Handle<SupplyBoxFlow> flow = map ? map->current_SupplyBox() : nullptr;
    AppsflyerEventTracking::TrackEventSupplyBox(
        User().supplyBox_Count_PerDay,
        enumName(flow ? flow->supplyBoxAppear_Type : SupplyBoxAppear_Type::BeginSession),
        User().BoosterManager.ToString());
    // Judged by the level before the claim. With 3 levels, going from 2 to 3 passes false and 3; a
    // claim made at level 3 passes true and 0, so no panel follows.
    start(Celebrate(type, oldLevel >= LevelsOf(type), booster->Lv > oldLevel ? booster->Lv : 0));
}

/// A new level of 0 is none.
Routine SupplyBox::Celebrate(BoosterType type, bool wasLastLevel, int newLevel) {
    constexpr float kUntilPanel = 0.5f;
    Tween filling;
    for (const Handle<BoosterUI>& cell : boosters) {
        if (cell->boosterType == type) filling = cell->PlayUpgradeAnim(wasLastLevel);
    }
    // The cell's own animation has been started and goes on without this routine; the rest is for
    // a new level.
    if (newLevel == 0) co_return;
    // Keeps the other boosters from being claimed until the level-up panel is up. The claimed
    // cell's button is left out, as PlayUpgradeAnim has disabled it itself.
    for (const Handle<BoosterUI>& cell : boosters)
        cell->btnWatchAds->interactable = cell->boosterType == type;
    co_await filling;
    co_await seconds(kUntilPanel);
    panelLevelUp->Show(type, newLevel);
    for (const Handle<BoosterUI>& cell : boosters) cell->btnWatchAds->interactable = true;
}

void SupplyBox::HideLevelUp() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    panelLevelUp->object().setActive(false);
}

void SupplyBox::OnBtnYes() {
    // Without a network the box stays open, but the ad is asked for either way.
    if (QSystem::instance()->isNetworkAvailable()) Hide();
    AdsController::WatchForReward(SEGMENT_ID::WORLDMAP, {});
}

void SupplyBox::OnButtonRemoveAds() {
    panel->setActive(false);  // it lies above the shop
    BannerRemoveAds::OnButtonRemoveAds();
}

void SupplyBox::ResetAds() {
    // Gives back the ads of a day at each booster's level and empties the stock, so that the
    // buttons have room for a claim. Free claims, points and levels stay as they are.
    for (auto& [type, booster] : User().BoosterManager.DicBooster()) {
        booster.RemainItems = 0;
        booster.RemainAds = LevelOf(booster)->MaxPerDay;
    }
    UpdateBooster();
}

DESCRIBE(SupplyBox, Component) {
    FIELDS(panel, Screenshot, bannerRemoveAds, btnCheat, titleText, txtSupplyBoxDesc, boosters, panelLevelUp,
           groupNoMoreAds);
    OPERATIONS(Hide, ShowWatchVideoOffer, OnBtnYes, OnButtonRemoveAds, HideLevelUp, ResetAds);
}

}  // namespace QProject
