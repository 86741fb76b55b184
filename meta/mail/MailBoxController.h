#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "core/Game.h"
#include "core/definitions/TradeFeature.h"
#include "engine/math/Vector3.h"
#include "engine/services/Purchases.h"
#include "engine/session/Session.h"
#include "meta/mail/MailBoxData.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

struct TLWPromotionMailBoxData;

/// The player's mailbox: the game's own two mails and those of the server. It gives their rewards once, and
/// tells the server what was read and taken.
class MailBoxController {
public:
    using Mail = Shared<MailBoxData>;
    static constexpr int kWelcomeMail = 0, kCompensationMail = 1;  ///< ids of the game's own

    /// One reward, and where on the screen it stands.
    struct Reward {
        std::string id;  ///< "0" or "cash", "1" or "gold", or a store product
        int amount = 0;
        Vector3 position;
    };
    enum class RewardKind { Cash, Gold, Product, Unknown };
    static RewardKind KindOf(std::string_view rewardId);

    static MailBoxController& Instance() { return sessionState<MailBoxController>(); }
    static const List<Mail>& MailDatas() { return Instance()._mailDatas; }  ///< oldest first

    // --- The game's own mails (LocalMails.cpp) ------------------------------------------------------------
    static void FirstInitMailData();  ///< begins the box anew with them
    /// What the upgrades cost that the player's next mission asks for; worked out once.
    static std::int64_t CalculateCompensationCashNewVersion72();

    // --- Delivery -----------------------------------------------------------------------------------------
    static void InitMailData(const List<DbInboxData>& mails);
    static void PushToMailbox(const Mail& mail);
    /// `status` as the server writes it.
    static Mail CreateMail(int id, std::string dbid, std::string_view status, std::string tittle,
                           std::string content, std::string urllink, List<std::string> rewardids,
                           List<int> rewardamounts, Timestamp dayCreate, Timestamp dayExpire);
    static Shared<TLWPromotionMailBoxData> CreateTLWPromotionRewardMail(
        std::string rewardId, std::string tittle, std::string content, std::string urllink,
        List<std::string> rewardids, List<int> rewardamounts, Timestamp dayCreate,
        TLWPromotionCondition condition, std::function<void()> callback);
    /// "Collected" for a mail that was claimed here, whatever the server says.
    static std::string CheckToForceModifiedInboxStatus(const std::string& dbid,
                                                       const std::string& originalStaus);
    static std::string GetHtmlLink(
        std::string_view text);  ///< the first web or store address; empty without one
    static std::string GetLinkFromText(std::string_view text) { return GetHtmlLink(text); }

    // --- The badge on the top bar -------------------------------------------------------------------------
    static bool IsMailNeedCount(const MailBoxData& mail);
    static void RefreshMailCounter();
    static void SetNewMailCounter();  ///< tells the last count again

    // --- Reading and claiming -----------------------------------------------------------------------------
    static void MarkRead(MailBoxData& mail);
    /// Marks the mail, gives the rewards and saves, all at once. A claimed one gives nothing.
    static void Claim(MailBoxData& mail, const List<Reward>& rewards);
    /// `onCompleted` runs for each reward that is no store product.
    static void GiveRewards(TradeFeature tradelocation, const List<Reward>& rewards, bool invi,
                            const std::function<void()>& onCompleted = {});
    static void PushDBID_ColletedReward(const std::string& dbid,
                                        std::int64_t tick);  ///< remembered until then
    static void PushMailChangeToServer();

private:
    static constexpr const char* inbox_rewards_collected = "ib_rw_colleted";
    static constexpr const char* welcome_mail_create_key = "welcomemail_create_key";
    static constexpr const char* welcome_mail_readstatus_key = "welcomemail_readstatus_key";
    static constexpr const char* compensation_mail_create_key = "compensation_mail_create_key";
    static constexpr const char* compensation_mail_readstatus_key = "compensation_mail_readstatus_key";
    static constexpr const char* compensation_mail_reward_cash = "compensation_mail_reward_cash";

    /// Claimed mails of the server with their last dates. Always read from the store, so that none is lost.
    static OrderedMap<std::string, std::int64_t> listIDDBInboxItemRewardCollected();
    static void ReportCollected();
    static bool InsertWelcomeMail();
    static bool InsertCompensationMailNewVersion72();

    List<Mail> _mailDatas;
    int newMailCounter = 0;
    List<std::string> listIDDBInboxItemReaded;  ///< in this run
};

}  // namespace QProject
