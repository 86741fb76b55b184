/*
 * Makes the actual calls to the social network through services().friends: start, login,
 * statistics, posts, pictures and invitations. CallFBInit sets isInit once the network is
 * available, and events and purchases are passed on only after that. Most other methods build one
 * request and hand the caller's callback on, so results arrive later through a Reply. Invitations
 * opened by OpenAppRequest are answered here, with a message, a quest count and a tracking entry.
 */
#include "services/social/FacebookManager.h"

#include "core/util/QUtil.h"
#include "engine/base/Error.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "engine/web/WebRequest.h"
#include "meta/quests/DailyQuestManager.h"
#include "services/ServiceSettings.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// --- Start, login and statistics --------------------------------------------------------------------------

void FacebookManager::CallFBInit(std::function<void()> done) {
    // One callback is kept, so a second call before the start replaces the first one's. It is
    // called only when the network becomes available and hadn't started yet.
    fBInitCompleteCallback = std::move(done);
    services().friends->whenReady(nullptr, [this](bool isAvailable) {
        if (isAvailable && !isInit) OnInitComplete();
    });
}

void FacebookManager::OnInitComplete() {
    // Set before the callback runs, because the callback logs the start event and LogEvent drops
    // everything while this is false.
    isInit = true;
    services().friends->activate();
    if (fBInitCompleteCallback) fBInitCompleteCallback();
}

bool FacebookManager::IsLoggedIn() {
    // There is an access only while somebody is logged in, so the pointer itself is the answer.
    return services().friends->access();
}

const std::string& FacebookManager::GetFacebookAppID() {
    return ServiceSettings::Get().socialAppId;
}

void FacebookManager::CallFBLogin(Replied callback) {
    services().friends->signIn({"public_profile", "email"}, nullptr, std::move(callback));
}

void FacebookManager::RequestPublishActionsPermission(Replied callback) {
    // Asking for a further permission is another sign-in that names just that permission, and its
    // reply has the same form as that of a login.
    services().friends->signIn({kPublishPermission}, nullptr, std::move(callback));
}

void FacebookManager::CallFBLogout() {
    services().friends->signOut();
}

void FacebookManager::LogEvent(const std::string& name, const Json& valueToSum,
                               const Json& parameters) const {
    // Events from before the start are dropped, not queued.
    if (isInit) services().friends->event(name, valueToSum, parameters);
}

void FacebookManager::LogPurchase(float amount, const std::string& currency, const Json& parameters) const {
    if (isInit) services().friends->purchase(amount, currency, parameters);
}

// --- Sharing ----------------------------------------------------------------------------------------------

void FacebookManager::CallFBFeed(std::string_view /*description*/, const std::string& page,
                                 Replied callback) {
    const List<std::string> s_linkNames = {
        "QUORVEL - ROVIVU SHOOTER Game!", "QUORVEL: ROVIVU - FPS game for Android/iOS", "QUORVEL: ROVIVU",
        "QUORVEL: ROVIVU - Play with your friends", "QUORVEL: ROVIVU - Join the defence"};
    // A post consists of the page, one title picked at random and the caption from the settings.
    services().friends->share({page, sharedRandom().pick(s_linkNames), ServiceSettings::Get().shareCaption},
                              nullptr, std::move(callback));
}

void FacebookManager::CallFBFeedAchievement(bool isBoss, std::string_view description, Replied callback) {
    // Numbers of texts, not the texts themselves. ParseString puts the description into the one
    // picked, and bosses have their own pair as well as their own page.
    const List<int> arr_bossDescIds = {5237, 5238}, arr_battleDescIds = {5235, 5236};
    const ServiceSettings& settings = ServiceSettings::Get();
    CallFBFeed(
        QUtil::ParseString(sharedRandom().pick(isBoss ? arr_bossDescIds : arr_battleDescIds), description),
        isBoss ? settings.bossPage : settings.battlePage, std::move(callback));
}

void FacebookManager::CallFBShareImage(const Texture& picture, const std::string& caption, Replied callback) {
    const std::vector<std::uint8_t> file =
        packPng(picture.width(), picture.height(), picture.pixels().data());
    // The name carries the time down to the minute, so pictures taken in the same minute share it.
    const std::string name = "Quorvel_" + clock().now().write("M_d_yyyy_h_mm") + ".png";
    services().friends->ask("me/photos", {{"image", {file.begin(), file.end()}, name}, {"message", caption}},
                            nullptr, std::move(callback));
}

