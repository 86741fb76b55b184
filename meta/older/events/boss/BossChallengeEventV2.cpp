/*
 * Fills the boss challenge panel and keeps it moving. ShowMe writes the names, the rules and the
 * time. After that, frame keeps the countdown and the scrolling going, but only once
 * `initRankReward` is set and the content is active. RollToIndex merely notes a target, a
 * direction and a speed, and UpdateRollToReward moves the list by them frame by frame. Whether the
 * rules were read is kept in PlayerPrefs and mirrored in `isViewedInfo`, which decides the dot on
 * their button.
 */
#include "meta/older/events/boss/BossChallengeEventV2.h"

#include <algorithm>

#include "core/definitions/GameState.h"
#include "core/system/BattleDownloads.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/EventTimeLeft.h"
#include "meta/older/NarrowScreen.h"
#include "net/bundles/BundleUtil.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// The order matters in the middle: CheckInfoViewed has to settle `isViewedInfo` before
// UpdateUIInfoNotifyIcon reads it. The content is switched on again because HideContent may have
// switched it off while the panel stayed open.
void BossChallengeEventV2::ShowMe(const Parameters&) {
    isShowing() = true;
    goContent->setActive(true);
    if (IsNarrowScreen()) ForScreen3x4();
    lbEventName->setText(QUtil::GetBossChallengeEventName());
    lbEventNameInfo->setText(QUtil::GetBossChallengeEventName());
    CheckInfoViewed();
    UpdateUIInfoNotifyIcon();
    UpdateInfo();
    UpdateEventTime();
    OnContentEnable();
}

void BossChallengeEventV2::HideMe() {
    GuiManager::HideHide();
    isShowing() = false;
}

// Puts the mission type back to Normal before the dialog closes.
void BossChallengeEventV2::Hide() {
    QSystem::instance()->SaveGame();
    QSystem::instance()->SetMissiontype(MissionType::Normal);
    GuiManager::Hide(OlderController<BossChallengeController>());
}

void BossChallengeEventV2::HideContent() {
    goContent->setActive(false);
}

// --- The rules --------------------------------------------------------------------------------------------

void BossChallengeEventV2::ShowInfo() {
    goInfo->setActive(true);
    SetInfoViewed();
}

void BossChallengeEventV2::HideInfo() {
    goInfo->setActive(false);
}

// The preference is written only the first time. Reading the rules again just refreshes the dot.
void BossChallengeEventV2::SetInfoViewed() {
    if (!isViewedInfo) PlayerPrefs::SetInt(KEY_VIEW_INFO_NOTIFY, 1);
    isViewedInfo = true;
    UpdateUIInfoNotifyIcon();
}

// Sets the flag but never clears it. Players outside the test count as having read the rules, so
// they see no dot.
void BossChallengeEventV2::CheckInfoViewed() {
    const bool wasOpened = PlayerPrefs::GetInt(KEY_VIEW_INFO_NOTIFY) != 0;
    if (wasOpened || !QSystem::IsFirebaseABTesting_ImproveFrankenstein()) isViewedInfo = true;
}

void BossChallengeEventV2::UpdateUIInfoNotifyIcon() {
    goInfoNotify->setActive(!isViewedInfo);
}

// `[DCB43A]` colours the text up to the next `[-]`. Text 10574 is coloured by hand instead of with
// `golden`, as it stands within a line whose spaces belong to the tags. The reward description is
// shown only along with the longer rules of the test.
void BossChallengeEventV2::UpdateInfo() {
    const auto text = [](int id) { return QUtil::GetString(id); };
    const auto golden = [&](int id) { return "[DCB43A]" + text(id) + "[-]"; };
    const bool isImproved = QSystem::IsFirebaseABTesting_ImproveFrankenstein();
    goRewardDesc->setActive(isImproved);
    const std::string rules = isImproved ? text(5392) + " " + text(5394) + "\n\n" + golden(10579) + "\n" +
                                               text(10572) + "\n" + text(10573) + "[DCB43A] " + text(10574) +
                                               " [-]" + text(10575) + "\n" + text(10576) + "\n"
                                         : text(5392) + "\n\n" + golden(5393) + "\n" + text(5394) + "\n";
    lbInfo->setText(golden(5277) + "\n" + rules);
}

// --- The list ---------------------------------------------------------------------------------------------

void BossChallengeEventV2::frame() {
    if (!initRankReward || !goContent->isActive()) return;
    UpdateEventTime();
    if (isUpdateRoll) UpdateRollToReward();
}

void BossChallengeEventV2::UpdateEventTime() {
    if (!QSystem::instance()->state.isClickPlay) return;
    constexpr int kTextTimeLeft = 5273;
    const OlderServerOffers& offers = ServerConfigManager::Offers();
    // An event that isn't valid counts as having no time left, so its end is not read.
    const Span left = offers.isBossChallengeEventValid
                          ? offers.bossChallengeEvent.end - ServerConfigManager::Now()
                          : Span(0);
    ShowEventTimeLeft(*lbEventTime, left, "00 : 00", QUtil::GetString(kTextTimeLeft));
}

