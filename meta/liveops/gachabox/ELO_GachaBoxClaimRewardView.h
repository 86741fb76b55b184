#pragma once

#include "core/Game.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/navigation/View.h"

namespace QProject {

class ELO_GachaBoxReward;
struct ConfigCardRecord;

/// The air and light in which a box of the gacha event opens.
struct DefaultRenderSettings {
    Handle<Material> SkyBoxMat;
    bool IsFog = false;
    float ambientIntensity = 1;
    AmbientMode ambientMode = AmbientMode::Flat;
    Color ambientSky = Color::black(), ambientEquator = Color::black(), ambientGround = Color::black();
};

/// A box of the gacha event opens, and the player takes what was in it. There is no way back before that.
class ELO_GachaBoxClaimRewardView : public View {
public:
    static constexpr std::string_view kScreen = "Screen_ELO_GachaBoxClaimRewardView";
    static Handle<ELO_GachaBoxClaimRewardView> Instance() { return sessionState<Run>().instance; }
    static bool& Reset() { return sessionState<Run>().reset; }  ///< the next showing begins with a shut box

    /// Opens this screen on the rewards that ELOGachaBoxController has set.
    static void ShowBox();

    // Set in the template.
    Handle<Picture> box3dImage;
    Handle<Button> btnOpen;
    DefaultRenderSettings defaultRenderingSetting;
    Handle<ParticleSystem> auraFXGun, auraFXSkin, gunAppearFX, skinAppearFX;
    List<Handle<Image>> imgGlow;

    // A single reward.
    Handle<engine::CanvasGroup> groupTittle, groupReward;
    Handle<Label> txtGunSkinName, txtAmount;
    Handle<SceneObject> posRewardBegin, posRewardEnd;  ///< between them its picture flies
    Handle<SceneObject> groupButtons;
    Handle<SceneObject> groupButtonGunSkin;  ///< with the next three
    Handle<Button> btnEquip, btnBuyGun;
    Handle<SceneObject> equippedGO;

    // Several.
    Handle<engine::CanvasGroup> groupRewardX10;
    Handle<Label> txtReward10Boxes;
    List<Handle<ELO_GachaBoxReward>> rewardsX10;  ///< at least one, which the others are copied from
    Handle<Button> btnClaimX10;

    void Show() override;
    void Hide() override;
    void Close();
    std::string GetBackWarning() const override { return std::string(mayClose ? "" : CAN_NOT_BACK); }

    // Called by the box.
    void HideRewards();
    void DoAnimGlow();
    void DoAnimRewardAppear();

    // The buttons.
    void OnClickMainButtonOpenGacha();
    void OnButtonClaim();
    void OnButtonClaimX10();
    void OnButtonEquip();
    void OnButtonBuyGunToUnlockSkin();

    void created() override;
    void enabled() override;
    void frame() override;
    void disabled() override;

private:
    struct Run {
        Handle<ELO_GachaBoxClaimRewardView> instance;
        bool reset = true;
    };

    void SetLightEnvironment() const;
    void RefreshGroupButtons();
    void ShowSingle();
    void ShowAll();
    void OnBuyGunSuccess(const Shared<ConfigCardRecord>& card);
    static Routine DoClaimRewardX10();

    bool isHUBShowing = false;  ///< the top bar, before this screen hid it
    bool mayClose = false;
};

}  // namespace QProject
