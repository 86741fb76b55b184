/*
 * Shows one offer's picture and remaining time, and opens the offer on a click. Init or
 * InitForGoldenFortune fills the icon, and both end in CountDown, which stores the end, the full
 * length and the clock to go by. Each frame then measures against that same clock, and at the end
 * asks PromotionIconController to fill all slots anew. An empty packsRecord marks the golden
 * fortune, and OnClick chooses its way by it.
 */
#include "meta/offers/packs/PromotionIconUI.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Text.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/passes/PassSystem.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/Parameters.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

bool KnowsServerTime() {
    // Having a server time isn't enough; the network must be available now as well.
    return ServerConfigManager::HaveServerTime() && QSystem::instance()->isNetworkAvailable();
}

}  // namespace

void PromotionIconUI::Init(const Shared<ConfigPromotionPacksRecord>& configPromotionPacksRecord) {
    constexpr int kSecondsPerMinute = 60;
    object().setActive(true);
    packsRecord = configPromotionPacksRecord;
    // The sku must have a row in this table. BestOfEachGroup sees to that by dropping packs
    // without one.
    const std::string icon = Tables().configPromotionPacksOnWM()->GetRecordBySKU(packsRecord->sku)->icon;
    // This icon name works as a marker: the picture then comes from the season pass, and OnClick
    // opens a view of its own.
    isSeasonPassExclusivePack = icon == "SeasonPassSkin";
    imgIcon->setSprite(isSeasonPassExclusivePack ? PassSystem::GetSeasonPassSprite("Pack_Icon")
                                                 : GUIManager::GetSpriteRGBA(icon));
    if (packsRecord->packType() == PromotionPackType::PIGGYBANK) {
        // A negative expiration time is raised to 0 before it becomes a date.
        const Date end(std::max<std::int64_t>(User().piggyBank_ExpirationTime, 0));
        // The bank's length is in seconds and CountDown wants minutes: 7200 becomes 120.
        CountDown(end, int(PromotionSystem::CurrentPiggyBank()->ExpirationTime / kSecondsPerMinute), false);
    } else if (packsRecord->packType() == PromotionPackType::SEASONPASS) {
        // The season pass gives the ticks that are left rather than an end, so the end is reckoned
        // from the device's clock, which frame subtracts again.
        CountDown(clock().now().addTicks(PassSystem::RemainTime_SeasonPass()),
                  PassSystem::SeasonPassData().durationInMinutes, false);
    } else {
        const Shared<PromoPacksData> data = PromotionSystem::Dic_PromoPacksUnlocked().get(packsRecord->sku);
        CountDown(data ? data->date_EndPromo : Date(), packsRecord->limitedTime, false);
    }
}

void PromotionIconUI::InitForGoldenFortune() {
    object().setActive(true);
    // The slot may have held a pack before. Without this, a click would still open that pack.
    packsRecord = nullptr;
    imgIcon->setSprite(GUIManager::GetSpriteRGBA("GoldenFortune"));
    const GoldenFortuneData& fortune = GoldenFortuneManager::CurrentData();
    CountDown(ServerConfigManager::Now().addTicks(fortune.RemainingTimeInTick()), fortune.DurationInMinute,
              true);
}

/// An end that has passed is not counted: a piggy bank stays beyond its own, for a last chance.
void PromotionIconUI::CountDown(const Date& end, int minutesInAll, bool byServer) {
    endTime = end;
    durationInMins = minutesInAll;
    useServertime = byServer;
    // The shown time doubles as the switch for frame. An end already passed leaves it off, so such
    // an icon doesn't ask for a refresh in every frame.
    objTime->setActive(end > (byServer ? ServerConfigManager::Now() : clock().now()));
}

void PromotionIconUI::frame() {
    constexpr int kTextOffline = 5000210;
    if (!objTime->isActiveSelf()) return;
    // Checked before the server's clock is read. The red colour lasts until the time is known
    // again, when the line below sets the usual one.
    if (useServertime && !KnowsServerTime()) {
        txtTime->color = Color{1, 0, 0};
        return txtTime->setText(QUtil::GetString(kTextOffline));
    }
    const Span remaining = endTime - (useServertime ? ServerConfigManager::Now() : clock().now());
    if (remaining.ticks() < 1) {
        // Hidden before the refresh, so that the end is handled once. The refresh may give this
        // very icon a new offer, which is why nothing here follows it.
        objTime->setActive(false);
        return PromotionIconController::RefreshShown();
    }
    txtTime->color = PassSystem::GetTimeRemainingColor(int(remaining.wholeMinutes()), durationInMins);
    txtTime->setText(QUtil::TimeToStringFull(remaining.ticks()));
}

void PromotionIconUI::OnClick() {
    // A pack that is no longer among the unlocked ones goes the same way as the golden fortune,
    // and nothing opens unless a fortune is active.
    if (!packsRecord || !PromotionSystem::Dic_PromoPacksUnlocked().contains(packsRecord->sku))
        return OpenGoldenFortune();
    const Vector3 place = object().position();
    if (isSeasonPassExclusivePack)
        return GUIManager::ShowView("Popup_BuySeasonPassSkinView", Wrenkit::UI::With(place));
    // The popup may open later from the queue, when this icon could already show another offer, so
    // the product and place are copied now.
    const auto open = [sku = packsRecord->sku, place] {
        GUIManager::ShowView(PopupPromotionPacks::kShell, Wrenkit::UI::With(sku, place));
    };
    const Handle<PopupController> popups = PopupController::Instance();
    // One waiting promotion is enough: further clicks don't queue another.
    if (!popups->HavePopup(POPUP_NAME::PROMOTION))
        popups->Push(open, POPUP_NAME::PROMOTION, PopupController::POPUP_TYPE::CONTROLLER,
                     PopupController::DISPLAY_TYPE::WORLDMAP);
}

void PromotionIconUI::OpenGoldenFortune() {
    constexpr int kTextNotice = 5178, kTextNoConnection = 5230;
    if (!GoldenFortuneManager::CurrentData().IsActive()) return;
    // The fortune runs on the server's time, so without it the player gets a notice, and the entry
    // isn't tracked.
    if (!KnowsServerTime())
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                                 QUtil::GetString(kTextNoConnection), QMessageBox::Hide);
    AppsflyerEventTracking::TrackEnterGoldenFortune();
    GUIManager::ShowView("Screen_GoldenFortuneView");
}

DESCRIBE(PromotionIconUI, Component) {
    FIELDS(imgIcon, objTime, txtTime);
    OPERATIONS(OnClick);
}

}  // namespace QProject
