/*
 * Collects the gifts of a battle in lists that hold one entry per pair of type and value, and
 * checks drops against the caps drawn by ChooseGiftLimits.
 */
#include "battle/Gameplay.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"

namespace QProject {

namespace {

using Gift = ConfigLuckyMissionGiftRecord;

/// One entry for each kind of gift; the first stays in the list and grows.
void Merge(Gameplay::GiftList& gifts, const Shared<Gift>& added) {
    if (!added) return;
    const auto isSame = [&](const Shared<Gift>& gift) {
        // The value belongs to the key, so gifts of one type with different values stay apart.
        return gift->typeGift == added->typeGift && gift->value == added->value;
    };
    if (Shared<Gift>* present = gifts.find(isSame)) {
        (*present)->number += added->number;
    } else {
        gifts.add(added);
    }
}

int AmountOf(const Gameplay::GiftList& gifts, eTypeLuckyGift kind) {
    const Shared<Gift>* gift = gifts.find([&](const Shared<Gift>& each) { return each->typeGift == kind; });
    // A kind without an entry counts as 0.
    return gift ? (*gift)->number : 0;
}

}  // namespace

void Gameplay::AddTotalReward(const Shared<ConfigLuckyMissionGiftRecord>& reward) {
    Merge(totalReward, reward);
}

void Gameplay::AddWaveReward(const Shared<ConfigLuckyMissionGiftRecord>& reward) {
    Merge(waveRewards, reward);
}

int Gameplay::GetRewardAmount(eTypeLuckyGift kind) const {
    return AmountOf(totalReward, kind);
}

bool Gameplay::CanAddItemDrop(eTypeGiftReward kind, int amount) {
    switch (kind) {
        case eTypeGiftReward::Event:
            // The cap itself may be reached: with a limit of 100 and 90 held, 10 more pass and 11
            // do not.
            return AmountOf(itemDrops, eTypeLuckyGift::Event) + amount <= tokenLimit;
        case eTypeGiftReward::GameMoney:
            return AmountOf(itemDrops, eTypeLuckyGift::GameMoney) + amount <= cashLimit;
        default:
            return true;
    }
}

std::uint16_t Gameplay::GetBiasReward() const {
    // Needs ChooseBattle to have set currBattle.
    return currBattle->biasReward;
}

int Gameplay::GetHealthStone() const {
    return currBattle->HealthStone;
}

}  // namespace QProject
