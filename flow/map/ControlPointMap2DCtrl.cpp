/*
 * Turns a row of map data into a clickable point: icon, label, power, badges, download offer and
 * the components that open its feature. SetUp stores the mission number and function name first,
 * because every later step reads them. The function name then steers nearly everything: which
 * events are listened to, which badges light up, which files are needed and which operation a
 * click calls. A click goes first to the tutorial and then to a download, and only if no download
 * takes it does it reach the operation. SetUp may run again on the same point, so its listeners,
 * badges and components are made to bear repetition.
 */
#include "flow/map/ControlPointMap2DCtrl.h"

#include <algorithm>
#include <array>
#include <limits>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigSpecialMission.h"
#include "core/CDebug.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/BoosterManager.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/tower/ModeBundles.h"
#include "net/bundles/Download.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/TutorialNodes.h"
#include "ui/downloads/DownloadSceneCtrl.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

namespace {

// The text for a boss is also the mark of one: ShowIcon compares the map's name with it.
constexpr int kTextBoss = 10, kTextMission = 101681;

// Matches a part of the name, so "Battle" and "Battle_FarmMode" both count. Callers that mean
// missions only must exclude the farm themselves, as OnClick does for its sound.
bool IsBattle(std::string_view function) {
    return function.find("Battle") != std::string_view::npos;
}

/// What opens a feature for the player the first time, by the name of the component that does it.
constexpr struct {
    std::string_view function;
    // A row with a single flow leaves the second name empty, and AddFlows passes over it.
    std::array<std::string_view, 2> flows;
} kFlows[] = {
    {"Payment", {"BankFlow", "GachaCardBoxFlow"}},
    {"Battle_FarmMode", {"FarmModeFlow"}},
    {"Shop", {"SkinCollectionFlow", "ClaimFreeSkinFlow"}},
    {"RaidBoss", {"RaidBossFlow", "RaidPassFlow"}},
    {"CardSystem", {"CardSystemFlow"}},
    {"TimingGift", {"SpinnerFlow"}},
    {"Quest", {"QuestFlow", "QuestPassFlow"}},
    {"Buff", {"SupplyBoxFlow"}},
    {"TowerMode", {"TowerModeFlow", "TowerPassFlow"}},
    {"EventRank", {"EventRankFlow"}},
};

// Difficulties 1 to 5 have an icon, for example 3 gives "btn_battle_hard". Zero, negative numbers
// and those from 6 on give the empty name instead of reading past the table.
std::string_view MissionIcon(int difficulty) {
    constexpr std::array<std::string_view, 6> kIcons = {
        "", "btn_battle_easy", "btn_battle_medium", "btn_battle_hard", "btn_battle_hell", "btn_battle_rip"};
    return difficulty > 0 && difficulty < int(kIcons.size()) ? kIcons[std::size_t(difficulty)] : kIcons[0];
}

/// Modes that are closed have a dull one.
std::string IconOf(const MapPoint& point) {
    // The endless mode counts as closed whenever it has this icon and function, whereas the
    // challenge depends on QSystem. A closed one becomes, for example, "IconMapEndless_disable".
    const bool isEndless = point.iconName == "IconMapEndless" && point.funcName == "Battle";
    const bool isChallenge = point.iconName == "IconChallenge" && point.funcName == "Challenge";
    const bool isClosed = isEndless || (isChallenge && !QSystem::CM_IsActive());
    return isClosed ? point.iconName + "_disable" : point.iconName;
}

// Without a sprite the image is switched off too, so a point that is set up again doesn't keep
// showing an old picture. An image that the template lacks is passed over.
void SetSprite(const Handle<Image>& image, const Handle<Sprite>& sprite) {
    if (!image) return;
    image->setSprite(sprite);
    image->setEnabled(bool(sprite));
}

void SetShown(const Handle<SceneObject>& thing, bool shown) {
    if (thing) thing->setActive(shown);
}

}  // namespace

// --- Set-up -----------------------------------------------------------------------------------------------

