/*
 * Turns changes of the player's amounts into short floating texts. The instance with a goCen
 * subscribes in started(); its handlers take the amount out of the shared Pending() record and
 * queue a formatted text. frame() empties the queue one entry at a time, or lets ShowTogether()
 * put many gains on the panel at once. In the action phase gold and cash go to parNumControler and
 * other changes are dropped. Otherwise a pooled copy is filled by Describe() and either moves and
 * fades by itself or stands in a grid cell.
 */
#include "ui/widgets/effects/TextChangeEff.h"

#include <algorithm>

#include "battle/effects/DestroyThisTimed.h"
#include "battle/effects/helpers/ParNumControler.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/items/BattleItemManager.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/weapons/ConfigTech.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiTweens.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "net/bundles/BundleUtil.h"
#include "skills/EffectPoolManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/TechItemDisplayUGUI.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"
#include "zombies/equipment/EquipmentType.h"

namespace QProject {

namespace change_icon {
namespace {

// Icons up to 32 are the values of PriceType.
constexpr int kNone = -1, kGold = 1, kCash = 2, kToken = 3000, kSkinPart = 4000;
// These have no image of their own: ShowIcon() looks the sprite up by type and puts it on the
// shared iconItemNormal.
constexpr int kFirstItem = 22, kLastItem = 32;
// Numbers in this range get no icon; ShowIcon() passes over them and the text stands alone.
constexpr int kFirstBox = 5000, kLastBox = 9999;
// Tech 3 of rarity 2 and level 4 becomes 6'030'204. Each part has to stay below 100, or it would
// spill into the one before it.
constexpr int kFirstTech = 6'000'000;  ///< then two digits each for the tech, its rarity and its level

/// Those that have an image of their own.
constexpr std::pair<int, Handle<Image> TextChangeEff::*> kImages[] = {
    {kGold, &TextChangeEff::iconPay},
    {kCash, &TextChangeEff::iconGame},
    {10, &TextChangeEff::iconEXP},
    {11, &TextChangeEff::wheelTicket},
    {12, &TextChangeEff::energyImage},
    {14, &TextChangeEff::estCoinImage},
    {15, &TextChangeEff::estTokenImage},
    {16, &TextChangeEff::hijackTicketImage},
    {17, &TextChangeEff::raidBossTicketImage},
    {18, &TextChangeEff::luckySpinnerImage},
    {19, &TextChangeEff::imgWheelOfFortuneTicket},
    {20, &TextChangeEff::imgExchangeSpinCrystal},
    {21, &TextChangeEff::iconSeasonPassScore},
    {kToken, &TextChangeEff::iconToken},
    {3100, &TextChangeEff::iconMuduleToken},
    {3200, &TextChangeEff::iconTechToken},
    {3300, &TextChangeEff::iconPassEXP},
    {kSkinPart, &TextChangeEff::iconskinpart},
};

// All of these share the image iconsBox and differ only in the sprite name.
constexpr std::pair<int, std::string_view> kBoxSprites[] = {
    {TextChangeEff::NormalDroneTypeIcon, "icon_buy_drone_2"},
    {TextChangeEff::RaidbossGachaNormalTypeIcon, "drone_normal_box_close"},
    {TextChangeEff::RaidbossGachaVipTypeIcon, "drone_vip_box_close"},
    {TextChangeEff::RaidbossGachaHighTypeIcon, "drone_high_box_close"},
};

}  // namespace
}  // namespace change_icon

// --- Listening --------------------------------------------------------------------------------------------

void TextChangeEff::started() {
    // The copies carry this component too but have no goCen. They must not listen, because the
    // first handler to run takes the amount and sets it to 0.
    if (!goCen) return;
    using namespace change_icon;
    ChangeEvents& changes = QSystem::instance()->changes;
    RewardReceivedManager& rewards = *RewardReceivedManager::Instance();
    PendingChanges& pending = Pending();

    // The event, its amount, its icon, and for how many frames the queue then waits.
    const auto on = [this](Event<>& event, int& amount, int icon, int frames) {
        // The captured `amount` refers to the field in Pending() itself, so the handler reads what
        // stands there when the event is raised, not what stood there when it was added.
        event.add(this, [this, &amount, icon, frames] { OnValueChange(amount, icon, frames); });
    };
    // Two sources share one pending field. Whichever event comes first takes the amount; if the
    // other follows, it finds 0 and queues nothing.
    on(changes.GamemoneyChange, pending.gamemoney, kCash, 1);
    on(rewards.GamemoneyChange, pending.gamemoney, kCash, 1);
    on(changes.PaymoneyChange, pending.paymoney, kGold, 10);
    on(rewards.PaymoneyChange, pending.paymoney, kGold, 10);
    on(rewards.SeasonPassScoreChange, pending.seasonPassScore, 21, 10);
    on(changes.ESTWheelTicketChange, pending.estWheelTicket, 11, 1);
    on(changes.ELOWheelOfFortuneTicketChange, pending.eloWheelOfFortuneTicket, 19, 1);
    on(changes.ELOExchangeSpinCrystalChange, pending.eloExchangeSpinCrystal, 20, 1);
    on(changes.ESTCoinChange, pending.estCoin, 14, 1);
    on(changes.ESTTokenChange, pending.estToken, 15, 1);
    on(changes.LuckySpinnerTicketChange, pending.luckySpinnerTicket, 18, 1);
    on(changes.LazyEventTokensChange, pending.tokenamount, kToken, 1);
    on(changes.GunModuleTokensChange, pending.moduletokenamount, 3100, 1);
    on(changes.TechTokensChange, pending.techtokenamount, 3200, 1);
    on(changes.EXPChange, pending.expAmout, 10, 1);
    on(changes.AddQuestPassEXP, pending.questPassEXP, 3300, 3);

    // These say how long their text stays.
    const auto onTimed = [this](Event<float>& event, int& amount, int icon) {
        // The event's own argument becomes the life of the copy, in place of kUsualTime.
        event.add(this, [this, &amount, icon](float time) { OnValueChange(amount, icon, 1, time); });
    };
    onTimed(changes.HijackTicketChange, pending.hijackTicket, 16);
    onTimed(changes.RaidBossTicketChange, pending.raidBossTicket, 17);
    onTimed(EventShortTimeEnergyController::EnergyChange(), pending.energy, 12);
    onTimed(rewards.EnergyChange, pending.energy, 12);

    // These leave their icon beside the amount.
    changes.BoostItemChange.add(this, [this] { OnValueChange(Pending().boostAmount, Pending().boostId, 1); });
    // Icon and amount are both read when the event comes, so the id has to be set by then as well.
    changes.BattlePassBoxChange.add(this, [this] { OnValueChange(Pending().boxAmout, Pending().boxId, 1); });
    BattleItemManager::BoostOrConsumbleChange().add(this, &TextChangeEff::GeneralItemChange);
    rewards.ItemNormalChange.add(this, &TextChangeEff::GeneralItemChange);
    changes.SkinPartChange.add(this, &TextChangeEff::SkinPartChange);
    changes.TechChange.add(this, &TextChangeEff::TechChange);
    changes.OnRaidbossBoxChange.add(this, &TextChangeEff::OnRaidbossBoxChange);
    changes.ChallengeNoti.add(this, &TextChangeEff::ChallangeNoti);
}

// Takes the amount and clears it in one step, so an event raised twice for one change shows one
// text. Zero queues nothing; only gains are given a sign here.
void TextChangeEff::OnValueChange(int& amount, int icon, int frames, float time) {
    const int value = std::exchange(amount, 0);
    if (value != 0)
        Queue(format(value > 0 ? "+{0}" : "{0}", QUtil::GetStringFormatNum(value)), value, icon, frames,
              time);
}

void TextChangeEff::GeneralItemChange() {
    PendingChanges& pending = Pending();
    // Has to be read before OnValueChange(), which sets the amount to 0. A gain is sure to have
    // been queued, so last() below is the entry just added.
    const bool isGain = pending.itemamount > 0;
    OnValueChange(pending.itemamount, int(pending.itemtype), 10);
    if (isGain) listEff.last().info += pending.itemamonttype;
    // Cleared after a loss or an empty event too, so that the ending can't stick to a later item.
    pending.itemamonttype.clear();
}

void TextChangeEff::SkinPartChange() {
    const int parts = std::exchange(Pending().skinpartamount, 0);
    if (parts == 0) return;
    // The text names the skin and has no plus sign, as in "3x" and the name, so it can't go
    // through OnValueChange().
    const std::string skin = QUtil::GetString(GunSkinManager::GetNameID(Pending().gunid, Pending().skinid));
    Queue(format("{0}x {1}", parts, skin), parts, change_icon::kSkinPart, 1);
}

void TextChangeEff::TechChange() {
    PendingChanges& tech = Pending();
    // Packs the three numbers into one icon number, which ShowTech() takes apart again.
    OnValueChange(tech.techamount,
                  change_icon::kFirstTech + tech.techid * 10'000 + tech.techrare * 100 + tech.techlevel, 1);
}

void TextChangeEff::OnRaidbossBoxChange() {
    const RaidBossGachaBox box = Pending().raidBossGachaBox;
    // The first three numbers lead to a sprite in kBoxSprites.
    const int icon = box == RaidBossGachaBox::Normal ? RaidbossGachaNormalTypeIcon
                     : box == RaidBossGachaBox::Vip  ? RaidbossGachaVipTypeIcon
                     : box == RaidBossGachaBox::High ? RaidbossGachaHighTypeIcon
                                                     : 0;
    OnValueChange(Pending().droneBoxAmount, icon, 1);
}

void TextChangeEff::ChallangeNoti(std::string text) {
    // With a value of 0 it never counts as a gain, so ShowTogether() leaves it in the queue for a
    // turn of its own.
    Queue(std::move(text), 0, change_icon::kNone, 1);
}

// --- The queue --------------------------------------------------------------------------------------------

void TextChangeEff::Queue(std::string text, int value, int icon, int frames, float time) {
    // The request for a place holds for one text only. posShow may keep its old value, since it is
    // read only where the flag is set.
    const bool isShowAtPos = std::exchange(Pending().isShowAtPos, false);
    listEff.add({std::move(text), value, icon, isShowAtPos, Pending().posShow, time});
    // The latest entry sets the wait for the whole queue. Queued in frame 100 with 10 frames, it
    // holds everything back until frame 111, unless a later entry sets another wait. Changes that
    // arrive meanwhile gather and can be shown together.
    timeDelayUpdate = clock().frameNumber() + frames;
}

void TextChangeEff::frame() {
    if (delayCounter > 0) {
        delayCounter -= TimeScaleManager::UnScaleDeltaTime();
    } else if (!listEff.empty() && clock().frameNumber() > timeDelayUpdate && !ShowTogether()) {
        // A copy, not a reference: the entry is removed before it is shown.
        const TextChangeEffInfo next = listEff.first();
        listEff.removeAt(0);
        delayCounter = DELAY_PER_EFF;
        ShowEff(next);
    }
}

void TextChangeEff::ShowEff(const TextChangeEffInfo& change) {
    if (QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE)
        return ShowInBattle(change);
    if (!goCen) return;
    const Handle<TextChangeEff> copy = Copy(goCen, change.destroyTime);
    // The entry has already left the queue, so without a copy from the pool the text is lost, not
    // tried again.
    if (!copy) return;
    const Handle<TopPersistentHUD> bar = change.isShowAtPos ? TopPersistentHUD::Instance() : nullptr;
    // The copy stays a child of goCen but is moved to the bar, so that posShow counts from there.
    // Without a bar it starts from goCen.
    copy->object().setPosition(bar ? bar->object().position() : goCen->position());
    copy->ShowOneEff(change);
}

Handle<TextChangeEff> TextChangeEff::Copy(const Handle<SceneObject>& parent, float seconds) {
    const Handle<SceneObject> copy = EffectPoolManager::SpawnEff("Prefab/UI/BigShop/EffTextChange");
    if (!copy) return nullptr;
    copy->setParent(parent, Keep::Local);
    copy->setLocalScale(Vector3::one());
    // The prefab has to carry DestroyThisTimed, as it is used without a test.
    copy->component<DestroyThisTimed>()->ChangeDestroyTime(seconds);
    return copy->component<TextChangeEff>();
}

/// False when the next change can rise alone.
bool TextChangeEff::ShowTogether() {
    constexpr int kMostAlone = 3;
    constexpr float kToRead = 3, kForEach = 0.25f, kFade = 0.25f;  // seconds
    // Losses and texts with a place of their own don't count. They stay in the queue and are shown
    // singly.
    const auto isGain = [](const TextChangeEffInfo& change) {
        return change.value > 0 && !change.isShowAtPos;
    };
    const int gains = int(std::ranges::count_if(listEff, isGain));
    // The fourth gain is the first to bring up the panel. In the action phase the queue must go
    // one by one, since ShowEff() then sends it to ShowInBattle().
    if (!received || gains <= kMostAlone ||
        QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE)
        return false;
    // Eight gains give 3 + 8 * 0.25 = 5 seconds. The panel starts to fade at 4.75 and is gone at
    // 5, while the copies are given 5.25, so that none vanishes from a panel still in view.
    const float seconds = kToRead + kForEach * float(gains);
    received->setActive(true);  // a hidden copy would forget its time
    const Handle<SceneObject> grid = received->componentBelow<Grid>()->object();
    for (const TextChangeEffInfo& change : listEff) {
        const Handle<TextChangeEff> cell = isGain(change) ? Copy(grid, seconds + kFade) : nullptr;
        if (cell) cell->ShowInCell(change);
    }
    listEff.removeWhere(isGain);
    received->component<CanvasGroup>()->alpha = 1;
    // The fade of an earlier batch may still be waiting. Left alone, it would dim and hide the
    // panel under the new gains.
    tween.stop();
    tween = tweenAlpha(received->component<CanvasGroup>(), 0, kFade)
                .delay(seconds - kFade)
                .realTime()
                .onComplete([panel = received] { panel->setActive(false); });
    return true;
}

void TextChangeEff::ShowInBattle(const TextChangeEffInfo& change) {
    constexpr Vector3 kInView = {-0.05f, -0.19f, 0.7f};  // below the crosshair
    const bool isGold = change.pricetype == change_icon::kGold;
    if (!parNumControler || (!isGold && change.pricetype != change_icon::kCash)) return;
    // Placed anew for each change, so the number appears before the camera as it stands now.
    // Without a camera it plays where it was.
    if (const Handle<Camera> eye = mainCamera())
        parNumControler->object().place(eye->object().toWorld(kInView), eye->object().rotation());
    const ePopup gain = isGold ? ePopup::AddGold : ePopup::AddMoney;
    const ePopup loss = isGold ? ePopup::SubGold : ePopup::SubMoney;
    parNumControler->Play(change.value < 0 ? loss : gain, change.value, EquipmentType::None);
}

// --- One text ---------------------------------------------------------------------------------------------

void TextChangeEff::ShowOneEff(const TextChangeEffInfo& change) {
    constexpr float kFall = 100, kSeconds = 2.5f;
    if (!GOEff) return;
    // Comes first because it stops the copy's former tween, which would otherwise go on moving
    // GOEff away from the position set next.
    Describe(change);
    GOEff->setLocalPosition(change.isShowAtPos ? change.posShow : Vector3());
    // A text with its own place sinks: from y 40 it goes to -60. The others rise from 0 to
    // lenghtMove.
    const float endY = change.isShowAtPos ? change.posShow.y - kFall : lenghtMove;
    tween = tweenLocalPosition(GOEff, {kSame, endY, kSame}, kSeconds).realTime();
    // Describe() has just switched the fade off, so it must be switched on again here.
    tweenAlphaShow->setEnabled(true);
    tweenAlphaShow->playForward();
}

void TextChangeEff::ShowInCell(const TextChangeEffInfo& change) {
    constexpr Vector2 kFromMiddle = {100, 70};  // that of text and icon, without the text's length
    Describe(change);
    // Can be measured only after Describe() has set the text.
    const float length = textlb->preferredWidth();
    // Half the length is added so that the left edge stays put: a text 60 wide has its x at 130,
    // one 100 wide at 150.
    GOEff->setLocalPosition({kFromMiddle.x + length / 2, kFromMiddle.y, 0});
}

void TextChangeEff::Describe(const TextChangeEffInfo& change) {
    GOEff->setActive(true);
    textlb->setText(change.info);
    // A copy from the pool may still show the icon of its last use, so all are hidden before one
    // is chosen.
    HideIcons();
    ShowIcon(change.pricetype);
    tween.stop();
    tweenAlphaShow->reset();
    tweenAlphaShow->setEnabled(false);  // only a text that rises fades
}

// Whatever ShowIcon() can switch on has to be in kImages or be named here, or it would stay
// visible beside the next icon.
void TextChangeEff::HideIcons() {
    for (const auto& [icon, image] : change_icon::kImages) (this->*image)->object().setActive(false);
    for (const Handle<Image>& image : {iconItemNormal, iconDiamond, iconBoost, Handle<Image>(iconsBox)})
        image->object().setActive(false);
    techItem->parent()->setActive(false);
}

void TextChangeEff::ShowIcon(int icon) {
    using namespace change_icon;
    // The exact numbers are looked up before the ranges. Most of them, such as 3000 or 1253, would
    // otherwise end in the last branch and show iconBoost.
    const auto own = std::ranges::find(kImages, icon, [](const auto& entry) { return entry.first; });
    const auto box = std::ranges::find(kBoxSprites, icon, [](const auto& entry) { return entry.first; });
    if (own != std::end(kImages)) {
        (this->*own->second)->object().setActive(true);
        if (icon == kToken && BundleUtil::uiAtlasEventCDN()) iconToken->setSprite(nullptr);
    } else if (box != std::end(kBoxSprites)) {
        iconsBox->spriteName = box->second;
        iconsBox->object().setActive(true);
    } else if (icon >= kFirstItem && icon <= kLastItem) {
        iconItemNormal->setSprite(
            GUIManager::GetSpriteRGBA(RewardPassElement::GetItemSpriteName(PriceType(icon))));
        iconItemNormal->object().setActive(true);
    } else if (icon >= kFirstTech && icon < 2 * kFirstTech) {
        ShowTech(icon);
    } else if (icon != kNone && (icon < kFirstBox || icon > kLastBox)) {
        if (icon == 2000 || icon == 2001) iconBoost->setSprite(nullptr);
        iconBoost->fitToPicture();
        iconBoost->object().setLocalScale({0.5f, 0.5f, 1});
        iconBoost->object().setActive(true);
    }
}

void TextChangeEff::ShowTech(int icon) {
    // For 6'030'204 the division gives 603 and the remainder tech 3; below, 204 / 100 is rarity 2
    // and the last two digits are level 4.
    const Shared<TechTypeRecord> tech = Tables().configTechType()->GetRecordById(icon / 10'000 % 100);
    // An unknown tech keeps its cell hidden, as HideIcons() left it, and only the text shows.
    if (!tech) return;
    techItem->parent()->setActive(true);
    techItem->component<TechItemDisplayUGUI>()->SetItem(tech->icon, icon % 10'000 / 100, tech->slot, 0,
                                                        icon % 100);
}

// The queue, the two waits and the tween are not listed, as they belong to the running instance
// and start out empty.
DESCRIBE(TextChangeEff, Component) {
    FIELDS(goCen, received, parNumControler, DELAY_PER_EFF, GOEff, textlb, techItem, tweenAlphaShow,
           lenghtMove);
    FIELDS(iconItemNormal, iconGame, iconPay, iconSeasonPassScore, iconDiamond, iconBoost, iconToken,
           iconMuduleToken, iconTechToken, iconskinpart, iconsBox, iconEXP, iconPassEXP, wheelTicket,
           imgWheelOfFortuneTicket, imgExchangeSpinCrystal, energyImage, estCoinImage, estTokenImage,
           hijackTicketImage, raidBossTicketImage, luckySpinnerImage);
}

}  // namespace QProject
