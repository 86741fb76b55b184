/*
 * Joins the game to the social network: it decides when something is logged, asked or shared, and
 * FacebookManager makes the calls. What is known of the player lies in one State per session,
 * which the replies fill in later, so callers poll its flags or pass a callback. Init comes first,
 * as events and purchases are dropped until the network has started. Sharing and inviting pass
 * through CheckLoginFaceBookAndDoAction, which is handed the action to run.
 */
#include "services/social/FacebookEventManager.h"

#include "core/TimeScaleManager.h"
#include "core/system/CloudSync.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Text.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/web/Web.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/ServiceSettings.h"
#include "services/social/FacebookManager.h"
#include "services/social/GetSocialManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

DESCRIBE(GetSocialManager, Component) {}

namespace {

void ShowSocialFailure(const std::string& text) {
    constexpr int kTextNotice = 5178;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), text, QMessageBox::Hide);
}

void OnShared(const Friends::Reply& reply) {
    constexpr int kTextShared = 5654, kTextNotShared = 5655;
    // Cancelling shows no message. It can come as an outcome or merely as a word in the reply's
    // text, so both are looked at before a failure is reported.
    if (reply.outcome == ServiceOutcome::Cancelled || contains(reply.text, "cancelled")) return;
    FacebookManager::Tell(
        QUtil::GetString(reply.outcome == ServiceOutcome::Success ? kTextShared : kTextNotShared));
}

}  // namespace

FacebookEventManager::State& FacebookEventManager::state() {
    return sessionState<State>();
}

FacebookManager& FacebookEventManager::facebookManager() {
    return sessionState<FacebookManager>();
}

// --- Statistics -------------------------------------------------------------------------------------------

void FacebookEventManager::Init() {
    // Once the network has started, further calls do nothing, so the start event is logged once in
    // a session.
    if (state().isFBLogin) return;
    facebookManager().CallFBInit([] {
        state().isFBLogin = true;
        // Gets through because FacebookManager sets its isInit before it calls back; LogEvent
        // drops whatever comes earlier.
        LogEvent(FBEvent::START_EVENT, 1,
                 Json::object().set("TimeFromStart", TimeScaleManager::UnScaledTime()));
    });
}

// Without a value an empty Json is passed on, which keeps "no value" apart from a value of 0. With
// the debugging flag set, "Start game" is logged as "[QCTesting] Start game".
void FacebookEventManager::LogEvent(std::string_view name, std::optional<float> valueToSum,
                                    const Json& parameters) {
    facebookManager().LogEvent((state().isUsedLogAsDebugging ? "[QCTesting] " : "") + std::string(name),
                               valueToSum ? Json(*valueToSum) : Json(), parameters);
}

void FacebookEventManager::LogPurchase(std::string_view price, const std::string& currency,
                                       const std::string& productId, bool isAdRevenue) {
    float amount = parseOr(price, 0.0f);
    // A price that can't be parsed becomes 0 and ends here, as do zero and negative ones, so none
    // of them touches the stored sum.
    if (amount <= 0) return;
    if (isAdRevenue) {
        // Ad revenue of 0.05 on a stored 0.1 makes 0.15, which is below 0.2 and is only stored. A
        // further 0.08 makes 0.23, which is reported as one purchase. Ordinary purchases skip this
        // block and are reported at once.
        amount += parseOr(PlayerPrefs::GetString(KEY_ADREV_SUM_VALUE), 0.0f);
        if (amount < ADREV_MAXVALUE_ACCEPT)
            return PlayerPrefs::SetString(KEY_ADREV_SUM_VALUE, toText(amount));
        // The sum starts again from nothing; if it stayed, the next ad would report the same money
        // a second time.
        PlayerPrefs::DeleteKey(KEY_ADREV_SUM_VALUE);
    }
    facebookManager().LogPurchase(amount, currency,
                                  Json::object()
                                      .set("IapPrice", amount)
                                      .set("IapCurrency", currency)
                                      .set("IapPackageId", productId)
                                      .set("fb_currency", currency)
                                      .set("fb_iap_product_id", productId));
}

// --- Login and permissions --------------------------------------------------------------------------------

void FacebookEventManager::CallQuickLogin() {
    FacebookManager::CallFBLogin([](const Friends::Reply& reply) {
        // Read inside the reply, since the access belongs to the login that has just ended. It can
        // be null and is checked before its token is used.
        const Friends::Access* access = services().friends->access();
        if (reply.outcome != ServiceOutcome::Success || !GetSocialManager::Instance() || !access) return;
        // The permission flag is brought up to date first, so that what follows the login already
        // sees what was granted.
        checkPublishPermissionGranted();
        GetSocialManager::CreateOrLoginSocialWithFacebook(access->token);
        QSystem::instance()->cloud.LoginFBSuccessCB();
    });
}

void FacebookEventManager::checkPublishPermissionGranted() {
    const Friends::Access* access = services().friends->access();
    // No access counts as not granted, so a check after a logout takes the flag back.
    UpdatePublishPermission(access && access->permissions.contains(FacebookManager::kPublishPermission));
}

void FacebookEventManager::DoPublishAction(const std::function<void()>& action) {
    // USE_PERMISSION_FACEBOOK is false by default, and then the action runs at once and nobody is
    // asked.
    if (isPublishPermissionGranted() || !state().USE_PERMISSION_FACEBOOK) return action();
    FacebookManager::RequestPublishActionsPermission([action](const Friends::Reply& reply) {
        // A successful sign-in doesn't prove that this permission was given, as the player can
        // refuse it there. The granted set is therefore read again, and the flag, not the outcome,
        // decides between the action and the failure message.
        if (reply.outcome == ServiceOutcome::Success) checkPublishPermissionGranted();
        isPublishPermissionGranted() ? action() : OnPermissionFail();
    });
}

