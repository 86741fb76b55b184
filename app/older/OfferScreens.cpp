#include "app/older/OlderScreens.h"
#include "data/Player.h"
#include "meta/older/offers/sales/SaleUI.h"

namespace QProject {

namespace {

Parameters gunOnSale(int gun) {
    QSystem::instance()->SetIdGunSale(0);  // the one that is on sale already isn't shown
    return With(gun, true);
}

}  // namespace

OlderScreenList olderOfferScreens() {
    constexpr int kRifle = 10;
    return {olderScreen<SaleUIController>("GunSale", [] { return gunOnSale(kRifle); })};
}

}  // namespace QProject
