#include "meta/liveops/exchange/ExchangeReward.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/texts/Capitals.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/PackGun.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

Shared<ConfigBoxDetailRecord> BoxOf(const std::string& name) {
    return Tables().ConfigBoxDetail()->GetRecordByBoxType(readEnum(name, BoxType::NONE));
}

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
    return LiveOpsReward::CashFor(RewardAmount, User().highestMissionWonId);
}

std::string ExchangeReward::AmountText() const {
    const bool isSingle = IsGunOrSkin(Type) || Type == ItemType::GACHABOX;
    return isSingle ? "" : QUtil::GetStringFormatNum(Amount());
}

std::string ExchangeReward::Title() const {
    if (Type == ItemType::GACHABOX) {
        const std::string name = BoxOf(RewardID)->boxName;
        int text = 0;
        return tryParse(name, text) ? Capitals(text) : toUpper(name);
    }
    if (IsGunOrSkin(Type)) {
        const PackGun gun(RewardID);
        return toUpper(NameOfSkin(gun.picName, gun.skin.value_or(0)));
    }
    const int text = TitleText(Type);
    return text == 0 ? "" : Capitals(text);
}

bool ExchangeReward::IsOwned() const {
    return (Type == ItemType::WEAPON && PackGun(RewardID).HasGun()) ||
           (Type == ItemType::WEAPON_SKIN && PackGun(RewardID).HasSkin());
}

void ExchangeReward::ShowPicture(const Handle<Image>& image, const std::function<void()>& done) const {
    const auto scaled = [image, scale = IconScale, done] {
        if (!image) return;
        image->fitToPicture();
        image->object().setLocalScale(scale);
        if (done) done();
    };
    if (IsGunOrSkin(Type)) {
        const std::string picture = SpriteName.empty() ? RewardID : SpriteName;
        const auto arrived = [image, picture, scaled] {
            if (const Handle<Sprite> inAtlas = GUIManager::GetSpriteGunShop(picture); image && inAtlas)
                image->setSprite(inAtlas);
            scaled();
        };
        return GUIManager::LoadSpriteGunOrSkin(image, picture, arrived, IconScale.x < 0);
    }
    if (Type == ItemType::CARD) {
        image->setSprite(CardSystemController::GetSpriteRGBA(
            QUtil::GetCardInfoImage(readEnum(SpriteName, CardRarity::Common))));
    } else if (Type == ItemType::GACHABOX) {
        image->setSprite(CardSystemController::GetSpriteRGBA(BoxOf(SpriteName)->boxImage));
    } else if (Type == ItemType::ELO_CRYSTAL) {
        image->setSprite(EventLiveOpsController::GetSpriteRGBA(SpriteName));
    } else {
        image->setSprite(GUIManager::GetSpriteRGBA(SpriteName));
    }
    scaled();
}

}  // namespace QProject
