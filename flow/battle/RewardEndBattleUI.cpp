/*
 * Fills the panel of winnings after a battle and plays the change when an ad adds more cash.
 * ShowReward switches on an item for each thing that was won, and passes event scores on to be
 * shown on the map. Each item keeps its base amount and its boosts, from which the badge and the
 * tooltip are derived. The doubled reward is first offered on a strip of its own;
 * PlayAnimDoubleCash then raises the cash already on show, so it needs the same BattleReward that
 * ShowReward was given.
 */
#include "flow/battle/RewardEndBattleUI.h"

#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/passes/ConfigBulletRushBoostBonus.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "core/util/TweenUtil.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/extras/ControlResult_Scroll.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/tooltips/ToolTip.h"

namespace QProject {

namespace {
constexpr Color kBoosted = {0.58f, 0.78f, 0.24f, 1};
constexpr float kCountSeconds = 0.4f;

// The rate is a share of the base amount, so 0.5 becomes "+50%". It is rounded to a whole percent.
std::string PercentMore(float rate) {
    constexpr float kPercent = 100;
    return format("+{0}%", toInt(roundEven(rate * kPercent)));
}
}  // namespace

// --- One thing --------------------------------------------------------------------------------------------

void BattleRewardItem::Show(int base, int bonus, List<BoostRecord> boosts) {
    this->base = base;
    this->boosts = std::move(boosts);
    object().setActive(true);
    // Reads the member, as the parameter of the same name has just been moved from. With base 100,
    // bonus 50 and one boost of 0.5 the number counts from 0 to 150 in the boosted colour, beside
    // a badge of "+50%".
    if (!this->boosts.empty()) amount->color = kBoosted;
    ShowBadge();
    CountUp(0, base + bonus, kCountSeconds);
}

// For things whose amount is a ready text, with no counting and no boosts. A null picture leaves
// the icon alone, which ShowSkin relies on because it loads its own.
void BattleRewardItem::Show(const std::string& text, const Handle<Sprite>& picture) {
    object().setActive(true);
    badge->setActive(false);
    amount->setText(text);
    if (picture) icon->setSprite(picture);
}

void BattleRewardItem::CountUp(int from, int to, float seconds) {
    TweenUtil::TweenNum(amount, from, to, seconds);
}

float BattleRewardItem::BoostRate() const {
    float rate = 0;
    // Rates are added, not multiplied: 0.5 and 1 make 1.5, shown as "+150%".
    for (const BoostRecord& boost : boosts) rate += boost.boostRate;
    return rate;
}

void BattleRewardItem::AddBoost(const BoostRecord& boost) {
    // Taken before the boost joins the list, so the badge can run from the old sum to the new one.
    // ShowBadge is needed in between, because an item without boosts has its badge switched off.
    const float before = BoostRate();
    boosts.add(boost);
    ShowBadge();
    tweenBetween(Handle<Object>(this), before, BoostRate(), kCountSeconds,
                 [this](float rate) { txtBonus->setText(PercentMore(rate)); });
}

void BattleRewardItem::ShowBadge() {
    badge->setActive(BoostRate() > 0);
    txtBonus->setText(PercentMore(BoostRate()));
}

void BattleRewardItem::ShowToolTip() {
    const bool isWin = QSystem::instance()->state.isWin;
    // The tooltip gets the base without the bonus, together with the single boosts, so it can
    // explain how the shown sum came about.
    ToolTip::Instance()->ShowBoostsToolTip(object().root(), object(), ToolTip::BOOSTS_OFFSET, base, isWin,
                                           boosts);
}

// --- The panel --------------------------------------------------------------------------------------------

namespace {

BoostRecord RecordOf(BoostType boost) {
    return {boost, ConfigManager::instance().configBulletRushBoostBonus()->GetBonusRate(boost)};
}

/// It flies to its event's icon when the player is back on the map.
void SendToMap(const EventScore& score, const Vector3& from) {
    switch (score.event) {
        case EventID::BATTLEPASS_SEASONPASS:
            return RewardReceivedManager::AddSeasonPass(score.Total(), from, true);
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            return RewardReceivedManager::AddHeadShotMaster(score.Total(), from, true);
        case EventID::BULLET_RUSH:
            return RewardReceivedManager::AddBulletRushScore(score.Total(), from, true);
        // Any event not named above is treated as the survival cup, here and in ItemOf. A new
        // event therefore needs a case in both, or its score lands on the wrong item and icon.
        default:
            return RewardReceivedManager::AddSurvivalCupScore(score.Total(), from, true);
    }
}

/// The boosts that have added to a score.
List<BoostRecord> BoostsOf(const EventScore& score) {
    List<BoostRecord> boosts;
    // The point boost applies to the score of every event, the three ammunition boosts below only
    // to Bullet Rush. They are also asked for differently: this one by IsBoostFree, those by
    // IsBoostActive.
    if (BattleItemManager::IsBoostFree(BoostType::X2Point)) boosts.add(RecordOf(BoostType::X2Point));
    if (score.event != EventID::BULLET_RUSH) return boosts;
    for (const BoostType boost : {BoostType::Explosive, BoostType::Toxic, BoostType::Penetrating}) {
        if (BattleItemManager::IsBoostActive(boost)) boosts.add(RecordOf(boost));
    }
    return boosts;
}

}  // namespace

Handle<BattleRewardItem> RewardEndBattleUI::ItemOf(EventID event) const {
    switch (event) {
        case EventID::BATTLEPASS_SEASONPASS:
            return seasonPass;
        case EventID::BATTLEPASS_HEADSHOT_MASTER:
            return headShotMaster;
        case EventID::BULLET_RUSH:
            return bulletRush;
        default:
            return survivalCup;
    }
}

void RewardEndBattleUI::ShowReward(const BattleReward& reward, const List<EventScore>& scores) {
    object().setActive(true);
    // Nothing at all is told as well, by its zero.
    if (reward.cash > 0 || (reward.gold == 0 && !reward.box)) {
        // Cash of 0 beside 5 gold never gets here, while a reward without cash, gold and box does.
        // The boost is listed only if it really brought something, so the badge doesn't promise
        // more than was paid.
        List<BoostRecord> boosts;
        if (reward.cashByBoost > 0) boosts.add(RecordOf(BoostType::X2Cash));
        cash->Show(reward.cash, reward.cashByBoost, std::move(boosts));
    }
    if (reward.gold > 0) gold->Show(reward.gold, 0);
    if (!reward.skin.empty()) ShowSkin(reward.skin);
    if (reward.box) ShowBoxReward(CardSystemController::GetSpriteRGBA(reward.box->boxImage));
    for (const EventScore& score : scores) {
        // A score of nothing neither lights its item nor sends anything to the map. The others do
        // both, so a second call for the same battle would hand the scores over again.
        if (score.Total() <= 0) continue;
        ItemOf(score.event)->Show(score.score, score.bonus, BoostsOf(score));
        SendToMap(score, ItemOf(score.event)->object().position());
    }
    // Comes last, when all items of this reward have been switched on. ShowTokenReward repeats it
    // because it adds an item afterwards.
    scroll->ShowIfNeeded();
}

void RewardEndBattleUI::ShowBoxReward(const Handle<Sprite>& picture) {
    box->Show("1", picture);
}

void RewardEndBattleUI::ShowTokenReward(int number, int forHiddenObject, const Handle<Sprite>& picture) {
    // The two parts stay apart instead of being summed: 5 and 3 read "5+3" with the 3 in green,
    // and 5 and 0 read just "5".
    const std::string more =
        forHiddenObject > 0 ? format("+<color=#75FC0C>{0}</color>", forHiddenObject) : "";
    token->Show(toText(number) + more, picture);
    scroll->ShowIfNeeded();
}

/// A gun by its picture name, or a skin as in "AK47_3".
void RewardEndBattleUI::ShowSkin(const std::string& key) {
    const SkinKeyParts parts(key);
    int text = 0;
    ConfigManager& tables = ConfigManager::instance();
    // A key with a skin number is looked up among the skins, any other among the guns. If no row
    // is found the text number stays 0, and the picture is still requested by the key.
    if (parts.skin) {
        const auto row = tables.configItemSkin()->GetSkinRecord(parts.gun, *parts.skin);
        if (row) text = row->nameID;
    } else if (const auto gun = tables.configItem()->GetConfigByName(key, true)) {
        text = gun->idName;
    }
    skin->Show(toUpper(QUtil::GetString(text)), nullptr);
    GUIManager::LoadSpriteGunOrSkin(skin->icon, key);
}

// --- Doubled for an ad ------------------------------------------------------------------------------------

void RewardEndBattleUI::ShowDoubleReward(const BattleReward& reward, int times) {
    constexpr float kSeconds = 0.5f, kAfterBooster = 1;
    // Only the base is multiplied, the boost's share is added once: 100 cash with 50 by boost,
    // taken 2 times, makes 250.
    const int cash = reward.cash * times + reward.cashByBoost;
    const int gold = QSystem::instance()->state.isWin ? reward.gold * times : 0;  // a loss pays no more of it
    // An empty text is the sign for the loop below to hide the label's whole parent, so a currency
    // that pays nothing leaves no lone icon behind.
    txtCashDouble->setText(cash > 0 ? QUtil::GetStringFormatNum(cash) : "");
    txtGoldDouble->setText(gold > 0 ? QUtil::GetStringFormatNum(gold) : "");
    for (const Handle<Label>& amount : {txtCashDouble, txtGoldDouble})
        amount->object().parent()->setActive(!amount->text().empty());
    doubleReward->setActive(true);
    // Starts flat, so that the tween can unfold the strip to its full height. Width and depth keep
    // their values.
    doubleReward->setLocalScale({1, 0, 1});
    const Booster* booster =
        QSystem::instance()->userData.BoosterManager.DicBooster().find(BoosterType::Cash);
    // With at least one cash booster left the strip waits a second before it unfolds. A player
    // without an entry for that booster gets no delay. Real time keeps it moving even while the
    // game's time is stopped.
    const float wait = booster && booster->RemainItems >= 1 ? kAfterBooster : 0;
    tweenScale(doubleReward, {kSame, 1, kSame}, kSeconds).delay(wait).realTime();
}

void RewardEndBattleUI::HideDoubleReward() {
    constexpr float kSeconds = 0.5f;
    if (!doubleReward->isActive()) return doubleReward->setActive(false);
    // The strip is switched off only after it has folded up, since doing so at once would hide the
    // movement. The callback holds the strip itself and doesn't need the panel.
    tweenScale(doubleReward, {kSame, 0, kSame}, kSeconds).realTime().onComplete([strip = doubleReward] {
        strip->setActive(false);
    });
}

void RewardEndBattleUI::PlayAnimDoubleCash(const BattleReward& reward, int added) {
    // Begins at the sum that the item already shows. For 100 cash, 50 by boost and 100 added, the
    // number goes from 150 to 250 and the new boost has a rate of 1, because it is measured
    // against the base alone. A base of 0 adds no boost, which avoids dividing by zero.
    const int before = reward.cash + reward.cashByBoost;
    if (reward.cash > 0) cash->AddBoost({BoostType::AdsCash, float(added) / float(reward.cash)});
    cash->CountUp(before, before + added, kCountSeconds);
    SoundManager::PlayAudio2D(EffectID::TitTitTit);
    fxDoubleRewardLightning->play();
    const Handle<SceneObject> number = &cash->object(), panel = &object();
    // The steps run one after another: the number swells for 0.4 seconds, just as long as it
    // counts, and shrinks back in 0.35. Then the lightning started above gives way to the
    // explosion, and the panel shakes for half a second.
    Sequence(this)
        .append(tweenScale(number, 1.4f, kCountSeconds).ease(Easing::OutQuad))
        .append(tweenScale(number, 1, 0.35f).ease(Easing::InCirc))
        .call([this] {
            SoundManager::PlayAudio2D(EffectID::Drop_Down);
            fxDoubleRewardLightning->stop();
            fxDoubleRewardExplode->play();
        })
        .append(shakePosition(panel, {20, 20, 0}, 0.5f));
}

// The base and the boosts aren't listed, since Show sets them for each reward and the template has
// no say in them.
DESCRIBE(BattleRewardItem, Component) {
    FIELDS(icon, amount, badge, txtBonus);
    OPERATIONS(ShowToolTip);
}

// No operations are listed: the panel takes no clicks itself and is driven by calls to its
// methods.
DESCRIBE(RewardEndBattleUI, Component) {
    FIELDS(cash, gold, skin, box, token, seasonPass, headShotMaster, bulletRush, survivalCup, scroll,
           doubleReward, fxDoubleRewardLightning, fxDoubleRewardExplode, txtCashDouble, txtGoldDouble);
}

}  // namespace QProject
