#pragma once

#include <functional>

#include "config/GConfigDataTable.h"
#include "engine/math/Vector3.h"

namespace QProject {

class PlayerController;

// --- Gifts in battle --------------------------------------------------------------------------------------

enum class eTypeGiftReward : std::uint8_t {
    GameMoney = 0,
    PayMoney = 1,
    Grenades = 2,
    AidKit = 3,
    Event = 4,
    InfinityBulletLimited = 5,
    NoReloadLimited = 6,
    BoostDamage = 7,
    BoostCritical = 8,
    BoostFireRate = 9,
    CrossbowPiece = 10,
    CrossbowArrow = 11
};

/// What a zombie can drop, and a gift that lies in the battle.
struct ConfigGiftRewardRecord {
    std::uint8_t ID = 0;
    std::uint8_t Type = 0;
    std::uint16_t value = 0;
    float percent = 0;  ///< weight

    eTypeGiftReward typeGiftReward = eTypeGiftReward::GameMoney;
    Vector3 position;  ///< where it was dropped
    void ParseData() { typeGiftReward = eTypeGiftReward(Type); }
    Shared<ConfigGiftRewardRecord> Clone() const { return Shared<ConfigGiftRewardRecord>::make(*this); }
};

class ConfigGiftReward : public KeyedTable<ConfigGiftRewardRecord, std::uint8_t> {
public:
    using Drawn =
        std::function<void(const Handle<PlayerController>& player, bool isDrawn, const Shared<Row>& last)>;

    ConfigGiftReward() : KeyedTable("ConfigGiftReward", "ID") {}

    float sumPercent = 0;

    Shared<Row> GetRadomReward() const;
    /// Each full hundred of `percent` is a certain gift, the rest the chance of one more.
    RowList GetRadomRovivuGiftReward(const Handle<PlayerController>& player, float percent,
                                     const Drawn& callback) const;
    static Shared<Row> GetEventReward();
    static RowList GetEventRewardBossClover();  ///< a boss's tokens in up to eleven gifts

protected:
    void OnDataLoaded() override;
};

/// The most that one battle gives.
struct ConfigGiftRewardLimitRecord {
    int ID = 0;
    std::string Type;  ///< Boss, Bonus or the name of a difficulty
    int Cash = 0;
    int Token = 0;
    int RdPercent = 0;  ///< each battle varies both by up to so many percent

    Shared<ConfigGiftRewardLimitRecord> CloneMe() const {
        return Shared<ConfigGiftRewardLimitRecord>::make(*this);
    }
};

class ConfigGiftRewardLimit : public KeyedTable<ConfigGiftRewardLimitRecord, int> {
public:
    ConfigGiftRewardLimit() : KeyedTable("ConfigGiftRewardLimit", "ID") {}
    Shared<Row> GetConfig(int ID) const { return FindByKey(ID); }
    Shared<Row> GetConfig(std::string_view t) const;  ///< none also when there are several
};

// --- Gifts of a result ------------------------------------------------------------------------------------

enum class eTypeLuckyGift : std::int32_t {
    GameMoney = 0,
    PayMoney = 1,
    Card = 2,
    Boost = 3,
    Event = 4,
    Piece = 5,
    FarmModeTicket = 6,
    RaidBossTicket = 7,
    None = 8,
    BoosterDamage = 9,
    BoosterAmmo = 10,
    BoosterCash = 11,
    GunModule = 12,
    BoxGacha = 13,
    ESTEnergy = 14,
    ELO_SUP_Reward = 15,
    Boost_Toxic = 16,
    Boost_Explosive = 17,
    Boost_Penetrating = 18,
    Boost_Toxic_Time = 19,
    Boost_Explosive_Time = 20,
    Boost_Penetrating_Time = 21,
    Consumable_CryoCapsule = 22,
    Consumable_FragGrenade = 23,
    Consumable_Painkiller = 24,
    Boost_Combo = 25,
    Consumable_Combo = 26,
    WeaponSkin = 27
};

struct ConfigLuckyMissionGiftRecord {
    std::uint8_t ID = 0;
    std::uint8_t Type = 0;
    std::uint8_t value = 0;  ///< which one of its kind
    int number = 0;          ///< amount
    float percent = 0;

    eTypeLuckyGift typeGift = eTypeLuckyGift::GameMoney;
    void ParseData() { typeGift = eTypeLuckyGift(Type); }
};

class ConfigLuckyMissionGift : public KeyedTable<ConfigLuckyMissionGiftRecord, std::uint8_t> {
public:
    ConfigLuckyMissionGift() : KeyedTable("ConfigLuckyMissionGift", "ID") {}
    RowList GetRandomListLuckyMissionGift() const;  ///< up to four, of different kinds
};

}  // namespace QProject