void ControlPointMap2DCtrl::SetUp(const MapPoint& point) {
    constexpr std::string_view kTower = "C";
    // Text that is no number, as for features without a mission, becomes the smallest int, which
    // can't be confused with a mission number such as 0 or 1.
    MissionInfoId = parseOr(point.strMission, std::numeric_limits<int>::min());
    scriptToInvoke = point.scriptToInvoke;
    funcName = point.funcName;
    idMark = point.idMark;
    // The tower's mark overrules the type in the row; the same mark shows the pylon.
    missiontype = point.special_mission == kTower ? MissionType::Extreme : point.type;
    SetShown(goPylonMission, point.special_mission == kTower);

    const auto special = ConfigManager::instance().configSpecialMission();
    const auto kind = special ? special->GetConfigById(point.special_mission) : nullptr;
    if (iconspecialmission) {
        // A mark without a configuration gives no sprite, which hides the icon left by an earlier
        // set-up.
        SetSprite(iconspecialmission, kind ? GUIManager::GetSpriteRGBA(kind->icon) : nullptr);
        // The row moves the icon only in height; x and z stay as they were.
        const Vector3 place = iconspecialmission->object().localPosition();
        iconspecialmission->object().setLocalPosition({place.x, float(point.special_mission_y), place.z});
    }
    ShowIcon(point);
    ShowPower();
    Listen(true);
    SetUpBadges();
    OfferDownload();
    AddFlows();
}

// Picks the icon in three steps: a boss mission gets the boss icon, otherwise the row's own icon
// is used, and if there is no sprite for that, the one for the difficulty. The name in icon
// follows each choice, because the halo and the size are derived from it afterwards.
void ControlPointMap2DCtrl::ShowIcon(const MapPoint& point) {
    const bool isBoss = point.nameMap == QUtil::GetString(kTextBoss);
    // A mission has a number and either no map name or that of a boss. Any other name makes the
    // point a feature, even if it has a number.
    const bool isMission = !point.strMission.empty() && (point.nameMap.empty() || isBoss);
    std::string icon = IconOf(point);
    Handle<Sprite> sprite = GUIManager::GetSpriteBase(icon);
    if (isMission && isBoss) {
        sprite = GUIManager::GetSpriteBase(icon = "btn_battle_boss");
    } else if (!sprite) {
        sprite = GUIManager::GetSpriteBase(icon = MissionIcon(point.difficultInfo));
    }
    SetSprite(pic, sprite);
    // The halo's name is built from the final icon, so "btn_battle_hard" looks for
    // "btn_battle_hard_hologram". Icons of other names get none.
    const bool shines = icon.starts_with("btn_battle");  // only missions do
    SetSprite(halo, shines ? GUIManager::GetSpriteBase(icon + "_hologram") : nullptr);
    if (pic && pic->object().box()) {
        // The small size goes before the boss size when both would apply.
        const bool isSmall = icon.find("Map_btn") != std::string::npos;
        pic->object().box()->setSize(isSmall  ? _safeAreaIconSize
                                     : isBoss ? _defaultBossIconSize
                                              : _defaultIconSize);
    }
    // The "?" is only a placeholder that tells ShowLabel to write the real label; empty text tells
    // it that this point has none.
    if (txtMission) txtMission->setText(isMission ? "?" : "");
    ShowLabel();
}

// The text itself is the flag: empty stays empty, anything else is written anew from the mission
// number. That lets enabled() call it for every point without knowing whether it is a mission.
void ControlPointMap2DCtrl::ShowLabel() {
    if (!txtMission || txtMission->text().empty()) return;
    txtMission->setText(
        format("{0} <B><SIZE=55>{1}</SIZE></B>", QUtil::GetString(kTextMission), MissionInfoId));
}

// Shows the power that a battle asks for and the player's match as a percentage, green if it is
// enough and red if not. Where nothing is asked, the label's own object is switched off, and
// enabled() then leaves it alone until the next SetUp.
void ControlPointMap2DCtrl::ShowPower() {
    if (!txtPowerInfo) return;
    const Shared<BattleConfig> battle =
        IsBattle(funcName) ? QSystem::instance()->GetConfigByID(MissionInfoId, MissionType::Normal) : nullptr;
    const PowerMatch power = battle ? PowerMatch::With(*battle) : PowerMatch();
    txtPowerInfo->object().setActive(power.asked > 0);
    if (power.asked <= 0) return;
    constexpr Color kStrongEnough = {0.66f, 0.85f, 0.4f}, kTooWeak = {0.95f, 0.45f, 0.35f};
    txtPowerInfo->color = power.IsEnough() ? kStrongEnough : kTooWeak;
    txtPowerInfo->setText(format("{0} ({1}%)", power.Asked(), power.Percent()));
}