// The speed comes from the whole way, so a roll takes about a quarter of a second however far it
// goes. Row 10 with the list at 0: the target is (10 - 3) * 96 = 672, the direction 1 and the
// speed 672 * 4 = 2688 units per second. Rolling back, way and direction are both negative, so the
// speed stays positive.
void BossChallengeEventV2::RollToIndex(int row) {
    constexpr int kRowsAbove = 3;
    constexpr float kSpeed = 4;  // of the way, in a second
    isUpdateRoll = true;
    // Leaves three rows above the wanted one. Rows 0 to 3 all lead to the top, as the target can't
    // go below 0.
    RollToY = std::max(row - kRowsAbove, 0) * kRowHeight;
    const float way = float(RollToY) - rankPanel->content->anchoredPosition().y;
    RollDir = way > 0 ? 1 : -1;
    RollSpeed = way * float(RollDir) * kSpeed;
}

void BossChallengeEventV2::UpdateRollToReward() {
    // The roll only pauses: `isUpdateRoll` stays set, and it goes on from wherever the player left
    // the list.
    if (rankPanel->isMoving()) return;  // by the player
    const float y =
        rankPanel->content->anchoredPosition().y + RollSpeed * float(RollDir) * clock().deltaTime();
    // A long frame can carry the list past its target, so it is compared by direction and then set
    // to the target exactly.
    const bool isThere = RollDir > 0 ? y > float(RollToY) : y < float(RollToY);
    rankPanel->content->setAnchoredY(isThere ? float(RollToY) : y);
    if (isThere) isUpdateRoll = false;
}

// Three rows count as in view wherever the list stands, and the ones at the edges only if enough
// of them shows. At y = 200, `above` is 2 with 8 units of it hidden: rows 3, 4, 5 and also 2. At y
// = 270, 78 units are hidden: rows 3, 4, 5 and 6. The result is not sorted, since the upper edge
// row comes after the others.
List<int> BossChallengeEventV2::CurIndexItemDisplay() const {
    constexpr int kShowsRowAbove = 30, kShowsRowBelow = 65;  // of a row's height
    const int y = int(rankPanel->content->anchoredPosition().y);
    const int above = y / kRowHeight;
    List<int> rows = {above + 1, above + 2, above + 3};
    if (y % kRowHeight < kShowsRowAbove) rows.add(above);
    if (y % kRowHeight > kShowsRowBelow) rows.add(above + 4);
    // Pulled beyond its top, the list has a negative y: -100 gives `above` = -1, which is no row.
    // Near the end, the numbers can pass the last child.
    rows.removeWhere([this](int row) { return row < 0 || row >= rankGrid->childCount(); });
    return rows;
}

void BossChallengeEventV2::OnContentEnable() {
    if (initRankReward) start(AlignEventItem());
}

// Waits for the end of the frame before it measures the label. A width of 142 moves the item to
// (142 - 42) / 2 = 50.
Routine BossChallengeEventV2::AlignEventItem() {
    constexpr int kIconWidth = 42;
    co_await endOfFrame();
    goEventItemAlign->setLocalPosition({float((int(lbEventItem->preferredWidth()) - kIconWidth) / 2), 0, 0});
}

// Sets fixed values instead of scaling the present ones, so showing the panel again doesn't shrink
// it further.
void BossChallengeEventV2::ForScreen3x4() {
    constexpr float kSmaller = 0.85f;
    eventBG->object().setLocalScale({1.2f, 1, 1});
    eventBG->box().setSize({1030, 600});
    eventPanel->setLocalPosition({0, 15, 0});
    eventPanel->setLocalScale(Vector3::one() * kSmaller);
    goInfo->setLocalScale(Vector3::one() * kSmaller);
}

// --- Maps that have to be downloaded ----------------------------------------------------------------------

bool BossChallengeEventV2::IsCachedMap(int sceneId, const std::string& sceneName) {
    // A missing map only brings up the notice. Nothing is downloaded here; LoadMapCDN does that.
    if (QSystem::instance()->battleDownloads.IsCachedScene(sceneId)) return true;
    QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", format("You have to download {0} map", sceneName),
                      QMessageBox::Hide);
    return false;
}

void BossChallengeEventV2::LoadMapCDN(const std::string& sceneName) {
    if (!BundleUtil::cdnSceneInRam().contains(sceneName))
        QSystem::instance()->battleDownloads.LoadOrDownloadSceneFromMission(sceneName);
}

DESCRIBE(BossChallengeEventV2, Component) {
    FIELDS(goContent, goInfo, goInfoNotify, goRewardDesc, goEventItemAlign, eventPanel, eventBG, lbEventName,
           lbEventNameInfo, lbEventItem, lbEventTime, lbInfo, rankPanel, rankGrid, RankTemplate);
    OPERATIONS(Hide, ShowInfo, HideInfo);
}
DESCRIBE(BossChallengeController, GuiController) {}

}  // namespace QProject
