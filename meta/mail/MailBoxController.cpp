/*
 * Runs the mailbox from delivery to claim. Records from the server are filtered, checked against
 * the local notes of collected mails, turned into mails and sorted into one list, from which the
 * badge is counted. Reading and claiming change the mail itself and also leave a lasting or
 * pending note: the game's own mails use stored flags, the server's mails their database ids.
 * Those ids are later reported to the server, and the notes of collected mails keep a reward from
 * being paid twice in the meantime.
 */
#include "meta/mail/MailBoxController.h"

#include <utility>

#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/mail/MailBoxData.h"
#include "meta/mail/MailBoxRuleFilter.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/PaymentController.h"
#include "net/functions/QFB_InboxConnector.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

// --- Delivery ---------------------------------------------------------------------------------------------

namespace {

/// What can't be noted as collected would pay its rewards at every start.
bool CanRemember(const std::string& dbid) {
    // An empty id would fail because Claim notes a mail as collected only if it has an id.
    return !dbid.empty() && !contains(dbid, "|");
}

}  // namespace

void MailBoxController::InitMailData(const List<DbInboxData>& mails) {
    // Without records, neither the report nor the recount of the badge takes place.
    if (mails.empty()) return;
    // The whole batch shares this number: with two mails already in the box, each new one gets id
    // 2. Server mails are therefore told apart by db_id, not by id.
    const int batch = MailDatas().size();
    for (const DbInboxData& record : mails) {
        if (!CanRemember(record.db_id)) {
            log::warning(format("The mail \"{0}\" is refused: its id \"{1}\" can't be stored.", record.title,
                                record.db_id));
            continue;
        }
        if (!MailBoxRuleFilter::IsMatchFilters(record.user_filters)) continue;
        // The local note outranks the server's status, which may still say that the reward is open
        // after it was claimed here.
        const std::string status = CheckToForceModifiedInboxStatus(record.db_id, record.status);
        if (status == "Collected") continue;
        List<std::string> ids;
        List<int> amounts;
        for (const DbItemData& reward : record.rewards) {
            ids.add(reward.code);
            amounts.add(reward.value);
        }
        PushToMailbox(CreateMail(batch, record.db_id, status, record.title, record.content,
                                 GetLinkFromText(record.content), ids, amounts, record.date_begin,
                                 record.date_end));
    }
    // Reported only after the loop, since the report drops the notes of ended mails, and the loop
    // needs them to skip mails already paid.
    if (PlayerPrefs::HasKey(inbox_rewards_collected)) ReportCollected();
    RefreshMailCounter();
}

void MailBoxController::PushToMailbox(const Mail& mail) {
    List<Mail>& mails = Instance()._mailDatas;
    // The mail already in the box wins over a later one with the same database id. Mails without
    // one are never taken for duplicates, so the game's own can stand side by side.
    if (!mail->db_id.empty() && mails.find([&](const Mail& other) { return other->db_id == mail->db_id; }))
        return log::info(format("PellInbox > Skip mail ({0}, {1}, {2}", mail->id, mail->db_id, mail->tittle));
    mails.add(mail);
    // Oldest first; mails of the same second are ordered by title.
    mails.sort([](const Mail& a, const Mail& b) {
        if (a->date._seconds != b->date._seconds) return a->date._seconds < b->date._seconds;
        return compareForPeople(a->tittle, b->tittle) < 0;
    });
}

MailBoxController::Mail MailBoxController::CreateMail(int id, std::string dbid, std::string_view status,
                                                      std::string tittle, std::string content,
                                                      std::string urllink, List<std::string> rewardids,
                                                      List<int> rewardamounts, Timestamp dayCreate,
                                                      Timestamp dayExpire) {
    const Mail mail = Mail::make();
    mail->id = id;
    mail->db_id = std::move(dbid);
    // "Unread" alone makes a mail new. "Collected" makes it read and claimed, and other words make
    // it read with its reward still open.
    mail->status = status == "Unread" ? MailBoxStatus::NEW : MailBoxStatus::READED;
    mail->isclaimreward = status == "Collected";
    mail->tittle = std::move(tittle);
    mail->content = std::move(content);
    mail->urlLink = std::move(urllink);
    mail->listRewardIds = std::move(rewardids);
    mail->listRewardAmount = std::move(rewardamounts);
    mail->date = std::move(dayCreate);
    mail->expire = std::move(dayExpire);
    return mail;
}

