/*
 * Turns a row of the exchange spin's tables into what the player reads and sees: amount, title,
 * ownership and picture. Granting is left to LiveReward, which Goods builds with the same Amount
 * that is displayed, so the two agree.
 */
#include "meta/liveops/exchange/ExchangeReward.h"

#include "core/texts/Capitals.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/PackGun.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// Names kinds whose goods may have no name of their own; 0 stands for no title.
int TitleText(ItemType kind) {
    switch (kind) {
        case ItemType::GOLD:
            return 101845;
        case ItemType::CASH:
            return 101846;
        case ItemType::CARD:
            return 102233;
        case ItemType::HIJACK_TICKET:
            return 102597;
        case ItemType::RAIDBOSS_TICKET:
            return 102599;
        case ItemType::LUCKY_SPINNER_TICKET:
            return 102601;
        case ItemType::ELO_CRYSTAL:
            return 102654;
        default:
            return 0;
    }
}

}  // namespace

int ExchangeReward::Amount() const {
    if (Type != ItemType::CASH) return RewardAmount;
    // The row holds only a base for cash; the value depends on the highest mission won, so it is
    // worked out at each call.
    return LiveReward::CashValue(RewardAmount, User().highestMissionWonId);
}

std::string ExchangeReward::AmountText() const {
    const bool isSingle = IsGunOrSkin(Type) || Type == ItemType::GACHABOX;
    return isSingle ? "" : QUtil::GetStringFormatNum(Amount());
}

std::string ExchangeReward::Title() const {
    // The goods' own name comes first, the kind's text second, and an empty title last.
    if (const std::string name = Goods().Name(); !name.empty()) return toUpper(name);
    const int text = TitleText(Type);
    return text == 0 ? "" : Capitals(text);
}

bool ExchangeReward::IsOwned() const {
    return (Type == ItemType::WEAPON && PackGun(RewardID).HasGun()) ||
           (Type == ItemType::WEAPON_SKIN && PackGun(RewardID).HasSkin());
}

void ExchangeReward::ShowPicture(const Handle<Image>& image, const std::function<void()>& done) const {
    // Copies the scale instead of using `this`: the reward is often a temporary that is gone
    // before a picture arrives. The image may be gone too, hence the test.
    const auto scaled = [image, scale = IconScale, done] {
        if (!image) return;
        image->fitToPicture();
        image->object().setLocalScale(scale);
        if (done) done();
    };
    if (IsGunOrSkin(Type)) {
        const std::string picture = SpriteName.empty() ? RewardID : SpriteName;
        const auto arrived = [image, picture, scaled] {
            // A sprite in the shop's atlas replaces the loaded one. Scaling follows, because the
            // image is fitted to the picture it then has.
            if (const Handle<Sprite> inAtlas = GUIManager::GetSpriteGunShop(picture); image && inAtlas)
                image->setSprite(inAtlas);
            scaled();
        };
        return GUIManager::LoadSpriteGunOrSkin(image, picture, arrived, IconScale.x < 0);
    }
    if (Type == ItemType::ELO_CRYSTAL) {
        image->setSprite(EventLiveOpsController::GetSpriteRGBA(SpriteName));
    } else {
        LiveReward::ShowIcon(image, Type, SpriteName);
    }
    scaled();
}

}  // namespace QProject