// --- Files that a feature needs ---------------------------------------------------------------------------

namespace {

// Only these three features are reported. For others the empty name makes both tracking functions
// skip the event.
std::string_view TrackedName(std::string_view function) {
    return function == "CardSystem"  ? "CARD"
           : function == "RaidBoss"  ? "RAID"
           : function == "TowerMode" ? "TOWER"
                                     : "";
}

}  // namespace

void ControlPointMap2DCtrl::TrackDownloadStart(std::string_view function) {
    if (const std::string_view feature = TrackedName(function); !feature.empty())
        AppsflyerEventTracking::TrackEventDownloadStart(0, clock().realTime(), feature);
}

// Works only with what it is given, not with the point, since a download may end after the point
// has been set up for something else.
void ControlPointMap2DCtrl::HandleDownloadDone(std::string_view function, const List<std::string>& bundles) {
    if (const std::string_view feature = TrackedName(function); !feature.empty()) {
        AppsflyerEventTracking::TrackEventDownloadEnd(0, clock().realTime(), feature,
                                                      DownloadManager::GetTotalSize(bundles));
    }
    // Stands outside the tracking, as it is game state: from here on the raid counts as downloaded
    // without the bundles being checked again.
    if (function == "RaidBoss") RaidBossManager_QV2::IsBundleDownloaded() = true;
}

/// Those of tower and farm change with the player; ModeUnlockFlow offers them.
void ControlPointMap2DCtrl::OfferDownload() {
    const bool isRaid = funcName == "RaidBoss";
    // Comes before the early return, so the raid's flag is brought up to date even if the point
    // has no Download or nothing to load.
    if (isRaid) RaidBossManager_QV2::IsBundleDownloaded() = RaidBossManager_QV2::HasAllBundles();
    List<std::string> bundles = isRaid                     ? RaidBossManager_QV2::GetListBundleNames()
                                : funcName == "CardSystem" ? ModeBundles::OfCards()
                                                           : List<std::string>();
    // The download part may be hidden at this moment, so inactive objects are searched as well.
    const Handle<Download> download = object().componentBelow<Download>(Include::Inactive);
    if (!download || bundles.empty()) return;
    // The callback holds copies of the name and the list, because it can run long after this
    // method has returned.
    download->DownloadBundle(bundles,
                             [function = funcName, bundles] { HandleDownloadDone(function, bundles); });
}

// --- Its parts --------------------------------------------------------------------------------------------

/// Those that the game has, once each.
void ControlPointMap2DCtrl::AddFlows() {
    for (const auto& row : kFlows) {
        if (row.function != funcName) continue;
        for (const std::string_view name : row.flows) {
            const ClassInfo* flow = name.empty() ? nullptr : ClassInfo::find(name);
            // Compares the exact class, so a second SetUp adds no duplicate. A component of a
            // derived class wouldn't count as present.
            const auto isThere = [&](const Component* one) { return &one->info() == flow; };
            // A name that the game has no class for is skipped without a message.
            if (flow && std::ranges::none_of(object().componentPointers(), isThere))
                object().addComponent(*flow);
        }
    }
}

void ControlPointMap2DCtrl::started() {
    if (button) button->clicked.add([this] { OnClick(); });
    ActiveWaitingObj(false);
}

void ControlPointMap2DCtrl::enabled() {
    ShowLabel();
    // Asks for the label's own switch, not whether it is visible: ShowPower turned it off if no
    // power is asked. The player's power may have changed while the point was hidden, so the
    // numbers are computed again.
    if (txtPowerInfo && txtPowerInfo->object().isActiveSelf()) ShowPower();
}

// --- Badges -----------------------------------------------------------------------------------------------

void ControlPointMap2DCtrl::destroyed() {
    // At the end of the game QSystem may be gone before the points are, and Listen needs its
    // events.
    if (QSystem::instance()) Listen(false);
}