Shared<TLWPromotionMailBoxData> MailBoxController::CreateTLWPromotionRewardMail(
    std::string rewardId, std::string tittle, std::string content, std::string urllink,
    List<std::string> rewardids, List<int> rewardamounts, Timestamp dayCreate,
    TLWPromotionCondition condition, std::function<void()> callback) {
    const auto mail = Shared<TLWPromotionMailBoxData>::make();
    const Mail plain =
        CreateMail(0, "", "Unread", tittle, content, urllink, rewardids, rewardamounts, dayCreate, {});
    // Assigns only the common part, so the promotion's own fields have to be filled separately
    // below.
    static_cast<MailBoxData&>(*mail) = *plain;
    mail->TLWPromotionRewardId = std::move(rewardId);
    mail->condition = condition;
    mail->OnClaimReward = std::move(callback);
    return mail;
}

std::string MailBoxController::CheckToForceModifiedInboxStatus(const std::string& dbid,
                                                               const std::string& originalStaus) {
    return listIDDBInboxItemRewardCollected().contains(dbid) ? "Collected" : originalStaus;
}

std::string MailBoxController::GetHtmlLink(std::string_view text) {
    for (const char* scheme : {"http://", "https://", "market://"}) {
        const std::size_t start = text.find(scheme);
        if (start != text.npos) return std::string(text.substr(start, text.find(' ', start) - start));
    }
    return {};
}

// --- The badge --------------------------------------------------------------------------------------------

bool MailBoxController::IsMailNeedCount(const MailBoxData& mail) {
    // A mail that is both new and unclaimed counts once; one that was read still counts while its
    // reward waits.
    return mail.status == MailBoxStatus::NEW || mail.HasRewardToTake();
}

void MailBoxController::RefreshMailCounter() {
    // A reference to the shared counter, which restarts at zero, so repeated calls don't add up.
    int& count = Instance().newMailCounter = 0;
    for (const Mail& mail : MailDatas()) count += IsMailNeedCount(*mail);
    SetNewMailCounter();
}

void MailBoxController::SetNewMailCounter() {
    ControlMapHelper::SetNewMailCounter(Instance().newMailCounter);
}

// --- Reading and claiming ---------------------------------------------------------------------------------

namespace {

/// Promotions share the welcome mail's id.
bool IsOwnMail(const MailBoxData& mail, int id) {
    // The id alone proves nothing: a server mail carries its batch number and a promotion carries
    // 0. The empty db_id rules out the former, the cast the latter.
    return mail.db_id.empty() && mail.id == id && !dynamic_cast<const TLWPromotionMailBoxData*>(&mail);
}

}  // namespace

void MailBoxController::MarkRead(MailBoxData& mail) {
    // Only the step from new to read goes on, so an id joins the list for the server once per mail
    // object.
    if (std::exchange(mail.status, MailBoxStatus::READED) != MailBoxStatus::NEW) return;
    if (IsOwnMail(mail, kWelcomeMail)) PlayerPrefs::SetInt(welcome_mail_readstatus_key, 1);
    if (IsOwnMail(mail, kCompensationMail)) PlayerPrefs::SetInt(compensation_mail_readstatus_key, 1);
    if (!mail.db_id.empty()) Instance().listIDDBInboxItemReaded.add(mail.db_id);
}

void MailBoxController::Claim(MailBoxData& mail, const List<Reward>& rewards) {
    // Set before anything is paid, so a second call, even one from the callback below, gives
    // nothing.
    if (std::exchange(mail.isclaimreward, true)) return;
    if (IsOwnMail(mail, kWelcomeMail)) User().IsClaimRewardWelcomeMail = true;
    if (IsOwnMail(mail, kCompensationMail)) User().IsClaimRewardCompensationMailNewVersion72 = true;
    // The end time goes with the id, so that ReportCollected can tell when the note may be
    // dropped.
    if (!mail.db_id.empty()) PushDBID_ColletedReward(mail.db_id, mail.expire.GetDate().ticks());
    GiveRewards(TradeFeature::Mailbox, rewards, false);
    const auto* promotion = dynamic_cast<TLWPromotionMailBoxData*>(&mail);
    if (promotion && promotion->OnClaimReward) promotion->OnClaimReward();
    // Saved last, so that the save covers the claim mark, the rewards and what the promotion's
    // callback did.
    QSystem::instance()->SaveGameLocal();
}

