/*
 * Steps through the kinds of packs and has the bank's list rebuilt for the chosen one. Both
 * buttons lead to Go, which moves the index, and the object is switched off unless cheats are in
 * use.
 */
#include "meta/older/shop/bank/PackTypeBrowser.h"

#include <array>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/older/shop/bank/RecommendedPacks.h"

namespace QProject {

namespace {

// A name's place is the number given to GetRecommendPackForCheat, so the order matters.
constexpr auto cheatshowpackstype = std::to_array<const char*>(
    {"none", "special journey", "battle pass", "starter promo free user", "starter promo paid user",
     "permanent packs", "target user offer", "challenge packs", "trigger pack", "special offer",
     "event packs", "segment offer", "gun trial offer", "free offer", "tech offer"});

}  // namespace

void PackTypeBrowser::created() {
    object().setActive(QSystem::instance()->state.isUseCheat);
}

void PackTypeBrowser::Go(int step) {
    constexpr int kCount = int(cheatshowpackstype.size());
    // Adding the count keeps the remainder from going negative: from 0, one step back gives (0 - 1
    // + 15) % 15 = 14.
    curpacktypeindex = (curpacktypeindex + step + kCount) % kCount;
    lbShowPacksCheat->setText(cheatshowpackstype[std::size_t(curpacktypeindex)]);
    bank->packs->destroyChildren();
    for (const RecommendPackID& offer : RecommendPackMng::GetRecommendPackForCheat(curpacktypeindex))
        bank->InitPack(offer.type, offer.packID);
}

DESCRIBE(PackTypeBrowser, Component) {
    FIELDS(lbShowPacksCheat, bank);
    OPERATIONS(CheatShowPacksNext, CheatShowPacksPre);
}

}  // namespace QProject
