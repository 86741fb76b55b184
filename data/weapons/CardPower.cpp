/*
 * Estimates what the cards add to the player's power, as a part of it: 0.1 means a tenth more.
 * GetAllCardsPowerPerOne goes through the cards, reads their X, Y and Z at their level and lets
 * PartOf turn each into a part, which it then adds up. PartOf works with a model battle of fixed
 * length, in which a ReferenceGun empties clips and reloads over and over. Some cards depend on a
 * second one; that one is looked up with OwnCard and not in the map being summed.
 */
#include <algorithm>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GUNID.h"
#include "data/weapons/PowerCalculate.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

namespace {

// What a card does in a battle is estimated for one gun in an average battle.
constexpr int kReferenceGun = GUNID::P90;
constexpr double kBattle = 90;      // seconds
constexpr double kUnderAttack = 5;  // seconds of them
constexpr int kHitsTaken = 20;
constexpr double kSkillsEffect = 0.2;
constexpr double kHeadShots = 0.5, kBodyShots = 0.5, kBodySkillShots = 0.5,
                 kHits = 0.8;    // parts of all shots
constexpr double kSpread = 1.5;  // zombies near a blast
constexpr double kThroughFire = 0.2;
constexpr float kShieldWithoutCard = 10;

// The numbers of the tables are floats, and so are these.
constexpr double kPercent = 0.01f;
constexpr double kTenth = 0.1f;

/// A card of the player of this device.
struct OwnCard {
    // Without the card, row stays null and level 0, which makes the object false.
    explicit OwnCard(CardStat stat) {
        if (!CardSystemController::ContainCard(stat)) return;
        row = ConfigManager::instance().ConfigCard()->GetCardByStat(stat);
        level = CardSystemController::GetCardInfoByID(row->ID).Level;
    }
    explicit operator bool() const { return bool(row); }
    // Only after the test for bool, since row is null for a card that the player lacks.
    float X() const { return row->GetValueX(level); }

    Shared<ConfigCardRecord> row;
    int level = 0;
};

/// The reference gun, in seconds and shots.
struct ReferenceGun {
    // The tables give milliseconds and percents, turned into seconds and parts here. A clip of 30
    // at 100 ms a shot and a reload of 2000 ms give 10 shots per second, 3 s of emptying and a
    // cycle of 5 s. The last two are derived, so they come after the others.
    ReferenceGun() {
        ConfigManager& tables = ConfigManager::instance();
        const auto level = tables.configUpgradeItem()->GetConfigByIdLevel(kReferenceGun, 0);
        const auto gun = tables.configItem()->GetConfigByID(kReferenceGun);
        clip = level->maxClip;
        shotsPerSecond = 1000.0f / float(level->fireRate);
        reload = float(gun->timeReload) * 0.001f;
        critical = float(level->fatalPercent) / 100;
        emptying = clip / shotsPerSecond;
        cycle = emptying + reload;
    }