Routine FacebookManager::TakeScreenshot(std::string message) {
    constexpr int kMostFrames = 10;  // a game that has fallen behind doesn't draw each one
    // Lives in the routine and is filled by the drawing later; a width of 0 means that the still
    // hasn't been taken yet. The message is taken by value for the same reason: the routine goes
    // on after its caller has returned.
    Texture picture;
    const Vector2 size = input().screenSize();
    drawing().takeStill(&picture, int(size.x), int(size.y));
    // Ends as soon as the picture is there, or after 10 frames without one.
    for (int i = 0; i < kMostFrames && picture.width() == 0; ++i) co_await endOfFrame();
    if (picture.width() > 0) co_return CallFBShareImage(picture, message, callbackTakeScreenshot);

    // The request still points at the local picture. It has to be withdrawn before the routine
    // ends, or a later frame would draw into a texture that is gone.
    std::erase_if(drawing().stills(), [&](const Still& still) { return still.into.get() == &picture; });
    // The caller hears of the failure too. On success the same callback goes to CallFBShareImage
    // and is called with the network's reply instead.
    if (callbackTakeScreenshot) callbackTakeScreenshot({ServiceOutcome::Failed, ""});
}

void FacebookManager::PostPage(const std::string& message, const std::string& link, Replied callback) {
    services().friends->ask("/me/feed", {{"message", message}, {"link", link}}, nullptr, std::move(callback));
}

// --- The game's page --------------------------------------------------------------------------------------

void FacebookManager::isLikedPage(const std::string& pageId, std::function<void(bool)> callback) {
    // The id becomes part of the path, so it is escaped; a '/' or '?' in it would otherwise change
    // what is asked.
    services().friends->ask("me/likes/" + escapedForWeb(pageId), {}, nullptr,
                            [callback](const Friends::Reply& reply) {
                                if (callback)
                                    callback(reply.outcome == ServiceOutcome::Success &&
                                             Json::tryParse(reply.text)["data"].size() > 0);
                            });
}

bool FacebookManager::checkPackageAppIsPresent(std::string_view /*package*/) {
    return false;  // the layer's device lists no other applications
}

void FacebookManager::OpenFanPage(const std::string& pageId) {
    const ServiceSettings& settings = ServiceSettings::Get();
    // As checkPackageAppIsPresent answers false, the web link is the one taken. It is a pattern
    // into which the page's id is put; an empty one opens nothing.
    const std::string& link = checkPackageAppIsPresent(settings.socialPackage) ? settings.socialAppPageLink
                                                                               : settings.socialWebPageLink;
    if (!link.empty()) device().open(format(link, escapedForWeb(pageId)));
}

// --- Invitations ------------------------------------------------------------------------------------------

void FacebookManager::OpenAppRequest() const {
    // Offers only friends who don't have the game, at most 20 at a time. The reply goes to
    // appRequestCallback.
    services().friends->invite({.message = "GRAAHH! HELP! Join this free game and shoot those zombie up NOW!",
                                .title = "Quorvel",
                                .data = FriendSelectorData,
                                .filter = "app_non_users",
                                .mostRecipients = 20},
                               nullptr, appRequestCallback);
}

void FacebookManager::appRequestCallback(const Friends::Reply& result) {
    constexpr int kTextCancelled = 5652, kTextInvited = 5653;
    const Json reply = Json::tryParse(result.text);
    // Cancelling is looked for first and gets its own message. A reply that has neither this nor
    // "to" ends silently.
    if (reply["cancelled"].asFlag()) return Tell(QUtil::GetString(kTextCancelled));
    if (reply["to"].isAbsent()) return;
    // "to" holds the invited ids with commas between: "11,22,33" makes 3.
    const int friends = split(reply["to"].asText(), ',').size();
    Tell(QUtil::ParseString(kTextInvited, friends));
    // One invitation counts once for the quest, however many friends it went to; the tracking gets
    // their number.
    DailyQuestManager::Counter(DailyQuestType::InviteFriend, 1);
    TrackingManager::LogFBInviteFBFriends(friends);
}

void FacebookManager::CallAppRequestAsDirectRequest(const std::string& title, const std::string& message,
                                                    std::string_view recipients, Replied callback) {
    // Without recipients there is nobody to send to, so the caller gets an error at once and the
    // callback is never called. "11,22" is sent to two.
    if (recipients.empty()) throw ArgumentError("to: \"To Comma Ids\" must be specificed");
    services().friends->invite({message, title, "", split(recipients, ',')}, nullptr, std::move(callback));
}

void FacebookManager::Tell(const std::string& text) {
    QMessageBox::Show(QMessageType::OKBtnOnly, "notice", text, QMessageBox::Hide);
}

}  // namespace QProject