/// A point that is set up again forgets what it listened to before.
void ControlPointMap2DCtrl::Listen(bool listens) {
    ChangeEvents& changes = QSystem::instance()->changes;
    const struct {
        std::string_view function;
        Event<>& event;
    } kEvents[] = {{"Achievement", changes.AchievementComplete},
                   {"Quest", changes.QuestComplete},
                   {"Quest", changes.UnlockDailyQuest},
                   {"Quest", changes.ResetDailyQuest},
                   {"Shop", changes.idGunSaleChange}};
    for (const auto& row : kEvents) {
        // Removes from every event, whatever the present function is. A point that changes from
        // "Quest" to "Shop" thus drops its three quest events, and one set up twice isn't called
        // twice.
        row.event.remove(this, &ControlPointMap2DCtrl::DetectNotificationShow);
        if (listens && row.function == funcName)
            row.event.add(this, &ControlPointMap2DCtrl::DetectNotificationShow);
    }
}

void ControlPointMap2DCtrl::SetUpBadges() {
    // All dots start empty and hidden, so what follows only has to switch on those that the
    // present function uses.
    for (const Handle<NotificationDot>& dot : {notifier, blueNotifier, adsNotifier}) {
        if (dot) dot->Notifiers.clear();
        if (dot) dot->object().setActive(false);
    }
    if (notifier) {
        NotificationDot& dot = *notifier;
        if (funcName == "CardSystem") dot.SetNotiContext<UpgradeCardNotifier>();
        if (funcName == "RaidBoss") dot.SetNotiContext<RaidPassNotifier>();
        if (funcName == "TowerMode") dot.SetNotiContext<TowerPassNotifier>();
        if (funcName == "TimingGift") dot.SetNotiContext<SpinNotifier>();
        if (funcName == "Payment") {
            dot.SetNotiContext<FreeBoxNotifier>();
            dot.AddNotiContext<GrowthFundNotifier>();
            dot.AddNotiContext<FreeCashNotifier>();
        }
        if (funcName == "Quest") {
            dot.SetNotiContext<QuestNotifier>();
            dot.AddNotiContext<QuestPassNotifier>();
        }
        if (funcName == "Shop") {
            dot.SetNotiContext<WeaponShopNotifier>();
            dot.AddNotiContext<SkinCollectionNotifier>();
            dot.AddNotiContext<GunAcquiredVisitNotifier>().AllGun = true;
        }
        // A function without a notifier above, such as "Battle", leaves the dot hidden.
        dot.object().setActive(!dot.Notifiers.empty());
    }
    if (funcName == "Shop" && blueNotifier) {
        auto& news = blueNotifier->SetNotiContext<GunAcquiredVisitNotifier>();
        news.AllGun = news.Secondary = true;
        blueNotifier->object().setActive(true);
    }
    if (funcName == "Shop" && adsNotifier) {
        adsNotifier->SetNotiContext<WeaponShopNotifier>();
        adsNotifier->object().setActive(true);
    }
    DetectNotificationShow();
}

void ControlPointMap2DCtrl::DetectNotificationShow() {
    constexpr float kPulse = 1.15f, kSeconds = 0.6f;
    // For these two the label belongs to somebody else, so neither its text nor its scale may be
    // touched here.
    if (!numR || funcName == "Quest" || funcName == "TimingGift") return;  // their flows count down there
    const QSystem& system = *QSystem::instance();
    const int gun = system.userData.idGunSale;
    // Gun 0 means that there is no sale, and a gun that the player already has isn't advertised.
    const bool isSale = funcName == "Shop" && gun != 0 && !system.guns.CheckHaveGun(gun);
    numR->setText(isSale ? "Sale" : "");
    pulse.stop();
    // A stopped pulse can leave the label at any size up to 1.15, so it goes back to 1 before a
    // new one starts from there.
    numR->object().setLocalScale(Vector3::one());
    if (isSale) pulse = tweenScale(numR->object(), kPulse, kSeconds).loops(-1, Loop::BackAndForth).realTime();
}

// --- Click ------------------------------------------------------------------------------------------------