    double clip, shotsPerSecond, reload;
    float critical;   ///< chance of a critical hit
    double emptying;  ///< a clip
    double cycle;     ///< with the reload
};

/// What one card adds to the power, as a part of it. X, Y and Z are the card's values, K its cooldown.
double PartOf(const ReferenceGun& gun, CardStat stat, float X, float Y, float Z, double K) {
    const double L = kBattle, T = kUnderAttack, c = gun.clip, a = gun.shotsPerSecond, b = gun.reload;
    const double m = gun.emptying, o = gun.cycle;
    // A clip of 30 has 29 gaps between its shots: at 10 shots per second and 2 s of reload, 29 /
    // 10 + 2 = 4.9 s.
    const double lastShot = (c - 1) / a + b;        // from the first shot of a clip to the next clip
    // With a cycle of 5 s, 90 s hold 18 clips; X = 10 makes that 1.8 times.
    const double triggered = L / o * X * kPercent;  // times that a chance of X % for each clip comes true
    const float f = gun.critical;
    // More health counts only for the seconds under attack. A health of 1.2 gives (85 + 5 * 1.2) /
    // 90 - 1, about 0.011.
    const auto whileAttacked = [&](double health) { return (L - T + T * health) / L - 1; };

    switch (stat) {
        case CardStat::FireRate:
            // Only the shots get faster, not the reload: with X = 20 the 4.9 s become 29 / 12 + 2
            // = 4.42 s, a gain of about 0.11 and not 0.2.
            return lastShot / ((c - 1) / (a * (1 + X / 100)) + b) - 1;
        case CardStat::Power:
        case CardStat::Revival:
            return X / 100;
        case CardStat::ClipSize: {
            const double larger = 1 + X / 100;
            // More shots for each reload. X = 20 makes 36 shots in 5.5 s instead of 30 in 4.9 s, a
            // gain of about 0.07.
            return lastShot * larger * c / (((larger * c - 1) / a + b) * c) - 1;
        }
        case CardStat::CritRate:
            // A critical hit counts as two, so the average hit is worth 1 + f. With f = 0.2 and X
            // = 10 that is 1.3 / 1.2 - 1, about 0.083.
            return double(1 + f + X / 100) / double(1 + f) - 1;
        case CardStat::Dodged:
            return whileAttacked(1 + X / 100);
        case CardStat::GravityField:
            return triggered * Y * kPercent / L + ((triggered * Z * kSkillsEffect + L) / L - 1);
        case CardStat::BodyShield: {
            // X of this card is the chance; the strength comes from the ShieldUp card, or from the
            // default without it.
            const OwnCard shield(CardStat::ShieldUp);
            return whileAttacked(((shield ? shield.X() : kShieldWithoutCard) * triggered + 100) * kPercent);
        }
        case CardStat::ShieldUp: {
            const OwnCard body(CardStat::BodyShield);
            // The chance belongs to the BodyShield card here, so triggered, which holds this
            // card's own X, can't be used. Without that card this term is 0.
            const double together = body ? L / o * body.X() * kPercent * X * kSkillsEffect * Y / L / 15 : 0;
            return together + whileAttacked((double(X) + 100) * kPercent);
        }
        case CardStat::HealHP: {
            const OwnCard dodged(CardStat::Dodged);
            // The healing is tied to dodging, so alone this card adds nothing.
            if (!dodged) return 0;
            return whileAttacked((dodged.X() * (double(Y) * X * kPercent) * kPercent + 100) * kPercent);
        }
        case CardStat::DoubleClipSize: {
            // Time for twice the clip with one reload, multiplied by c. For 30 shots it is (5.9 +
            // 2) * 30 = 237, and 4.9 * 60 / 237 makes such a clip worth about 1.24 normal ones.
            const double doubled = ((2 * c - 1) / a + b) * c;
            return m * (2 * (lastShot * 2 * c) * triggered / doubled) / L;
        }
        case CardStat::DoubleDamageInClipSize:
            return m * (triggered * 2) / L;
        case CardStat::StrikeRandomRovivu:
            // The cooldown lengthens the cycle and also divides the result. The cases that divide
            // by K need a cooldown above 0, or the sum is no longer finite.
            return kHeadShots * (L / (o + K) * c) * X * kPercent * Z * kPercent / (L * K * 10);
        case CardStat::PowerFirstBullet:
            // One shot of the clip gains, so the bonus is spread over all c shots.
            return X / 100 / ((1 + f) * c);
        case CardStat::ReflectRovivu:
            return double(X) * kHitsTaken * kPercent * Y * kPercent / L / K * kTenth;
        case CardStat::ExplosiveHead:
            return kBodySkillShots * kBodyShots * (L / (o + K) * c) * X * kPercent * Z * kPercent * kSpread /
                   L / K * kTenth;
        case CardStat::ElectricShot:
            return (L - L / K) / (o + K) * c * kHeadShots * kSkillsEffect * X * kPercent * Y * Z / L;
        case CardStat::DoubleCritChangeInClipSize:
            // Doubling the chance lifts the average hit from 1 + f to 1 + 2f: with f = 0.2 from
            // 1.2 to 1.4, a sixth more while the clip lasts.
            return m * (triggered * (double(1 + 2 * f) / double(1 + f) - 1)) / L;
        case CardStat::FireWall:
            return triggered * Y * kPercent * Z * kThroughFire * 4 / L * kTenth;
        case CardStat::AddCritDamageInClipSize:
            return m * (triggered * (double(f * (1 + Y / 100) + 1) / double(1 + f) - 1)) / L;
        case CardStat::UltraRocket:
            return (L - L / K) / (o + K) * c * kHits * X * kPercent * Y * kPercent / L * kTenth;
        case CardStat::IceBullet:
            return L / o * c * X * kPercent * Z * kPercent * kHits * kSkillsEffect / L * kTenth;
        default:
            return 0;  // cards for rewards
    }
}

}  // namespace

double PowerCalculate::GetAllCardsPowerPerOne() const {
    if (!PowerCalculateData()) return 0;
    // Cards handed to this calculation take the place of the active ones of the player.
    const OrderedMap<int, CardInfo>& cards =
        dicCardInfo ? *dicCardInfo : CardSystemController::DicActiveCard();
    if (cards.empty()) return 0;

    const ReferenceGun gun;
    const Shared<ConfigCard> table = ConfigManager::instance().ConfigCard();
    double sum = 0, forOneGun = 0;
    for (const auto& [id, card] : cards) {
        const Shared<ConfigCardRecord> row = table->GetConfigById(id);
        if (!row) continue;
        const float X = row->GetValueX(card.Level);
        // Relies on the four values standing next to each other in CardStat; one put between them
        // would be treated as a bonus for a single gun.
        if (row->CardStat >= CardStat::IncreaseDamageGun1 && row->CardStat <= CardStat::IncreaseDamageGun4) {
            // Bonuses of 0.10 and 0.25 therefore add 0.25 and not 0.35.
            forOneGun = std::max(forOneGun, double(X / 100));  // only one gun is fired at a time
        } else {
            sum += PartOf(gun, row->CardStat, X, row->GetValueY(card.Level), row->GetValueZ(card.Level),
                          row->Cooldown);
        }
    }
    return forOneGun + sum;
}

}  // namespace QProject
