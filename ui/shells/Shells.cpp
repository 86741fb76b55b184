/*
 * Holds the table of views that can be opened by name, and drives ViewManager with it. Show, Hide
 * and Preload look the name up first and do nothing for an unknown one or while there is no
 * ViewManager. Shell::Path() turns a name into the path that ViewManager loads, and FindByPath
 * leads back from a path to the table's entry. The table is constant; which view is open is known
 * to ViewManager alone, so it is asked on each call.
 */
#include "ui/shells/Shells.h"

#include <algorithm>
#include <array>

#include "core/Game.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/BaseView.h"

namespace QProject {

using Wrenkit::UI::ViewManager;

namespace {

using enum ViewLayerType;

// Names must be unique, as Find returns the first match, and must end in "View", which Path() cuts
// off. The third value lets an empty parameter list replace the data of an open view; the fourth
// chooses how Hide closes it. The layer must be the one the view is shown on, because OpenOne
// searches there.
constexpr auto kShells = std::to_array<Shell>({
    {"Popup_AFKRewardView", Topmost},
    {"Popup_AllowNotificationView", Topmost},
    {"Popup_BoostInfoView", Topmost, true},
    {"Popup_BoostTimeInfoView", Topmost, true},
    {"Popup_BoxGachaView", Topmost},
    {"Popup_BoxGacha_InfoNextLevelView", Topmost},
    {"Popup_BuyHijackMembershipView", Topmost},
    {"Popup_BuySeasonPassView", Topmost, true},
    {"Popup_BuySeasonPassSkinView", Topmost},
    {"Popup_ChangeNameView", Topmost},
    {"Popup_DailyLoginView", Topmost},
    {"Popup_DoubleRewardView", Topmost},
    {"Popup_EditProfileView", Topmost, true},
    {"Popup_ELO_GachaBoxLevelUpView", Topmost},
    {"Popup_ELO_GachaBoxProbabilityView", Topmost},
    {"Popup_ELO_GachaBoxRewardInfoView", Topmost},
    {"Popup_ELO_LuckyWheelIntroView", Topmost},
    {"Popup_ELO_LuckyWheelRewardView", Topmost},
    {"Popup_ELO_WheelOfFortuneQuestView", Topmost},
    {"Popup_ELO_WheelOfFortuneShopTicketView", Topmost},
    {"Popup_EquipmentView", Topmost},
    {"Popup_EST_EnergyView", Topmost},
    {"Popup_EST_ExitView", Topmost},
    {"Popup_ExtremePassRuleView", Topmost},
    {"Popup_GiftCodeView", Topmost},
    {"Popup_GoldenFortuneIntroView", Topmost},
    {"Popup_GoldenFortuneRewardView", Topmost},
    {"Popup_GrowthFundView", Topmost},
    {"Popup_HeadShotMasterView", Topmost, true},
    {"Popup_IncreasePowerView", Topmost},
    {"Popup_IncreasePowerTowerView", Topmost},
    {"Popup_IntroducePassView", Topmost},
    {"Popup_LoadProfileEventView", Topmost},
    {"Popup_LogView", Topmost},
    {"Popup_OneTimeOfferView", Topmost},
    {"Popup_PassRuleView", Topmost},
    {"Popup_PauseGameView", Topmost},
    {"Popup_PromotionPackView", Topmost},
    {"Popup_QuestPassBannerView", Topmost},
    {"Popup_QuestPassRewardInfoView", Topmost},
    {"Popup_RaidPassBannerView", Topmost},
    {"Popup_RatingView", Topmost},
    {"Popup_SeasonPassView", Topmost, true},
    {"Popup_SettingView", Topmost},
    {"Popup_SweepView", Topmost},
    {"Popup_SyncDataView", Topmost},
    {"Popup_TowerPassBannerView", Topmost},
    {"Popup_UnlockCardView", Topmost},
    {"Popup_UpgradeCardView", Topmost},
    {"Popup_UserProfileView", Topmost, true},
    {"Popup_WhatsNewView", Topmost},
    {"Screen_BulletRushView", Main, true},
    {"Screen_CardInfoView", Main},
    {"Screen_DailyQuestView", Main},
    {"Screen_DroneShopView", Main},
    {"Screen_ELO_ExchangeSpinView", Main},
    {"Screen_ELO_ExchangeSpinExchangeView", Main},
    {"Screen_ELO_GachaBoxView", Main},
    {"Screen_ELO_GachaBoxClaimRewardView", Main},
    {"Screen_ELO_LuckyWheelView", Main},
    {"Screen_ELO_StepUpPurchaseView", Main},
    {"Screen_ELO_WheelOfFortuneView", Main},
    {"Screen_EST_SpinMachineView", Main},
    {"Screen_EST_Wheel10SlotView", Main},
    {"Screen_EventLiveOpsView", Main},
    {"Screen_EventRankView", Main},
    {"Screen_GoldenFortuneView", Main},
    {"Screen_LuckySpinnerView", Main},
    {"Screen_MailBoxView", Main},
    {"Screen_MissionInfoView", Main},
    {"Screen_PreviewVideoView", Topmost},
    {"Screen_PurchasePassView", Main},
    {"Screen_QuestPassView", Main},
    {"Screen_RaidBossView", Main},
    {"Screen_RaidPassView", Main},
    {"Screen_RankEventView", Main, true},
    {"Screen_ReceiveWeaponView", Main},
    {"Screen_SeasonPassView", Main, true},
    {"Screen_SettingInGameView", Topmost},
    {"Screen_SettingOutGameView", Main},
    {"Screen_ShopBankView", Main},
    {"Screen_SkinCollectionView", Main},
    {"Screen_SurvivalCupView", Main},
    {"Screen_TowerInfoView", Main},
    {"Screen_TowerPassView", Main},
    {"Screen_UltimateStreakView", Main},
    {"Screen_WeaponShopView", Main},
    {"Screen_WorldMapView", Main, false, Shell::HideWay::InPlace},
    {"Top_HUDView", Top, false, Shell::HideWay::InPlace},
    {"Top_HUD_InGameView", Top, false, Shell::HideWay::ByHistory},

    // Older ones, which nothing opens any more.
    {"Popup_BoostEndlessView", Topmost},
    {"Popup_GroupBoostView", Topmost},
    {"Popup_DiamondDealerView", Topmost},
    {"Screen_BattlePreparationView", Main},
    {"Screen_PaymentView", Main},
    {"Screen_EndlessView", Main},
    {"Screen_RaidbossSelectionView", Main},

    // With classes of their own that also show them.
    {"Popup_QuickBuyBoostView", Topmost},
    {"Popup_QuickBuyConsumableView", Topmost},
    {"Popup_QuickBuyResourceView", Topmost},
    {"Popup_ReviveView", Topmost},
    {"Popup_MessageView", Topmost},  // see MessageBoxPopupOpenEvent
    {"Static_LoadingManagerView", Highest},
    {"Static_TransitionManagerView", Highest},
});

// Path() and FindByPath both rely on its length, so they stay each other's reverse only while the
// table's names end this way.
constexpr std::string_view kEnding = "View";

/// The open one; none when the shell isn't open, or unknown.
Handle<BaseView> OpenOne(const Shell* shell) {
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (!shell || !manager) return nullptr;
    return manager->GetView(shell->name, shell->layer).as<BaseView>();
}

}  // namespace

std::string Shell::Path() const {
    // "Popup_LogView" becomes "UI/Popup_Log/Popup_Log": the folder and the asset share the short
    // name.
    const std::string shortName(name.substr(0, name.size() - kEnding.size()));
    return "UI/" + shortName + "/" + shortName;
}

std::span<const Shell> Shells::All() {
    return kShells;
}

// The result points into the constant table, so it stays valid for the whole run and must not be
// deleted. The name has to match exactly, ending included.
const Shell* Shells::Find(std::string_view name) {
    const auto shell = std::ranges::find(kShells, name, &Shell::name);
    return shell == kShells.end() ? nullptr : &*shell;
}

const Shell* Shells::FindByPath(std::string_view path) {
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0, so the whole path counts as
    // the short name.
    const std::string_view last = path.substr(path.rfind('/') + 1);
    const auto isIt = [last](const Shell& shell) {
        // The length has to fit as well, because one name can begin with another. "Popup_BoxGacha"
        // has 14 characters and so fits "Popup_BoxGachaView" with 18, but not
        // "Popup_BoxGacha_InfoNextLevelView".
        return shell.name.size() == last.size() + kEnding.size() && shell.name.starts_with(last);
    };
    const auto shell = std::ranges::find_if(kShells, isIt);
    return shell == kShells.end() ? nullptr : &*shell;
}

void Shells::Show(std::string_view name, ShowType showType, Parameters parameters) {
    const Shell* shell = Find(name);
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    if (!shell || !manager) return;
    // A view that is already open is started again in place, whatever the showType, rather than
    // opened a second time.
    if (const Handle<BaseView> open = OpenOne(shell)) {
        // Missing parameters leave the old data in place, and so do empty ones unless the shell
        // takes them. Popup_UserProfileView does: an empty list makes it draw just the picture
        // instead of repeating the last profile.
        const bool hasNew = parameters && (shell->takesEmptyParameters || !parameters->empty());
        if (hasNew) open->SetData(std::move(parameters));
        // Follows SetData because InitUI and StartView read the parameters. Both can thus run
        // several times on one object, so a view's own versions have to clear what an earlier run
        // left, as Popup_QuickBuyResourceView does with its cards.
        open->InitUI();
        open->StartView();
    } else if (showType == ShowType::Push) {
        // Only Push and Change open a view; with another showType a closed one stays closed.
        manager->PushView(shell->Path(), shell->layer, std::move(parameters));
    } else if (showType == ShowType::Change) {
        manager->ChangeView(shell->Path(), shell->layer, std::move(parameters));
    }
}

void Shells::Hide(std::string_view name, const std::function<void()>& callBack) {
    const Shell* shell = Find(name);
    const Handle<BaseView> open = OpenOne(shell);
    // In these cases callBack isn't called either, so a caller can't count on it to go on.
    if (!open || shell->hideWay == Shell::HideWay::None) return;
    open->Hide(callBack, true, shell->hideWay == Shell::HideWay::ByHistory);
}

void Shells::Preload(std::string_view name) {
    const Shell* shell = Find(name);
    const Handle<ViewManager> manager = ViewManager::GetInstance();
    // Needs no layer, as nothing is shown yet; the path is the same that Show uses later.
    if (shell && manager) manager->PreloadView(shell->Path());
}

}  // namespace QProject
