#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/Game.h"
#include "net/functions/ServiceRecords.h"

namespace QProject {

enum class MailBoxStatus : std::int32_t { NEW = 0, READED = 1 };

/// A mail in the player's box.
struct MailBoxData {
    virtual ~MailBoxData() = default;

    int id = 0;         ///< tells the game's own mails apart; those of one delivery share theirs
    std::string db_id;  ///< at the service; empty for the game's own
    Timestamp date, expire;
    std::string tittle, content;
    std::string urlLink;  ///< the address that the text names
    MailBoxStatus status = MailBoxStatus::NEW;
    List<std::string> listRewardIds;  ///< see MailBoxController::GiveRewards
    List<int> listRewardAmount;       ///< one for each of them
    bool isclaimreward = false;
    bool isOpenTheLink = false;  ///< in this run

    /// Rewards wait, and no link stands before them.
    bool HasRewardToTake() const { return !listRewardIds.empty() && !isclaimreward && urlLink.empty(); }
};

enum class TLWPromotionCondition : std::int32_t { NONE = 0, UNIVERSAL_BATTLE_PASS = 1 };

/// A mail that brings the reward of a promotion.
struct TLWPromotionMailBoxData : MailBoxData {
    TLWPromotionCondition condition = TLWPromotionCondition::NONE;
    std::string TLWPromotionRewardId;
    std::function<void()> OnClaimReward;  ///< after the rewards were given
};

}  // namespace QProject
