#pragma once

#include "config/events/LiveOpsTables.h"
#include "core/Game.h"

namespace QProject {

struct ELOConfigExchangeSpin;
struct EventLiveOpsExchangeSpinData;

/// The exchange spin whose screens are open. What a spin brings is drawn and stored with its payment; the
/// player then takes one reward after the other. Crystals buy more in the event's shop.
class ELOExchangeSpinController {
public:
    using SpinRow = Shared<ConfigELOExchangeSpinRewardRecord>;
    using Offer = Shared<ConfigELOExchangeSpinExchangeRewardRecord>;
    using Milestone = Shared<ConfigELOExchangeSpinMilestoneRecord>;
    using Counts = OrderedMap<int, int>;  ///< how often each row was won, by its ID

    // None when the current event is of another kind.
    static Shared<EventLiveOpsExchangeSpinData> Data();
    static Shared<ELOConfigExchangeSpin> Config();

    /// The caller saves. Below 0: spends.
    static void AddCrystal(int count) { AddCrystal(Data(), count); }
    static void AddCrystal(const Shared<EventLiveOpsExchangeSpinData>& state, int count);

    // --- Spins --------------------------------------------------------------------------------------------

    static bool IsRewardReceived(const Counts& counts, int rewardId);  ///< it can't be won any more
    static List<SpinRow> OpenRewards(const Counts& counts);            ///< those that can
    static bool CanSpin(int times);                                    ///< there is something left for each
    static void Spin(int times, int cost);
    static bool ClaimReward(int position);  ///< of the last spin; false when it was claimed before
    static bool HasUnclaimedRewards();
    /// Grants what was won in events that are over by now, whose screen nobody can open.
    static void SettleEndedEvents();

    // --- Milestones and the shop --------------------------------------------------------------------------

    static bool CanClaim(const Milestone& milestone);
    static void Claim(const Milestone& milestone);

    static int RemainingExchanges(const Offer& offer);  ///< of an unlimited one as many as one can count
    static bool IsSoldOut(const Offer& offer);          ///< or the player has that gun or skin
    static int MostExchanges(const Offer& offer);       ///< that the player can pay at once
    static bool Exchange(const Offer& offer, int times);
};

}  // namespace QProject