void ControlPointMap2DCtrl::OnClick() {
    // The tutorial nodes hear of the click before the download can end the method, so they are
    // told even if the feature doesn't open yet.
    if (const auto node = object().componentBelow<QV2TutorialNode>()) node->Click();
    if (QTutorialManager::isTutorialPlay()) {
        if (const auto node = object().componentBelow<TutorialNode>()) node->OnClick();
    }
    const Handle<Download> download = object().componentBelow<Download>(Include::Inactive);
    // When the download takes the click, the feature isn't opened: no operation, no click sound,
    // only the start of the download is reported.
    if (download && download->OnDownloadClick(true)) return TrackDownloadStart(funcName);
    // Has to come before the operation is sent, so that the operation already finds this point's
    // mission type.
    if (IsBattle(funcName) || funcName == "RaidBoss") QSystem::instance()->SetMissiontype(missiontype);
    if (scriptToInvoke) {
        // The operation is found by its name, so funcName must be spelt exactly like it;
        // ControlMapView's operations are called this way. Features without a mission pass the
        // smallest int from SetUp.
        scriptToInvoke->object().send(funcName, MissionInfoId);
    } else {
        CDebug::LogWarning("Null script to invoke");
    }
    constexpr EffectID kClick{82}, kBattle{1018}, kShop{1011};
    const bool isMission = IsBattle(funcName) && funcName != "Battle_FarmMode";
    SoundManager::PlayAudio2D(isMission ? kBattle : funcName == "Shop" ? kShop : kClick);
    // Only plain battles report a mission number; -1 stands for all others.
    AppsflyerEventTracking::TrackEventLobbyInteract(funcName, funcName == "Battle" ? MissionInfoId : -1);
}

// --- Effects ----------------------------------------------------------------------------------------------

void ControlPointMap2DCtrl::PlayAppearEffect() {
    constexpr float kFrom = 10, kSeconds = 0.5f;
    // The present scale is taken as the final size, so the point must be at rest when this is
    // called. At scale 1 it shrinks from 10 to 1 in half a second, and then the effect plays.
    const Vector3 size = object().localScale();
    tweenScale(object(), size, kSeconds).from(Vector3::one() * kFrom).realTime().onComplete([this] {
        if (effAppear) effAppear->play();
    });
}

// Grows the point by a quarter, then hides its direct children except the effect, which must
// itself be a direct child to stay in sight. Neither the scale nor the children are put back here.
void ControlPointMap2DCtrl::PlayDoneEffect() {
    constexpr float kLarger = 1.25f, kSeconds = 0.5f;
    tweenScale(object(), object().localScale() * kLarger, kSeconds).realTime().onComplete([this] {
        for (const Handle<SceneObject>& part : object().children())
            part->setActive(effDone && part == effDone->object());
        if (effDone) effDone->play();
    });
}

void ControlPointMap2DCtrl::ActiveWaitingObj(bool reqActive) {
    constexpr float kSecondsPerTurn = 1.5f;
    if (!WaitingObj) return;
    WaitingObj->setActive(reqActive);
    // The old turn is stopped even when a new one follows, so repeated calls never leave two of
    // them on one object.
    turning.stop();
    if (reqActive) {
        // Full turns are needed because -360 degrees is the same orientation as 0, and the
        // shortest way there would be no movement. Linear easing keeps the speed even where one
        // loop meets the next.
        turning = tweenLocalRotation(WaitingObj, {0, 0, -360}, kSecondsPerTurn, Turning::FullTurns)
                      .ease(Easing::Linear)
                      .loops(-1)
                      .realTime();
    }
}

// Only ever ends the waiting sign, and only for these two modes; it is never switched on here.
void ControlPointMap2DCtrl::UpdateDownloadingMissionStatus() {
    const bool isOlderMode = missiontype == MissionType::Sniper || missiontype == MissionType::Endless;
    const bool isWaiting = WaitingObj && WaitingObj->isActiveSelf();
    if (isOlderMode && isWaiting && !DownloadSceneCtrl::IsSceneDownloading()) ActiveWaitingObj(false);
}

// Each part gets at least two digits: 1, 5 and 9 become "01 : 05 : 09". Nothing is carried over,
// so the caller must pass minutes and seconds below 60.
std::string ControlPointMap2DCtrl::FormatRemainTimeString(int hours, int minutes, int seconds) {
    return format("{0:00} : {1:00} : {2:00}", hours, minutes, seconds);
}

DESCRIBE(ControlPointMap2DCtrl, ObjectToPool) {
    FIELDS(funcName, MissionInfoId, pic, halo, iconspecialmission, goPylonMission, txtMission, txtPowerInfo,
           numR, notifier, blueNotifier, adsNotifier, WaitingObj, goNoServerTime, button, effAppear, effDone,
           _defaultIconSize, _defaultBossIconSize, _safeAreaIconSize);
    OPERATIONS(OnClick);
}

}  // namespace QProject
