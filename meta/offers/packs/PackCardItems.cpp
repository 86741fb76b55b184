// How a pack's card shows each kind of its items.

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBattleItems.h"
#include "config/cards/ConfigCard.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/passes/RaidPassReward.h"
#include "config/rewards/RewardTypes.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/definitions/QDefine.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/math/Color.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Style.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/opening/GachaItemCardUI.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/offers/packs/PromotionPackConverItemGroup.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/skins/SkinPreviewButton.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemDisplay.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace QProject {

// --- Guns and skins ---------------------------------------------------------------------------------------

void PromotionPacksContentFormat::ShowGuns(const Items& guns) {
    // A pack without guns leaves the slots untouched, since other item kinds use the same
    // pictures.
    if (guns.empty()) return;
    // The pictures set the limit, not the guns. With three pictures and two guns, slots 0 and 1
    // are filled and slot 2 is hidden; a fourth gun would not be shown.
    for (int slot = 0; slot < imgGuns.size(); ++slot) {
        const bool isFilled = slot < guns.size();
        // The parent is switched so that the whole slot goes, not just its picture. Every entry of
        // imgGuns must therefore exist and have a parent, unlike the optional lists below.
        imgGuns[slot]->object().parent()->setActive(isFilled);
        SetShown(InSlot(btnToolTips, slot), isFilled);
        SetShown(InSlot(imgGunsFade, slot), isFilled);
        if (isFilled) ShowGun(slot, *guns[slot]);
    }
    if (!imgGun_Main) return;
    if (current_PackRecord->packType() == PromotionPackType::SKIN_COMBO) {
        // White undoes the transparent colour that the gun combo branch leaves on the same image.
        // Other pack types do not touch the main picture.
        imgGun_Main->color = Color::white();
        GUIManager::LoadSpriteGunOrSkin(imgGun_Main, current_PackRecord->gunReccomend, {}, true);
    } else if (current_PackRecord->packType() == PromotionPackType::GUN_COMBO) {
        imgGun_Main->setSprite(nullptr);
        imgGun_Main->color = {0, 0, 0, 0};
    }
}

void PromotionPacksContentFormat::ShowGun(int slot, const Item& item) {
    constexpr float kOwnedAlpha = 0.5f, kSeconds = 0.1f;
    const PackGun gun(item.gunPic);
    const bool isSkin = item.itemType == ItemType::WEAPON_SKIN;
    // Ownership is judged by the item's own kind: a player who has the gun but not this skin still
    // sees the skin as not owned.
    const bool isOwned = isSkin ? gun.HasSkin() : gun.HasGun();
    SetTextOf(InSlot(txtGunsName, slot),
              toUpper(QUtil::GetString(isSkin ? gun.SkinRow()->nameID : gun.GunRow()->idName)));
    // Both labels are blanked first because they are not written in every case: a plain gun writes
    // neither, and a skin without a bonus leaves its power empty. Text from an earlier pack would
    // otherwise stay.
    for (const auto& labels : {txtSkinPower, txtSkinGun}) SetTextOf(InSlot(labels, slot), "");
    // The order of the tests matters, as SkinRow is read only once the item is known to be a skin.
    const bool hasPreview = isSkin && !isOwned && !gun.SkinRow()->videoBundle.empty();
    SetShown(InSlot(gunPreviews, slot), hasPreview);
    if (hasPreview && InSlot(gunPreviews, slot))
        gunPreviews[slot]->component<SkinPreviewButton>()->SetSkin(gun.picName, *gun.skin);
    if (isSkin) {
        // Each skin overwrites the one before, so VideoButtonClick gets the last one shown.
        skinIdToPreview = item.gunPic;
        // The bonus appears only if the template has a power label for every name label. With
        // three names and one power label, no slot shows it.
        if (txtSkinPower.size() >= txtGunsName.size()) ShowSkinPower(slot, gun);
        ShowGunOfSkin(slot, gun);
    }
    if (const Handle<PromotionPackConverItemGroup> conversion = InSlot(lst_GameObjectConver, slot)) {
        // The conversion group is for items the player already has, and it is hidden again when
        // the slot gets one that is not owned.
        SetShown(conversion, isOwned);
        if (isOwned) conversion->Setup(current_PackRecord->sku, item.gunPic, item.itemType);
    }

    const Handle<Image> picture = imgGuns[slot];
    // Only an x scale of exactly -1 counts as mirrored; a slot flipped and resized to -0.8 would
    // not.
    const bool isMirrored = picture->object().localScale().x == -1;
    GUIManager::LoadSpriteGunOrSkin(picture, item.gunPic, {}, isMirrored);
    // Full opacity is set explicitly too, so a slot dimmed for an owned item recovers when it gets
    // a new one.
    tweenAlpha(picture, isOwned ? kOwnedAlpha : 1, kSeconds).realTime();
    if (const Handle<Image> fade = InSlot(imgGunsFade, slot))
        GUIManager::LoadSpriteGunOrSkin(fade, gun.picName, {}, isMirrored);
    // OnToolTipBtnPointerDown reads this list by slot. One name is added per filled slot, in slot
    // order, so the list has to be empty before the guns are shown.
    imgGunsPicNames.add(item.gunPic);
}

