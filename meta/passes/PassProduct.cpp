/*
 * Ties the skus of the shop to the pass, level and phase that they unlock, in one fixed table.
 * Find starts from a sku and Of from the pass; the row they give then names its price or grants
 * the pass. Grant sends BATTLEPASS_EXTREME to TowerPassController and the others to PassSystem.
 */
#include "meta/passes/PassProduct.h"

#include <algorithm>
#include <iterator>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TowerPassController.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

namespace {

using enum EventID;
using enum PassPremiumType;

// The rows last for the whole run, so results of Find and Of can be kept. Only BATTLEPASS_EXTREME
// names a phase, as its two phases are sold separately.
constexpr PassProduct kPassProducts[] = {
    {"com.tessaline.event.seasonpass", BATTLEPASS_SEASONPASS, Premium,
     PassSystem::RAID_PASS_PREMIUM_IMAGE_NAME},
    {"com.tessaline.promo.raidpass", BATTLEPASS_RAIDBOSS, Premium, PassSystem::RAID_PASS_PREMIUM_IMAGE_NAME},
    {"com.tessaline.promo.raidpassplus", BATTLEPASS_RAIDBOSS, Premium_Plus,
     PassSystem::RAID_PASS_PREMIUM_PLUS_IMAGE_NAME},
    {"com.tessaline.promo.dailypass", BATTLEPASS_DAILY, Premium, PassSystem::QUEST_PASS_PREMIUM_IMAGE_NAME},
    {"com.tessaline.promo.dailypassplus", BATTLEPASS_DAILY, Premium_Plus,
     PassSystem::QUEST_PASS_PREMIUM_PLUS_IMAGE_NAME},
    {"com.tessaline.promo.tower.pass", BATTLEPASS_EXTREME, Premium, "", 1},
    {"com.tessaline.promo.tower.passplus", BATTLEPASS_EXTREME, Premium_Plus, "", 1},
    {"com.tessaline.promo.tower.pass.phase2", BATTLEPASS_EXTREME, Premium, "", 2},
    {"com.tessaline.promo.tower.passplus.phase2", BATTLEPASS_EXTREME, Premium_Plus, "", 2},
};

}  // namespace

const PassProduct* PassProduct::Find(std::string_view sku) {
    const PassProduct* found = std::ranges::find(kPassProducts, sku, &PassProduct::sku);
    // A sku that isn't a pass gives null, so callers have to check.
    return found == std::end(kPassProducts) ? nullptr : found;
}

// The combination must be in the table, phase included. The season pass, for one, has no row for
// Premium_Plus.
const PassProduct& PassProduct::Of(EventID pass, PassPremiumType level, int phase) {
    return *std::ranges::find_if(kPassProducts, [=](const PassProduct& one) {
        return one.pass == pass && one.level == level && one.phase == phase;
    });
}

std::string PassProduct::Price() const {
    const auto row = Tables().configPromotionPacks()->GetConfigBySku(sku);
    // Without a promotion row for the sku, 9.99 is passed as its display price.
    return PaymentController::GetLocalizedPricing_SymbolAfter(sku, row ? toText(row->priceDisplay) : "9.99");
}

void PassProduct::Grant() const {
    if (pass != BATTLEPASS_EXTREME) return PassSystem::BuyPass(level, pass);
    // The table has two levels only, so what isn't Premium is Premium_Plus.
    level == Premium ? TowerPassController::PurchaseTowerPass2Stars(phase)
                     : TowerPassController::PurchaseTowerPass3Stars(phase);
}

}  // namespace QProject
