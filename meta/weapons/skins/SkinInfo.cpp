// What the skins' panel tells of the chosen skin.

#include <utility>
#include "meta/weapons/WeaponToolTip.h"
#include "meta/weapons/collection/SkillSetButton.h"
#include "meta/weapons/skins/SkinPictures.h"

#include "battle/hud/Shown.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/weapons/WeaponShopView.h"
#include "meta/weapons/skins/WeaponSkinStat.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void WeaponSkinView::Refresh() {
    QSystem& system = *QSystem::instance();
    const Shared<WeaponSkinRecord> skin = SkinConfig();
    _data.SkinId = SkinIndex();
    _haveskin = skin ? system.HaveSkin(skin->picName, skin->index) : system.CheckHaveGun(_gunConfigs->idItem);
    _isequiped = GunSkinManager::GetCurSkinIndex(_gunConfigs->idItem) == SkinIndex();
    _skinForSaleRecord =
        skin ? Tables().configSkinForSale()->GetRecordByPicName(skin->picName, skin->index) : nullptr;

    _skinName->setText(toUpper(NameOfSkin(_data.PicName, SkinIndex())));
    skin ? ShowSkinInfo(*skin) : ShowGunInfo();
    ShowPicture();
    _skinIndex->setText(format("{0}/{1}", _curIndex + 1, _skinConfigs.size() + 1));
    SetShown(_btnCheatForceGet, system.state.isUseCheat);
    _textBtnCheatGetSkin->setText(format("{0} {1}", _haveskin ? "DELETE" : "GET", skin ? "SKIN" : "GUN"));
    ShowBonusRows();
    SetShown(_skinCondition, false);
    SetupPrimaryButtonStatus();
    _btnSkillSet->Check(_data.PicName, SkinIndex());
    CountPowers();
    CheckDailyPassEndSeason();
}

// --- What wearing it gives --------------------------------------------------------------------------------

void WeaponSkinView::ShowGunInfo() {
    constexpr float kFaint = 0.25f;
    const bool hasLines = ShowStatLines(Tables().configItemSkin()->GetSkinRecord(_data.PicName, 0)) > 0;
    const std::string detail = hasLines ? "" : GunSkinManager::GetSkinDetailUGUI(_data.PicName, 0);
    _skinProperties->color = {1, 1, 1, kFaint};
    _skinProperties->setText(detail);
    SetShown(_skinProperties, !detail.empty());
}

void WeaponSkinView::ShowSkinInfo(const WeaponSkinRecord& skin) {
    ShowStatLines(SkinConfig());
    const std::string detail = GunSkinManager::GetSkinDetailUGUI(skin.picName, skin.index);
    _skinProperties->color = Color::white();
    _skinProperties->setText(detail.empty() ? "<color=#402520>No effect</color>" : detail);
    SetShown(_skinProperties, !detail.empty());
}

int WeaponSkinView::ShowStatLines(const Shared<WeaponSkinRecord>& skin) {
    for (const Handle<WeaponSkinStat>& line : ListWeaponSkinStat) SetShown(line, false);
    if (!skin) return 0;
    // In the order of WeaponSkinStat::MyType.
    const float bonuses[] = {float(skin->clipSizeExt),    skin->criticalRateBonus, float(skin->headShotRate),
                             skin->fireRateBonus,         skin->accuracyRateBonus, skin->iceBulletRate,
                             float(skin->penetrateBonus), skin->damageBonus,       skin->reloadBonus};
    int lines = 0;
    for (int kind = 0; kind < int(std::size(bonuses)); ++kind) {
        if (bonuses[kind] <= 0) continue;
        if (lines == ListWeaponSkinStat.size()) {
            SceneObject& first = ListWeaponSkinStat.first()->object();
            ListWeaponSkinStat.add(world().copy(first, first.parent())->component<WeaponSkinStat>());
        }
        ListWeaponSkinStat[lines++]->Init(WeaponSkinStat::MyType(kind), bonuses[kind]);
    }
    return lines;
}

void WeaponSkinView::ShowPicture() {
    const std::string picture = PictureOfSkin(_data.PicName, SkinIndex());
    if (std::exchange(shownPicture, picture) == picture && _skinPic->isEnabled()) return;
    destroy(particleUI);
    for (const Handle<SceneObject>& waitMark : _skinPic->object().children()) waitMark->setActive(false);
    if (SkinIndex() == 0) return GUIManager::LoadSpriteGunOrSkin(_skinPic, picture);
    GUIManager::LoadSpriteGunOrSkin(_skinPic, picture, [view = Handle<WeaponSkinView>(this)] {
        if (!view) return;
        // The player may have gone on to another skin during a download.
        if (const Handle<Sprite> sprite = LoadedSkinPicture(view->shownPicture))
            view->_skinPic->setSprite(sprite);
        destroy(view->particleUI);
        const Handle<Canvas> canvas = view->object().componentUpwards<Canvas>();
        view->particleUI = PutSkinEffectOn(*view->_skinPic, view->_data.PicName, view->_data.SkinId,
                                           canvas ? canvas->order + 1 : 1);
    });
}

