// What the map opens by itself.

#include "config/ConfigManager.h"
#include "config/texts/ConfigResourceString.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/definitions/BoostItems.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/QDefine.h"
#include "core/system/CloudSync.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/World.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/QRecommend.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/platform/GPGSManager.h"
#include "services/platform/GameCenterMng.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

std::string NoticeTitle() {
    constexpr int kText = 5178;
    return QUtil::GetString(kText);
}

// Shows its message at once. Callers that must wait their turn wrap it in QueueMessage.
void TellOnMap(int text) {
    QMessageBox::Show(QMessageType::OKBtnOnly, NoticeTitle(), QUtil::GetString(text), QMessageBox::Hide);
}

// `show` may run after the caller has returned, so it must own whatever it captures and hold no
// references to locals.
void QueueMessage(POPUP_NAME name, std::function<void()> show) {
    PopupController::Instance()->Push(std::move(show), name, PopupController::POPUP_TYPE::MESSAGEBOX,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

}  // namespace

// --- An update in the store -------------------------------------------------------------------------------

namespace {

// The update dialogs wait here before they call QUtil::GetString. Without a text controller there
// is nothing to wait for and the routine ends at once; otherwise it looks again each frame until
// Loaded is set.
Routine WaitForTexts() {
    const auto texts = world().first<ResourceStringController>();
    if (texts && !texts->Loaded) QSystem::instance()->SetLanguage(Language::None);
    while (texts && !texts->Loaded) co_await nextFrame();
}

void OpenStorePage() {
    QSystem::instance()->services.OpenStoreToRate();
}

}  // namespace

// Decides once per run whether to ask for an update. The answer lives in the session state, so
// later calls in the same run return at once. Players whose highest won mission is 1 or less are
// not asked, and for them no answer is recorded, so a later call can still do the check.
Routine ControlMapView::CheckForceUpdate() {
    constexpr int kUnknown = -1, kNone = 0, kRecommended = 1, kForced = 2;
    // Kept beyond the run, as the fallback for when the server's status is unknown.
    static constexpr Stored<int> kLastAnswer{"is_force_update"};
    std::optional<int>& answer = sessionState<Run>().IsForceUpdate;
    if (answer || User().HighestMissionWonId() <= 1) co_return;
    while (!ServerConfigManager::IsLogged()) co_await nextFrame();

    const int status = ServerConfigManager::StatusForceUpdate();
    // If the last known answer was 2 and the request fails now, the stored 2 is used and the
    // forced dialog still opens. The fallback itself is not written back.
    if (status == kUnknown) {
        answer = kLastAnswer.Get();
        log::warning(format("Could not send the force-update request; local = {0}", *answer));
    } else {
        // Any status other than 1 or 2 becomes 0. Storing it also replaces an older 2, so a forced
        // update that has been withdrawn does not return through the fallback.
        answer = status == kForced || status == kRecommended ? status : kNone;
        kLastAnswer = *answer;
        if (answer == kNone) log::warning("No forced update");
    }
    if (answer == kForced) co_await ActionForceUpdate();
    if (answer == kRecommended) co_await ActionRecommendUpdate();
}

// A CheckForceUpdate stopped while it waits for the login has not set its answer yet, so a later
// call goes through the whole check again.
void ControlMapView::StopUpdateCheck() {
    sessionState<Run>().CheckUpdateGameCoroutine.stop();
}

// Offers a single button that leads to the store. The platforms differ in the kind of box and in
// what closing it does.
Routine ControlMapView::ActionForceUpdate() {
    constexpr int kText = 5518;
    co_await WaitForTexts();
    const bool isAndroid = Device::platform() == "Android";
    QMessageBox::Show(isAndroid ? QMessageType::OKBtnOnlyNoBackkey : QMessageType::OKBtnOnlyNoExit,
                      NoticeTitle(), QUtil::GetString(kText), OpenStorePage, {}, {},
                      QMessageBox::kMiddleCenter, false, false);
    // Set after Show, on the box that is now open. On Android closing it quits the game without
    // saving, so the player does not get back to the map past a forced update.
    if (isAndroid)
        QMessageBox::instance()->CloseAction = [] { QSystem::instance()->ApplicationQuitWithoutSaveData(1); };
}

/// Once a day.
Routine ControlMapView::ActionRecommendUpdate() {
    constexpr int kText = 5862;
    // Must come before IsNewDay is read. CheckForceUpdate has already recorded its answer by now,
    // so a run that lasts past midnight does not ask a second time.
    QSystem::instance()->CheckNewDayLocal();
    if (!QSystem::instance()->features.IsNewDay) co_return;
    co_await WaitForTexts();
    QMessageBox::Show(QMessageType::Question, NoticeTitle(), QUtil::GetString(kText), OpenStorePage,
                      QMessageBox::Hide, {}, QMessageBox::kMiddleCenter, false, false);
}

// --- A reminder of the backup -----------------------------------------------------------------------------

void ControlMapView::OpenPopupToRemindSyncData() {
    // First of up to three steps: this queues the reminder, a yes leads to
    // DoSaveDataBecausePopupRemind, and that may queue the question about the upload.
    QueueMessage(POPUP_NAME::ASKTOSYNCDATA, OpenRemindSyncPopup);
}

void ControlMapView::OpenRemindSyncPopup() {
    constexpr int kText = 5386;
    const auto save = [] {
        // Hidden first, because the next step can open another message in the same box, and hiding
        // afterwards could close that one instead.
        QMessageBox::Hide();
        DoSaveDataBecausePopupRemind();
    };
    QMessageBox::Show(QMessageType::Question, NoticeTitle(), QUtil::GetString(kText), save,
                      QMessageBox::Hide);
}

// Picks the way by sign-in state: signed in to Google Play Games queues the upload question, an
// initialised Game Center queues the advice to sign in first, and otherwise a sign-in is tried.
void ControlMapView::DoSaveDataBecausePopupRemind() {
    constexpr int kTextSignInFailed = 5222, kTextSignInFirst = 5246;
    // Static and without captures, so the sign-in callback can use it after this method has
    // returned.
    static constexpr auto askToUpload = [] {
        const auto upload = [] {
            QMessageBox::Hide();
            QSystem::instance()->cloud.QuickSaveGameOnCloud(true, {});
        };
        QSystem::instance()->cloud.AskUserToSaveDataToCloud(upload, QMessageBox::Hide);
    };
    if (GPGSManager::isSignedIn()) return QueueMessage(POPUP_NAME::ASKTOUPLOADDATA, askToUpload);
    if (GameCenterMng::instance()->IsAlreadyInitGC())
        return QueueMessage(POPUP_NAME::ASKTOLOGINGAME, [] { TellOnMap(kTextSignInFirst); });
    // Checked after the two cases above, so a synchronised player who is signed in is still asked;
    // this only spares them the sign-in attempt.
    if (User().isSynchonized) return;
    GPGSManager::SignIn([](GPGSResult result) {
        if (result == GPGSResult::SUCCESS) return QueueMessage(POPUP_NAME::ASKTOUPLOADDATA, askToUpload);
        // The sign-in ends some time later, when the player may have left the map. This message
        // skips the queue, so the scene is checked here.
        if (QSystem::instance()->state.curSceneID == SceneID::Map) TellOnMap(kTextSignInFailed);
    });
}

// --- Advice -----------------------------------------------------------------------------------------------

namespace {

// Opens the shop at the equipped gun that does more damage at its present level. The second gun
// wins only if it is strictly stronger: 120 against 150 opens the second, 120 against 120 the
// first.
void ShowStrongerGunInShop() {
    const auto damageOf = [](int gun) {
        // A gun without a row for its level counts as 0 damage, so as the second gun it cannot be
        // chosen.
        const auto row = Tables().configUpgradeItem()->GetConfigByIdLevel(gun, QUtil::GetGunLevel(gun));
        return row ? row->GetDamage() : 0;
    };
    const int first = User().EquipedItems().get(DataPlayerDefault::Default_SlotEqui1);
    // Null when the second slot is empty; the first gun is then taken without comparing.
    const int* second = User().EquipedItems().find(DataPlayerDefault::Default_SlotEqui2);
    GuiManager::ShowWeaponShop(second && damageOf(*second) > damageOf(first) ? *second : first);
    QMessageBox::Hide();
}

}  // namespace

/// Once for each lost battle.
void ControlMapView::CheckUpgradeGunSuggestion() {
    // A marker put at the head of the list of lost battles, not a battle id. [12] becomes [-1,
    // 12], and the next call stops at the -1.
    constexpr int kSuggested = -1;
    List<int>& lost = QSystem::instance()->features.failBattleIdList;
    if (!QDefine::SHOW_GUN_UPGRADING_SUGGESTION_POPUP || lost.empty() || lost.first() == kSuggested) return;
    // Marked before queueing, so another call made while the popup still waits does not queue it
    // twice.
    lost.insert(0, kSuggested);
    QueueMessage(POPUP_NAME::UPGRADEGUN, [] {
        QMessageBox::ShowCustom(QMessageType::Question, "Tips from HQ", "Do you want to upgrade your guns?",
                                ShowStrongerGunInShop, QMessageBox::Hide, "UPGRADE", "CANCEL");
    });
}

// Queues the description of one boost. An item that is not in the table queues nothing, and as
// each item stands there once, at most one popup is pushed.
void ControlMapView::ShowBoostInfo(BoostItems item) {
    static constexpr struct {
        BoostItems item;
        const char *key, *name, *description;
    } kBoosts[] = {
        {BoostItems::NoLimitBullet, "InfiBullet", "Infinite bullets", "You will not pay for bullets anymore"},
        {BoostItems::NeverReload, "NoReload", "No reload", "Gun will not reload when shooting"},
        {BoostItems::DoubleGold, "DoubleCash", "Double cash", ""},
        {BoostItems::NeverRepair, "NeverRepair", "Unbreakable", ""},
    };
    for (const auto& boost : kBoosts) {
        if (boost.item != item) continue;
        // NeverReload gives "[DFAE2E]NO RELOAD[-]:[FFFFFF]Gun will not reload when shooting[-]". A
        // boost without a description ends in an empty pair of colour tags.
        const std::string text =
            format("[DFAE2E]{0}[-]:[FFFFFF]{1}[-]", toUpper(boost.name), boost.description);
        // The text is captured by value because the popup can open after this method has returned.
        const auto show = [text](const PopupController::Values&) {
            QMessageBox::Show(QMessageType::OKBtnOnly, "BOOST", text, QMessageBox::Hide);
        };
        PopupController::Instance()->Push({show,
                                           POPUP_NAME::FREEBOOSTFROMENDLESS,
                                           PopupController::POPUP_TYPE::MESSAGEBOX,
                                           PopupController::DISPLAY_TYPE::WORLDMAP,
                                           {std::string(boost.key), item}});
    }
}

// The quests are counted after the delay, so one finished during the 1.5 seconds is included.
// While fewer are finished than the gold reward needs, an incomplete daily quest is advised, and
// after that the main quest.
Routine ControlMapView::ShowRecommend() {
    constexpr float kSeconds = 1.5f;
    if (!QSystem::instance()->features.useNoticePanelForQuest) co_return;
    co_await seconds(kSeconds);
    if (DailyQuestManager::CountFinishedQuest() < DailyQuestManager::NUM_QUEST_TO_CLAIM_GOLD()) {
        QRecommend::Instance()->ShowDailyRecommend(DailyQuestManager::GetIncompleteQuest());
    } else {
        QRecommend::Instance()->ShowMainReCommend(User().mainQuestDisplay);
    }
}

// --- A gift in the link that opened the game --------------------------------------------------------------

namespace {

// Accepts a name or its number: "GunSkin" and "3" both give type 3, while "7" and an unknown word
// give nothing. The index is cast to GiftRewardType, so the order of kNames must match that enum.
std::optional<GiftRewardType> GiftTypeOf(const std::string& text) {
    constexpr std::string_view kNames[] = {
        "GameMoney", "PayMoney", "SpecialSpaceGameMoney", "GunSkin", "Card", "Box", "Sku"};
    const auto* named = std::ranges::find(kNames, text);
    const int number = named != std::end(kNames) ? int(named - kNames) : parseOr(text, -1);
    if (number < 0 || number >= int(std::size(kNames))) return {};
    return GiftRewardType(number);
}

/// "GameMoney|500-PayMoney|20|1"
QMessageBox::GiftRewards GetDeeplinkBonus(const std::string& bonus) {
    constexpr int kAbsent = -1;
    QMessageBox::GiftRewards rewards;
    // In the example above, the first part becomes type 0 with 500, -1 for the missing third value
    // and an empty text; the second becomes type 1 with 20 and 1. A dash always ends a part, so a
    // value cannot be negative.
    for (const std::string& part : split(bonus, '-')) {
        const List<std::string> values = split(part, '|');
        // A part with fewer than two values or an unknown type is skipped, and the others still
        // count.
        const std::optional<GiftRewardType> type = values.size() < 2 ? std::nullopt : GiftTypeOf(values[0]);
        if (!type) continue;
        // A number that cannot be read becomes 0, which keeps it apart from the -1 of a third
        // value that was left out.
        rewards.add(Shared<GiftRewardData>::make(*type, parseOr(values[1], 0),
                                                 values.size() > 2 ? parseOr(values[2], 0) : kAbsent,
                                                 values.size() > 3 ? values[3] : ""));
    }
    return rewards;
}

}  // namespace

/// It only shows: anybody can write such a link, so nothing is paid for it.
void ControlMapView::CheckDeepLinkGift() {
    constexpr int kText = 5729;
    const Json gift = Json::tryParse(QSystem::instance()->features.DeepLinkBonus);
    const std::string bonus = gift["bonus"].asText();
    if (bonus.empty()) return;
    // One a line, or a gift of 50 would pass for a part of one of 500.
    const std::string id = format("_{0}_{1}_{2}", gift["pid"].asText(), gift["c"].asText(), bonus);
    // A reference, so the line added below goes into the user's data and the same gift is not
    // shown again.
    std::string& received = User().deeplinkGiftReceived;
    if (split(received, '\n').contains(id)) return;
    // Each id gets its line break in front, so the text starts with an empty line. That line
    // matches no id, since ids begin with an underscore.
    received += format("\n{0}", id);
    // Opens even if no part of the bonus could be read, with an empty list of rewards. The id has
    // been noted by then.
    QMessageBox::ShowMultiRewards("CONGRATULATION!", QUtil::GetString(kText), QMessageBox::Hide,
                                  GetDeeplinkBonus(bonus));
}

}  // namespace QProject
