#include "meta/older/shop/bank/PackTypeBrowser.h"

#include <array>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/older/shop/bank/PaymentView.h"

namespace QProject {

namespace {

struct PackType {
    const char* name;
    int kind;  ///< a RecommendPackMng::TYPE
};
constexpr auto cheatshowpackstype = std::to_array<PackType>({{"none", -1},
                                                             {"special journey", 27},
                                                             {"battle pass", 26},
                                                             {"starter promo free user", 1},
                                                             {"starter promo paid user", 12},
                                                             {"permanent packs", 3},
                                                             {"target user offer", 29},
                                                             {"challenge packs", 10},
                                                             {"trigger pack", 2},
                                                             {"special offer", 6},
                                                             {"event packs", 24},
                                                             {"segment offer", 30},
                                                             {"gun trial offer", 31},
                                                             {"free offer", 33},
                                                             {"tech offer", 37}});

}  // namespace

void PackTypeBrowser::created() {
    object().setActive(QSystem::instance()->state.isUseCheat);
}

void PackTypeBrowser::Go(int step) {
    constexpr int kCount = int(cheatshowpackstype.size()), kMostOffers = 50;
    curpacktypeindex = (curpacktypeindex + step + kCount) % kCount;
    const PackType& type = cheatshowpackstype[std::size_t(curpacktypeindex)];
    lbShowPacksCheat->setText(type.name);
    bank->recommended->destroyChildren();
    for (int offer = 0; offer < kMostOffers; ++offer)
        bank->InitPack(RecommendPackMng::TYPE(type.kind), offer);
}

DESCRIBE(PackTypeBrowser, Component) {
    FIELDS(lbShowPacksCheat, bank);
    OPERATIONS(CheatShowPacksNext, CheatShowPacksPre);
}

}  // namespace QProject
