#pragma once

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "data/economy/Money.h"
#include "engine/math/Vector3.h"
#include "meta/passes/EventID.h"

namespace engine {
class Image;
class SceneObject;
}  // namespace engine

namespace QProject {

struct EventLiveOpsSingleData;
enum class TradeFeature : std::int32_t;

/// One thing that a live event gives, exactly as the player gets it: cash is scaled, cards are counted.
///
/// Who takes a payment for one that is shown later owes it in the payment's save, and settles it once it was
/// shown. The map settles what an earlier run has left:
///
///     const OneSave oneSave;
///     QSystem::instance()->money.AddPayMoney(-price, TradeFeature::ELO_LuckyWheel);
///     LiveReward::Of(*event, row.Type, row.Val, row.Amount).Owe();
///     EventLiveOpsController::Save();
struct LiveReward {
    EventID Event{};  ///< the kind of event: analytics and boxes are told where it came from
    ItemType Type = ItemType::NONE;
    std::string Val = {};  ///< "AK47" or "AK47_3", a CardRarity, a BoxType; for other types only a picture
    int Amount = 0;
    TradeFeature Source{};  ///< what analytics are told of money that belongs to no such event

    /// Out of the event's tables. Cash, and the cards of some events, grow with the player's progress.
    static LiveReward Of(const EventLiveOpsSingleData& event, ItemType type, std::string val, int amount);
    static int CashValue(int amount, int battles);  ///< for a player who has won so many

    std::string Name() const;     ///< of a gun, skin or box; other things have none
    std::string Caption() const;  ///< that name, or how many they are

    /// Ask it before the player pays. Crystals are the exchange spin's matter.
    bool CanBeGiven() const;
    /// A skin that the player has already comes as gold. Screens show that of all that he hasn't won yet; who
    /// shows what was given asks before that.
    LiveReward AsGiven() const;
    /// The caller saves. Boxes and cards are owed from then on, and come up by themselves.
    void Give() const;
    /// Money will fly from there to the top bar; guns and skins will be presented. See RewardReceivedManager.
    void Show(const Vector3& from) const;
    void Grant(const Vector3& from = {}) const;  ///< both, at once

    void Owe() const;  ///< the caller saves
    static void Settle(const Vector3& from = {});

    /// Puts its picture on the image.
    static void ShowIcon(const Handle<engine::Image>& image, ItemType type, const std::string& val);
    /// While the finger holds `target`: what is in a box, or what a skin does. `parent` is the screen.
    static void ShowToolTip(const Handle<SceneObject>& parent, const Handle<SceneObject>& target,
                            ItemType type, const std::string& val);
};

}  // namespace QProject
