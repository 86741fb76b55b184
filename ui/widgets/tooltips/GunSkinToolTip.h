#pragma once

#include "ui/widgets/tooltips/ToolTipFormat.h"

namespace engine {
class Label;
}

namespace QProject {

class WeaponSkinStat;
struct WeaponSkinRecord;

/// Explains a skin of a gun: its picture, what it adds, and what it does. Also part of a screen by itself.
class GunSkinToolTip : public ToolTipFormat {
public:
    Handle<engine::Label> _txtName;
    Handle<engine::Label> _skinBonusStatLbl, _skinBonusStatVal;  ///< more cash; hidden with their parent
    Handle<engine::Image> _imgSkin;                              ///< may be none
    Handle<engine::Label> _skinBonusLbl;
    Handle<engine::Label> _txtDmgBonus;  ///< hidden with its parent
    Handle<engine::Label> _txtDescription;
    bool _SkinDesInScroll = false;  ///< the description can be scrolled
    /// One at least; more are copied from it when a skin needs them.
    List<Handle<WeaponSkinStat>> ListWeaponSkinStat;

    void Refresh(int gunId, int skinId);
    void Refresh(std::string_view picName, int skinId);

    // Questions beside the two kinds of bonus.
    void OnBtnEquipEffectQuestionClick();
    void OnBtnOwnEffectQuestionClick();

private:
    void ShowDamageBonus(int gunId, int skinId);
    void ShowCashBonus(const WeaponSkinRecord& skin);
    Routine ScrollToTop();
};

}  // namespace QProject