// --- What owning it gives ---------------------------------------------------------------------------------

void WeaponSkinView::ShowBonusRow(int row, bool isShown, const std::string& name, const std::string& value) {
    txtSkinBonusAtt[row]->object().parent()->setActive(isShown);
    txtSkinBonusAtt[row]->setText(name);
    txtSkinBonusValue[row]->setText(value);
}

void WeaponSkinView::ShowBonusRows() {
    constexpr int kTextDamage = 101740, kTextCash = 102505, kTextQuestGold = 102589;
    const GunSystem& guns = *GunSystem::Instance();
    const auto [flat, share] = guns.GetAllDmgBonus(_gunConfigs->idItem, SkinIndex());
    ShowBonusRow(0, flat > 0 || share > 0, QUtil::GetString(kTextDamage),
                 flat > 0 ? format("+{0:#,0}", flat) : format("+{0:0.0}%", share * 100));
    if (const Shared<WeaponSkinRecord> skin = SkinConfig()) {
        ShowBonusRow(1, skin->cashBonus > 0, QUtil::GetString(kTextCash),
                     format("+{0:N1}%", skin->cashBonus * 100));
        ShowBonusRow(2, skin->goldBonusDailyQuest > 0, QUtil::GetString(kTextQuestGold),
                     format("+{0}", skin->goldBonusDailyQuest));
    } else {
        const auto [name, value] = guns.GetBuffFromGun(_gunConfigs->idItem);
        ShowBonusRow(1, !name.empty(), name, format("+{0:0.0}%", value * 100));
        ShowBonusRow(2, false, {}, {});
    }
}

void WeaponSkinView::OnBtnEquipEffectQuestionClick() {
    WeaponShopView::Instance()->OnBtnEquipEffectQuestionClick();
}

void WeaponSkinView::OnBtnOwnEffectQuestionClick() {
    WeaponShopView::Instance()->OnBtnOwnEffectQuestionClick();
}

// --- Power ------------------------------------------------------------------------------------------------

/// Both count up to their new values, unless these are the first that the player sees.
void WeaponSkinView::CountPowers() {
    constexpr float kSeconds = 0.25f;
    const auto count = [this](Tween& running, double& old, double now, auto show) {
        const double from = old == 0 ? now : old;
        old = now;
        running.stop();
        show(from);
        if (from == now) return;
        SoundManager::PlayAudio2D(EffectID::TitTitTit);
        running = tweenBetween(this, from, now, kSeconds, show);
    };
    GunSystem& guns = *GunSystem::Instance();
    count(gunPowerCount, oldGunPower, guns.GetFirePowerUI(),
          [this](double power) { _gunPowerTxt->setText(format("{0:#,#}", power)); });
    count(skinPowerCount, oldSkinPower, guns.GetTotalBonusPowerCurrent(),
          [this, bonus = guns.GetAllDmgBonus(_gunConfigs->idItem, SkinIndex())](double power) {
              ShowPower(bonus, power);
          });
}

void WeaponSkinView::ShowPower(std::pair<double, double> skinBuff, double skinDmg) {
    constexpr int kTextThis = 101858, kTextAll = 101859;
    const auto value = [](double power, bool isOwned) {
        return format(" {0}{1}", DoubleExtensions::ConvertNumericOutBattleWithOutDot(power),
                      isOwned ? "<COLOR=#FFFFFF>✓</COLOR>" : "  ");
    };
    GunPWToolTip->SetContent({QUtil::GetString(kTextThis), QUtil::GetString(kTextAll)},
                             {value(GunSystem::Instance()->GetBonusDpsFromSkin(skinBuff.second), _haveskin),
                              value(skinDmg, true)});
}

void WeaponSkinView::OnBtnPowerClick() {
    SetShown(GunPWToolTip, true);
    SetShown(GunPWToolTip->_closeBtn, true);
}

void WeaponSkinView::HidePower() {
    GunPWToolTip->Hide();
}

/// Once the pack with the last season's skins has run out, they count among the past ones.
void WeaponSkinView::CheckDailyPassEndSeason() {
    for (const auto& [sku, pack] : PromotionSystem::Dic_PromoPacksUnlocked()) {
        if (!PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(sku)) continue;
        UserDailyPassData& pass = PassSystem::DailyPassData();
        const bool isOver = pack->date_EndPromo.isSet() && pack->date_EndPromo < clock().now();
        if (pass.seasonId != pass.CurrentEndSeasonSkinPackSeason + 1 || !isOver) continue;
        for (const std::string& skin : pass.LastSeasonPremiumPassSkin) {
            if (!pass.PastPremiumPassSkin.contains(skin)) pass.PastPremiumPassSkin.add(skin);
        }
        pass.CurrentEndSeasonSkinPackSeason = -1;
        PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
    }
}

}  // namespace QProject
