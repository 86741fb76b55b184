#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace QProject {

/// How energy comes back during an event.
struct ESTEnergyDetail {
    bool Is4D = false;  ///< for events of this kind
    int MaxEnergy = 0;
    int Countdown = 0;     ///< seconds for one
    int MaxAdsRefill = 0;  ///< a day
};

/// The player's energy in one event; stored as JSON. Times are seconds of the trusted clock.
struct ESTEnergyData {
    std::string EventName;
    std::int64_t LastTimeRegen = 0;  ///< the wait for the next one runs from here
    int CurEnergy = 0;               ///< refills may lift it above the maximum
    bool Boosted = false;            ///< energy comes faster, for the rest of the event
    int CurAdsWatched = 0;           ///< refills for an ad, on the day that began at `LastTimeAds`
    std::int64_t LastTimeAds = 0;
    int RefillGoldTime = 0;  ///< refills bought in this event
};

/// The energy that battles of the short-time event cost. It comes back by itself, and for ads, gold or a
/// purchase.
class EventShortTimeEnergyController : public Component {
public:
    static Handle<EventShortTimeEnergyController> Instance();
    /// With the seconds for which the floating text stays.
    static Event<float>& EnergyChange();

    const ESTEnergyData* EnergyData() const;  ///< null before this run's first visit to the event
    int CurEnergy() const { return EnergyData() ? EnergyData()->CurEnergy : 0; }

    bool StartBattle();     ///< takes one; false when there is none left
    void OnAdsRewarded();   ///< a refill for an ad. Before the record is known it waits for that
    void OnGoldRefill();    ///< pays for a refill; the caller knows that the gold suffices
    void OnBoostSuccess();  ///< the boost was bought
    void EndEvent();        ///< forgets the event's energy

    int GetGoldRefill() const;  ///< the next one's price
    bool GetAdsEnable() const;
    std::string GetAdsStatus() const;
    std::string GetEnergyString() const;
    std::string GetFakeEnergyString(int fakeValue) const;
    std::string GetCountdownString() const;
    std::string GetBoostDesString() const;
    int Countdown() const;  ///< seconds for one

    // As a text, for backups. What is set counts from the next event on.
    std::string GetEnergyData() const;
    void SetEnergyData(const std::string& json);
    void Save() const;

    // --- Set in the scene ---------------------------------------------------------------------------------

    List<ESTEnergyDetail> ESTEnergyDetails;  ///< for ordinary events, and for "4D" ones
    int AdsRefillEnergy = 2;
    int GoldRefillEnergy = 10;
    int GoldRefillEnergyPrice = 50;  ///< each refill costs this much more than the last
    std::string RefillSKU;           ///< the boost's product; by itself that of this game
    float RefillBoost = 0.2f;        ///< the share of the time that it saves
    float RefillPrice = 2.99f;

    void created() override;
    void frame() override;

private:
    enum class MyState { Detecting, Regen, Counting };

    void Detect();
    void Count();
    void Regenerate();
    void ResetAdsOfDay();
    void Refill(int energy);

    MyState myState = MyState::Detecting;
    std::string eventName;  ///< whose energy it is
    int MaxEnergy = 0, MaxAdsRefill = 0;
    int countdown = 0, countdownBoosted = 0;  ///< in seconds
    std::int64_t alpha = 0;                   ///< seconds since `LastTimeRegen`
};

}  // namespace QProject
