/*
 * Shows the quest pass banner in one of several looks, chosen by the season. Show hides all looks
 * and asks PassSystem for the event; ShowSeason then switches one on and has Init fill in the
 * season number and the skins. The countdown is kept up separately, frame by frame. The button
 * leads through GoTo to the quest screen and opens the pass there.
 */
#include "meta/passes/banners/PopupQuestPassBanner.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- The banner -------------------------------------------------------------------------------------------

Handle<PopupQuestPassBanner> PopupQuestPassBanner::Instance() {
    return sessionState<Handle<PopupQuestPassBanner>>();
}

void PopupQuestPassBanner::created() {
    PassBanner::created();
    sessionState<Handle<PopupQuestPassBanner>>() = this;
}

void PopupQuestPassBanner::Show() {
    PassBanner::Show();
    // A look from an earlier showing may still be on, and ShowSeason only switches one on without
    // switching others off.
    for (const Handle<QuestPassBannerFormat>& format : formats) format->object().setActive(false);
    PassSystem::HasPassEvent(
        EventID::BATTLEPASS_DAILY, [this] { ShowSeason(); }, [this] { OnButtonCloseClick(); });
}

void PopupQuestPassBanner::ShowSeason() {
    if (PassSystem::RemainTime_DailyPass() <= 0) return;
    // In the special space the quest pass is not advertised, so the banner closes itself.
    if (EventShortTimeController::IsInSpecialSpace()) return OnButtonCloseClick();
    const int season = PassSystem::DailyPassData().seasonId;
    // Seasons beyond the last look keep using it: with 4 looks, season 6 takes index 3, and season
    // 0 takes index 0. The list must hold at least one look, or the bounds of clamp are reversed.
    const Handle<QuestPassBannerFormat> format = formats[std::clamp(season, 1, formats.size()) - 1];
    // Switched on before Init, because enabled blanks the season text that Init writes.
    format->object().setActive(true);
    format->Init(season);
}

// --- One look of it ---------------------------------------------------------------------------------------

void QuestPassBannerFormat::enabled() {
    txtRemainTime->setText("-- : -- : --");
    txtSeason->setText("");
}

void QuestPassBannerFormat::frame() {
    // Until the server's time is known there is nothing to count down from, so the dashes stay.
    txtRemainTime->setText(ServerConfigManager::HaveServerTime()
                               ? QUtil::TimeToStringFull(PassSystem::RemainTime_DailyPass())
                               : "-- : -- : --");
}

void QuestPassBannerFormat::Init(int season) {
    constexpr int kTextSeason = 102678;
    txtSeason->setText(format(QUtil::GetString(kTextSeason), season));
    const List<std::string> skins = GetListSkin();
    // The number of images laid out in this look must equal the number of skins found. A mismatch
    // closes the banner, so the loop below cannot run past either list.
    if (skins.size() != imgSkin.size()) {
        PopupQuestPassBanner::Instance()->OnButtonCloseClick();
        return log::error("Wrong config");
    }
    for (int i = 0; i < skins.size(); ++i) GUIManager::LoadSpriteGunOrSkin(imgSkin[i], skins[i]);
}

List<std::string> QuestPassBannerFormat::GetListSkin() {
    constexpr int kPremium = 2;
    List<std::string> skins;
    for (const Shared<ConfigRaidPassRecord>& tier : Tables().configQuestPass()->records) {
        if (tier->Reward2 != "Skin") continue;
        // Three cases: a name that begins with the gold marker is left out, an empty one falls
        // back to the item of the tier table, and any other is used as it is. Each one left out
        // also lowers the count that Init compares with the images.
        const std::string skin = PassSystem::DailyPassData().GetCurrentSeasonGunSkin(tier->ID, kPremium);
        if (!skin.starts_with(UserDailyPassData::LOOP_SEASON_CONVERT_GOLD_PIC_NAME))
            skins.add(skin.empty() ? tier->ItemId2 : skin);
    }
    return skins;
}

void QuestPassBannerFormat::OnButtonGoToPassClick() {
    PopupQuestPassBanner::Instance()->GoTo(GuiManager::ShowQuest, [] {
        // The panel is looked up only when the press runs, since it may not exist before
        // ShowQuest. If it is still missing then, the player is left on the quest screen.
        if (const auto quests = DailyQuestPanel::Instance()) quests->OnClick_OpenQuestPass();
    });
}

DESCRIBE(QuestPassBannerFormat, Component) {
    FIELDS(txtSeason, imgSkin, txtRemainTime);
    OPERATIONS(OnButtonGoToPassClick);
}
DESCRIBE(PopupQuestPassBanner, PassBanner) {
    FIELDS(formats);
}

}  // namespace QProject