void PromotionPacksContentFormat::ShowSkinPower(int slot, const PackGun& skin) {
    constexpr int kTextPower = 101740;
    // The skin must be set in the PackGun, which holds for the caller because it comes here for
    // skin items only.
    const auto [flat, share] = GunSystem::Instance()->GetAllDmgBonus(skin.GunRow()->idItem, *skin.skin);
    if (flat <= 0 && share <= 0) return;
    // A flat bonus wins over a share when both are present. With no flat bonus, a share of 0.25 is
    // multiplied by 100 and written as 25.0%.
    const std::string bonus = flat > 0 ? toText(flat, "#,0") : toText(share * 100, "0.0") + "%";
    SetTextOf(InSlot(txtSkinPower, slot), format("+{0} {1}", bonus, toUpper(QUtil::GetString(kTextPower))));
}

/// A skin is of no use without its gun, so the card says when the player lacks it.
void PromotionPacksContentFormat::ShowGunOfSkin(int slot, const PackGun& skin) {
    constexpr int kTextFor = 104501, kTextForMissing = 104502;
    const Handle<Label> label = InSlot(txtSkinGun, slot);
    if (!label) return;
    const bool hasGun = skin.HasGun();
    label->setText(
        QUtil::ParseString(hasGun ? kTextFor : kTextForMissing, QUtil::GetString(skin.GunRow()->idName)));
    // The colour is set in both cases, so a warning does not linger after the player gets the gun.
    label->color = style().text(hasGun ? "small" : "warning").color;
}

// --- Pictures, and the piggy bank -------------------------------------------------------------------------

void PromotionPacksContentFormat::ShowPromoItems(const Items& items) {
    const std::string& about = current_PackRecord->des;
    for (int slot = 0; slot < items.size(); ++slot) {
        SetSpriteOf(InSlot(imgGuns, slot), GUIManager::GetSpriteRGBA(items[slot]->gunPic));
        imgGunsPicNames.add(items[slot]->gunPic);
        // All items get the same text, the pack's description, because they have no names of their
        // own here.
        SetTextOf(InSlot(txtGunsName, slot),
                  about.empty() ? "" : ResourceStringController::GetLocalizedString(about, about));
    }
}

void PromotionPacksContentFormat::ShowPiggyBank(const Items& items) {
    constexpr int kTextFull = 102005;
    UserData& user = User();
    // Showing the card changes the user's data: a step below 1 is raised to 1 and kept, before the
    // current piggy bank is looked up or the step is tested below.
    user.piggyBank_CurStep = std::max(user.piggyBank_CurStep, 1);
    for (int slot = 0; slot < items.size(); ++slot) {
        const Shared<ConfigPiggyBankRecord> piggy = PromotionSystem::CurrentPiggyBank();
        const int gold = user.piggyBank_CurGoldAmount();
        const bool isFull = gold >= piggy->GoldMax;
        // The casts keep the fraction: 250 gold of 1000 gives 0.25 and reads 25%, where whole
        // numbers would give 0. Gold at or above the maximum is held at 1, so 1200 of 1000 does
        // not overfill the bar.
        const float share = isFull ? 1 : float(gold) / float(piggy->GoldMax);
        SetSpriteOf(InSlot(imgGuns, slot), GUIManager::GetSpriteBase(items[slot]->gunPic));
        imgGunsPicNames.add(items[slot]->gunPic);
        SetTextOf(InSlot(txtGunsName, slot), toText(gold));
        if (img_ProgressFill) img_ProgressFill->setFillAmount(share);
        if (txt_ProgressPercent)
            txt_ProgressPercent->color = isFull ? piggyBankFullText_Color : Color::white();
        SetTextOf(txt_ProgressPercent,
                  isFull ? toUpper(QUtil::GetString(kTextFull)) : format("{0:0.##}%", share * 100));
        if (isFull) {
            // A time below 1 means that no countdown is set. The test keeps a running one from
            // starting over each time the card is shown, and it comes first because the next line
            // reads the time.
            if (user.piggyBank_ExpirationTime < 1) PromotionSystem::SetPiggyBankCountDown();
            CountDownTo(Date(user.piggyBank_ExpirationTime));
        }
        if (piggy->CanPurchasePiggyBank(user.piggyBank_CurStep)) continue;
        // A bank that cannot be bought at this step gets a plain OK button in place of its price.
        SetSpriteOf(img_BtnBuy, GUIManager::GetSpriteBase("btn_green"));
        SetTextOf(txt_realPrice, "OK");
    }
}