// The short ids must match in full, while a product is known by "com." anywhere in its id: "gold"
// is Gold, "com.pack" is Product, "2" is Unknown.
MailBoxController::RewardKind MailBoxController::KindOf(std::string_view rewardId) {
    if (rewardId == "0" || rewardId == "cash") return RewardKind::Cash;
    if (rewardId == "1" || rewardId == "gold") return RewardKind::Gold;
    return contains(rewardId, "com.") ? RewardKind::Product : RewardKind::Unknown;
}

// `invi` selects the other way of booking money and leaves the display calls alike. `onCompleted`
// runs per reward, not once at the end, and products skip it through `continue`: cash, a product
// and gold make two calls. ShowReward follows once, after the loop, even for an empty list.
void MailBoxController::GiveRewards(TradeFeature tradelocation, const List<Reward>& rewards, bool invi,
                                    const std::function<void()>& onCompleted) {
    QSystem& system = *QSystem::instance();
    for (const auto& [id, amount, position] : rewards) {
        switch (KindOf(id)) {
            case RewardKind::Cash:
                invi ? system.money.AddGameMoneyInvi(amount, tradelocation)
                     : system.money.AddGameMoney(amount, tradelocation);
                RewardReceivedManager::AddCash(amount, position);
                break;
            case RewardKind::Gold:
                invi ? system.money.AddPayMoneyInvi(amount, tradelocation)
                     : system.money.AddPayMoney(amount, tradelocation);
                RewardReceivedManager::AddGold(amount, position);
                break;
            case RewardKind::Product:
                PaymentController::ApplyPurchase(id);
                RewardReceivedManager::ShowLastPurchaseReward(position);
                continue;
            case RewardKind::Unknown:
                break;
        }
        if (onCompleted) onCompleted();
    }
    RewardReceivedManager::ShowReward();
}

// Gives a copy read from the preferences; changes to it last only if they are written back, as
// both callers that change it do.
OrderedMap<std::string, std::int64_t> MailBoxController::listIDDBInboxItemRewardCollected() {
    return LoadDictionaryStringLong(inbox_rewards_collected);
}

void MailBoxController::PushDBID_ColletedReward(const std::string& dbid, std::int64_t tick) {
    auto collected = listIDDBInboxItemRewardCollected();
    collected.set(dbid, tick);
    PlayerPrefs::SetString(inbox_rewards_collected, GetDataAsString(collected));
}

void MailBoxController::PushMailChangeToServer() {
    const List<std::string>& read = Instance().listIDDBInboxItemReaded;
    // Read marks wait in memory until this call and go out as one comma-separated string; with
    // none waiting, no request is made.
    if (!read.empty()) QFB_InboxConnector::Readed(QSystem::instance()->Get3rdId(), join(read, ","));
    ReportCollected();
}

/// Mails that have ended are reported a last time.
void MailBoxController::ReportCollected() {
    auto collected = listIDDBInboxItemRewardCollected();
    // Taken before the removal, so ended mails are still in this report, and the loop can remove
    // entries without disturbing its own list. At tick 100, with A ending at 50 and B at 200, both
    // are reported and only B stays noted, so InitMailData goes on skipping it.
    const List<std::string> ids = collected.keys();
    if (ids.empty()) return;
    for (const std::string& id : ids) {
        if (collected.at(id) < ServerConfigManager::Now().ticks()) collected.remove(id);
    }
    QFB_InboxConnector::Collected(QSystem::instance()->Get3rdId(), join(ids, ","));
    PlayerPrefs::SetString(inbox_rewards_collected, GetDataAsString(collected));
}

}  // namespace QProject
