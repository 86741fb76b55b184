#pragma once

#include "core/Game.h"
#include "core/definitions/PriceType.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// The day's promotion of one currency's packs. All but its remaining time lies in the store.
class BasicPackPromotionData {
public:
    explicit BasicPackPromotionData(PriceType currency) : currency(currency) {}

    static constexpr bool IsActive() { return false; }  ///< it runs unseen
    bool ActiveOnceToday() const;
    std::int64_t EndTime() const;  ///< a file time
    void SetEndTime(std::int64_t endTime) const;
    std::int64_t RemainingTime = 0;  ///< ticks

    std::string GetPrefKey(std::string_view field) const;
    void SetData(bool isActive, bool activeOnceToday, std::int64_t endTime);
    void ResetNewDay();

private:
    PriceType currency;
};

/// Promotions of the cash and gold packs, from the first time in a day that the player runs short until the
/// end of that day. They are counted down, but switched off: nothing shows them, and they give no bonus.
class BasicPacksPromotionSystem {
public:
    static void Init() { StartCountRemaingTime(); }
    static BasicPackPromotionData& CashPackPromotionData();
    static BasicPackPromotionData& GoldPackPromotionData();
    static BasicPackPromotionData* GetBasicPackPromotionData(PriceType currency);  ///< null for other goods

    static constexpr bool IsActive(PriceType /*currency*/) { return false; }
    static constexpr int OnBuyCashGoldPack(PriceType /*currency*/, std::string_view /*sku*/) { return 0; }
    static std::int64_t RemainingTime(PriceType currency);  ///< ticks; -1 for other goods

    /// Starts the promotion of a currency's packs, once a day.
    static void CheckActivePack(PriceType currency);
    static void ResetNewDay();
    static void SetCheatRemainingTime(std::int64_t ticks);

private:
    static void StartCountRemaingTime();
    static bool CountSecond();
};

}  // namespace QProject