// --- Cards and boxes --------------------------------------------------------------------------------------

void PromotionPacksContentFormat::ShowCard(const Item& item) {
    // For cards, gunPic holds the card's id as text. Text that is no number becomes -1, and if no
    // card is found the widgets stay as they were.
    const Shared<ConfigCardRecord> card = Tables().ConfigCard()->GetConfigById(parseOr(item.gunPic, -1));
    if (!card) return;
    if (cardUI) cardUI->Init({card->ID, card->CardRarity, 0, card->Name, card->Image});
    for (const Handle<Image>& behind : lst_ImgBehind) {
        // If the first picture cannot be had, the back of a known card stands in for it.
        const Handle<Sprite> back = CardSystemController::GetSpriteRGBA("unknown card");
        behind->setSprite(back ? back : CardSystemController::GetSpriteCard("body shield"));
    }
    // A rarity without an entry in the table leaves the name's colours as they are.
    if (const char* written = QDefine::dic_CardRarityColor.find(card->CardRarity)) {
        Color color = Color::white();
        tryParseColor(written, color);
        if (img_BG_Name) img_BG_Name->color = color;
        if (txt_CardName_Rarity) txt_CardName_Rarity->color = color;
    }
    SetTextOf(txt_CardName, toUpper(ResourceStringController::GetLocalizedString(card->Name, card->Name)));
    SetTextOf(txt_CardName_Rarity, CardSystemController::GetCardRarity_Localized(card->CardRarity));
    SetTextOf(txt_CardAmount, format("x {0}", item.amount));
}

/// A kind that the pack lacks reads "x0".
void PromotionPacksContentFormat::ShowBoxes(const Items& boxes) {
    if (boxes.empty()) return;
    for (const auto& [label, kind] :
         {std::pair{txt_upperBoxCount, "2"}, {txt_premiumBoxCount, "5"}, {txt_ultraBoxCount, "7"}}) {
        int count = 0;
        // Amounts of the same kind add up: entries of 3 and 1 with gunPic "2" read "x4". Boxes of
        // a kind outside these three are not counted.
        for (const Shared<Item>& box : boxes) count += box->gunPic == kind ? box->amount : 0;
        SetTextOf(label, format("x{0}", count));
        if (label) label->object().parent()->setActive(count > 0);  // its slot
    }
}

// --- Money ------------------------------------------------------------------------------------------------

void PromotionPacksContentFormat::ShowCurrencies(const Items& items) {
    for (const Handle<ItemReward>& cell : lstItemRewardCurrency) SetShown(cell, false);
    // It is all or nothing: four items for three cells show none rather than leave one out. The
    // cells were hidden just before, so nothing stays from an earlier pack.
    if (items.size() > lstItemRewardCurrency.size()) return;
    for (int i = 0; i < items.size(); ++i) {
        const auto show = [&](RewardType type, const char* picture) {
            SetShown(lstItemRewardCurrency[i], true);
            lstItemRewardCurrency[i]->Init({"", picture, items[i]->amount, {}, type});
        };
        const ItemType kind = items[i]->itemType;
        if (kind == ItemType::GOLD) {
            show(RewardType::Gold, "Icon_Gold0");
        } else if (kind == ItemType::CASH) {
            show(RewardType::Cash, "Icon_Money0");
        } else if (kind == ItemType::WHEEL_TICKET) {
            show(RewardType::Ticket, "wheel_ticket_01");
            SetSpriteOf(InSlot(imgGuns, 0), GUIManager::GetSpriteRGBA("wheel_ticket_02"));
        } else {
            // This branch takes every type not named above, so the caller must pass currencies
            // only. Like tickets, and unlike gold and cash, coins also replace the first gun
            // picture.
            show(RewardType::Coin, "EST_Coin");
            SetSpriteOf(InSlot(imgGuns, 0), EventShortTimeController::SpecialSprite("EST_Coin"));
        }
    }
}