void FacebookEventManager::OnLoginFacebookFail() {
    ShowSocialFailure("Failed to connect to " + ServiceSettings::Get().socialName + ".");
}

void FacebookEventManager::OnPermissionFail() {
    constexpr int kTextNoPermission = 5526;
    ShowSocialFailure(QUtil::GetString(kTextNoPermission));
}

// --- The profile ------------------------------------------------------------------------------------------

void FacebookEventManager::UpdateLoadMyInfos() {
    // The flag is cleared before the request goes out, so this can be called again and again, even
    // while the answer is pending, and still asks once.
    if (std::exchange(state().IsReqLoadMyInfo, false)) {
        services().friends->ask("/me?fields=id,name", {}, nullptr, [](const Friends::Reply& reply) {
            state().myDisplayName = Json::tryParse(reply.text)["name"].asText();
            state().IsCompletedLoadMyDisplayName = true;
        });
    }
    if (std::exchange(state().IsReqLoadMyAvatarUrl, false)) LoadMyAvatarUrl();
}

void FacebookEventManager::LoadMyAvatarUrl() {
    constexpr int kPixels = 128;
    const Friends::Access* access = services().friends->access();
    // Nothing is asked when the address is already known or nobody is logged in.
    if (!state().myFBAvatarUrl.empty() || !access) return;
    LoadPictureUrlAPI(QUtil::GetPictureURL(access->user, kPixels, kPixels), [](const std::string& url) {
        state().myFBAvatarUrl = url;
        // isCompleteGetUserInfos waits for this flag and for the one of the name; the two answers
        // may come in either order.
        state().IsCompletedGetUserAvatar = true;
    });
}

void FacebookEventManager::LoadPictureUrlAPI(const std::string& path,
                                             std::function<void(const std::string&)> callback) {
    // A failed read ends here without a word to the caller, so nobody should wait for the callback
    // without another way out. The callback must not be empty, as it is called unchecked.
    services().friends->ask(path, {}, nullptr, [callback](const Friends::Reply& reply) {
        if (reply.outcome == ServiceOutcome::Success)
            callback(QUtil::DeserializePictureURLString(reply.text));
    });
}

void FacebookEventManager::LoadPictureAPI(const std::string& path, const std::string& id, Pictured callback) {
    // Two steps: the network is asked for the picture's address, then the picture is loaded from
    // it. The id isn't used for either; it is handed back with the picture so that the caller
    // knows whose it is.
    LoadPictureUrlAPI(path,
                      [id, callback](const std::string& url) { LoadPictureWithUrl(url, id, callback); });
}

void FacebookEventManager::LoadPictureWithUrl(const std::string& url, const std::string& id,
                                              Pictured callback) {
    if (!url.starts_with("https://")) return;  // the address comes from somebody else's record
    web().loadPicture(url, nullptr, [id, callback](Handle<Texture> picture) {
        if (picture) callback(picture, id);
    });
}

// --- Sharing and inviting ---------------------------------------------------------------------------------

void FacebookEventManager::FeedScoreAchievement(int totalScore) {
    // The numbers are captured by value, so the action stays valid if it runs after this method
    // has returned.
    CheckLoginFaceBookAndDoAction([totalScore] {
        FacebookManager::CallFBFeed(
            format("I scored {0} achievement points in Quorvel. Can you beat it?", totalScore),
            ServiceSettings::Get().battlePage, OnShared);
        // Counted once the share has been handed over; OnShared hears the outcome and leaves the
        // counter alone.
        DailyQuestManager::Counter(DailyQuestType::ShareAchievement, 1);
    });
}

void FacebookEventManager::FeedAchievement(int achievementId, const std::string& description) {
    constexpr int kFirstOfBosses = 7, kLastOfBosses = 9;
    // Achievements 7, 8 and 9 are bosses; 6 and 10 are shared as battles. This chooses both the
    // texts and the page in CallFBFeedAchievement.
    const bool isBoss = achievementId >= kFirstOfBosses && achievementId <= kLastOfBosses;
    CheckLoginFaceBookAndDoAction([isBoss, description] { DoActionFeedAchievement(isBoss, description); });
}

void FacebookEventManager::DoActionFeedAchievement(bool isBoss, const std::string& description) {
    FacebookManager::CallFBFeedAchievement(isBoss, description, OnShared);
    DailyQuestManager::Counter(DailyQuestType::ShareAchievement, 1);
}

void FacebookEventManager::FeedBattleEndlessResults(int wave, int killed) {
    // Unlike the achievement shares, this one moves no daily quest.
    CheckLoginFaceBookAndDoAction([wave, killed] {
        FacebookManager::CallFBFeed(
            format(
                "Rarori Redur mission: Completed in wave {0}, killed {1} zombies. Join me to save the world!",
                wave, killed),
            ServiceSettings::Get().battlePage, OnShared);
    });
}

void FacebookEventManager::OpenFanpage() {
    CheckLoginFaceBookAndDoAction(
        [] { FacebookManager::OpenFanPage(ServiceSettings::Get().idFanpapeFacebook); });
}

void FacebookEventManager::OpenAppRequest() {
    CheckLoginFaceBookAndDoAction([] {
        // The invitation is opened before the friend list is asked for; its result comes through
        // FacebookManager's own callback, not through here.
        facebookManager().OpenAppRequest();
        FacebookManager::GetFriendList();
    });
}

void FacebookEventManager::AddFriendRefactor() {
    CheckLoginFaceBookAndDoAction(FacebookManager::GetFriendList);
}

}  // namespace QProject
