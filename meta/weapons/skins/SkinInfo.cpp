// What the skins' panel tells of the chosen skin.

#include <utility>
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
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
#include "meta/weapons/skins/OwningBonuses.h"
#include "meta/weapons/skins/WeaponSkinStat.h"
#include "meta/weapons/skins/WeaponSkinView.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void WeaponSkinView::Refresh() {
    QSystem& system = *QSystem::instance();
    const Shared<WeaponSkinRecord> skin = SkinConfig();
    // Written back so that the choice outlives a new PreRender, which looks the cell up by this id
    // after the list has been sorted again.
    _data.SkinId = SkinIndex();
    // Cell 0 has no skin record. There the question is whether the gun itself is owned.
    _haveskin = skin ? system.skins.HaveSkin(skin->picName, skin->index)
                     : system.guns.CheckHaveGun(_gunConfigs->idItem);
    _isequiped = GunSkinManager::GetCurSkinIndex(_gunConfigs->idItem) == SkinIndex();
    // Null for the plain gun and for a skin without a row in the sale table. BuySkin, GetSkinByAds
    // and GrantIfEarned then return without doing anything.
    _skinForSaleRecord =
        skin ? Tables().configSkinForSale()->GetRecordByPicName(skin->picName, skin->index) : nullptr;

    _skinName->setText(toUpper(NameOfSkin(_data.PicName, SkinIndex())));
    skin ? ShowSkinInfo(*skin) : ShowGunInfo();
    ShowPicture();
    // Both numbers count the gun's own cell. With four skins the label runs from "1/5" for the gun
    // to "5/5" for the last skin.
    _skinIndex->setText(format("{0}/{1}", _curIndex + 1, _skinConfigs.size() + 1));
    SetShown(_btnCheatForceGet, system.state.isUseCheat);
    // Tells what CheatGetSkin would do now: it takes away what is owned and gives what isn't.
    _textBtnCheatGetSkin->setText(format("{0} {1}", _haveskin ? "DELETE" : "GET", skin ? "SKIN" : "GUN"));
    OwningBonuses::Show(txtSkinBonusAtt, txtSkinBonusValue, _gunConfigs->idItem, skin);
    SetShown(_skinCondition, false);
    SetupPrimaryButtonStatus();
    _btnSkillSet->Check(_data.PicName, SkinIndex());
    CountPowers();
    CheckDailyPassEndSeason();
}

// --- What wearing it gives --------------------------------------------------------------------------------

void WeaponSkinView::ShowGunInfo() {
    constexpr float kFaint = 0.25f;
    // Skin 0 is looked up like the others, since the plain gun may have bonuses of its own.
    // Without such a row ShowAll gets null, hides the lines and returns false, so the detail text
    // takes their place.
    const bool hasLines = WeaponSkinStat::ShowAll(ListWeaponSkinStat,
                                                  Tables().configItemSkin()->GetSkinRecord(_data.PicName, 0));
    const std::string detail = hasLines ? "" : GunSkinManager::GetSkinDetailUGUI(_data.PicName, 0);
    _skinProperties->color = {1, 1, 1, kFaint};
    _skinProperties->setText(detail);
    SetShown(_skinProperties, !detail.empty());
}

void WeaponSkinView::ShowSkinInfo(const WeaponSkinRecord& skin) {
    WeaponSkinStat::ShowAll(ListWeaponSkinStat, SkinConfig());
    const std::string detail = GunSkinManager::GetSkinDetailUGUI(skin.picName, skin.index);
    _skinProperties->color = Color::white();
    _skinProperties->setText(detail.empty() ? "<color=#402520>No effect</color>" : detail);
    SetShown(_skinProperties, !detail.empty());
}

// Refresh also runs when the skin hasn't changed, for example after EquipSkin. The name of the
// picture is therefore remembered, and the same one isn't loaded again while its image is enabled.
// That also leaves its effect running.
void WeaponSkinView::ShowPicture() {
    const std::string picture = PictureOfSkin(_data.PicName, SkinIndex());
    if (std::exchange(shownPicture, picture) == picture && _skinPic->isEnabled()) return;
    // The effect of the former skin goes at once and doesn't wait for the new picture. The plain
    // gun gets no effect that would replace it.
    destroy(particleUI);
    for (const Handle<SceneObject>& waitMark : _skinPic->object().children()) waitMark->setActive(false);
    if (SkinIndex() == 0) return GUIManager::LoadSpriteGunOrSkin(_skinPic, picture);
    // The callback may come late, so it holds a handle and gives up when the view is gone by then.
    GUIManager::LoadSpriteGunOrSkin(_skinPic, picture, [view = Handle<WeaponSkinView>(this)] {
        if (!view) return;
        // The player may have gone on to another skin during a download.
        if (const Handle<Sprite> sprite = LoadedSkinPicture(view->shownPicture))
            view->_skinPic->setSprite(sprite);
        // Two loads may end one after the other, and the first has then put its effect here
        // already. Without this the second would leave two on the picture.
        destroy(view->particleUI);
        const Handle<Canvas> canvas = view->object().componentUpwards<Canvas>();
        // Drawn one step above the canvas that holds the panel, or at 1 when there is none.
        view->particleUI = PutSkinEffectOn(*view->_skinPic, view->_data.PicName, view->_data.SkinId,
                                           canvas ? canvas->order + 1 : 1);
    });
}

// --- What owning it gives ---------------------------------------------------------------------------------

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
    // An old value of 0 means that nothing has been shown yet: the number then appears at once,
    // without sound. Otherwise a change from 1200 to 1500 shows 1200, plays the sound and counts
    // up to 1500 within a quarter of a second. An unchanged value is only written again.
    const auto count = [this](Tween& running, double& old, double now, auto show) {
        const double from = old == 0 ? now : old;
        // Stored before the counting ends. A change that comes halfway therefore starts from the
        // last target, not from the number then on the label.
        old = now;
        // A tween that is still running would go on writing to the same label, so it stops before
        // the first value is shown.
        running.stop();
        show(from);
        if (from == now) return;
        SoundManager::PlayAudio2D(EffectID::TitTitTit);
        running = tweenBetween(this, from, now, kSeconds, show);
    };
    GunSystem& guns = *GunSystem::Instance();
    count(gunPowerCount, oldGunPower, guns.GetFirePowerUI(),
          [this](double power) { _gunPowerTxt->setText(format("{0:#,#}", power)); });
    // The bonus of this skin is fetched once and kept for the whole count. Each step passes a new
    // total only, so in the tooltip the second number moves while the first stands still.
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
    // The first line is for the chosen skin and has a tick only if it is owned. The second is the
    // total bonus and has one in either case.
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
        // The pack must belong to the season just before the running one: with season 8 running, a
        // pack of season 7 qualifies. A pack without an end date never counts as over.
        if (pass.seasonId != pass.CurrentEndSeasonSkinPackSeason + 1 || !isOver) continue;
        for (const std::string& skin : pass.LastSeasonPremiumPassSkin) {
            // Skins that are already among the past ones are passed over, so the list gets no
            // duplicates from here.
            if (!pass.PastPremiumPassSkin.contains(skin)) pass.PastPremiumPassSkin.add(skin);
        }
        // Marks the move as done. Refresh calls this each time, and with -1 the season test above
        // could match only a seasonId of 0.
        pass.CurrentEndSeasonSkinPackSeason = -1;
        PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
    }
}

}  // namespace QProject