// --- Boosts and consumables -------------------------------------------------------------------------------

namespace {

/// A kind of battle item, its name as a reward, and the combo that holds it.
struct BattleItemKind {
    ItemType type;
    const char* name;
    ItemType combo;
};

// Merges single items with the combos that contain them. A combo of 5 boosts plus 3 single Toxic
// first puts Toxic 3 in named; the combo then raises it to 8 and adds Explosive 5 and Penetrating
// 5 to rewards. The result reads Explosive 5, Penetrating 5, Toxic 8.
void AddBattleItems(const PromotionSystem::Items& items, std::initializer_list<BattleItemKind> kinds,
                    List<RaidPassReward>& rewards) {
    List<RaidPassReward> named;  // those with a row of their own; they come last
    for (const auto& item : items) {
        for (const BattleItemKind& kind : kinds) {
            if (item->itemType == kind.type) named.add({kind.name, item->amount, "", ""});
        }
    }
    // This needs a pass of its own, after all single items are known. Otherwise a combo listed
    // ahead of its single item would open a second row for the same kind.
    for (const auto& item : items) {
        for (const BattleItemKind& kind : kinds) {
            if (item->itemType != kind.combo) continue;
            RaidPassReward* entry =
                named.find([&](const RaidPassReward& each) { return each.reward == kind.name; });
            // The pointer is used before either list grows again, which could move the entries.
            if (!entry) entry = &rewards.add({kind.name, 0, "", ""});
            entry->value += item->amount;
        }
    }
    rewards.addRange(named);
}

}  // namespace

List<RaidPassReward> PromotionPacksContentFormat::BattleItemsOf(const Items& items) {
    using enum ItemType;
    List<RaidPassReward> rewards;
    // Timed boosts have their own names and their own combo, so they never merge with the plain
    // ones. Calling once per family keeps all boosts ahead of the consumables.
    AddBattleItems(items,
                   {{BOOST_TOXIC, "Toxic", BOOST_COMBO},
                    {BOOST_EXPLOSIVE, "Explosive", BOOST_COMBO},
                    {BOOST_PENETRATING, "Penetrating", BOOST_COMBO},
                    {TBOOST_TOXIC, "Toxic_Time", TBOOST_COMBO},
                    {TBOOST_EXPLOSIVE, "Explosive_Time", TBOOST_COMBO},
                    {TBOOST_PENETRATING, "Penetrating_Time", TBOOST_COMBO}},
                   rewards);
    AddBattleItems(items,
                   {{CONSUM_GRENADE, "FragGrenade", CONSUM_COMBO},
                    {CONSUM_CAPSULE, "CryoCapsule", CONSUM_COMBO},
                    {CONSUM_PAINKILLER, "Painkiller", CONSUM_COMBO}},
                   rewards);
    return rewards;
}

void PromotionPacksContentFormat::ShowBattleItems(const Items& items) {
    // The two separate groups are always hidden, as the chest shows boosts and consumables
    // together.
    SetShown(group_Boost, false);
    SetShown(group_Consumable, false);
    const List<RaidPassReward> rewards = BattleItemsOf(items);
    SetShown(group_BattleItemChest, !rewards.empty());
    // A template without the chest, or a pack without battle items, ends here, after the hiding
    // above has been done.
    if (!group_BattleItemChest || rewards.empty()) return;
    List<ConfigBattleItemChestRarity::Reward> amounts;
    for (const RaidPassReward& reward : rewards) amounts.add({reward.reward, reward.value});
    // The chest's picture follows from the merged amounts, so a combo counts with what it gives of
    // each kind.
    const std::string chest = Tables().ConfigBattleItemChestRarity()->GetChestImageByAmount(
        ConfigBattleItemChestRarity::AmountOf(amounts));
    group_BattleItemChest->SetItems(rewards, chest, false, nullptr);
}

}  // namespace QProject
