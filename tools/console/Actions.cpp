/*
 * Carries out single deeds of the developers' console on the player's data, the bot, the stored
 * preferences and the web. Some hand back a reply as text, others write into the console's status
 * label themselves or give no reply. They hardly depend on one another, but share the player's
 * data and PlayerPrefs, and each has to save or refresh what it changes.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/GrantedReceipts.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/object/ClassInfo.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/web/Web.h"
#include "net/HttpClient.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

std::string FastPlay::ResetGunId(int gunId, int level) {
    // Points into the inventory, so the level is written in place. A gun that isn't owned is
    // reported and never added.
    int* owned = User().Inventory().find(gunId);
    if (!owned) return format("GunId {0} not found in inventory", gunId);
    *owned = User().GunLevel() = level;
    QSystem::instance()->SaveGameLocal();
    return format("Reset GunId {0} level {1}", gunId, level);
}

std::string FastPlay::GetPaymentLog() {
    // Prices of 199, 199 and 499 give "1.99$ X 2" and "4.99$ X 1".
    OrderedMap<int, int> counts;  // by the price in cents
    for (const int price : User().boughtMoneyCount) counts.set(price, counts.get(price) + 1);
    std::string text;
    for (const auto& [price, count] : counts) text += format("{0}$ X {1}\n", float(price) / 100, count);
    return text;
}

std::string FastPlay::ChangeLanguage(std::string_view code) {
    QSystem& system = *QSystem::instance();
    // Starts from the language after the present one. Without a code that is the choice, and past
    // TUR it wraps round to US; with a code, the value read replaces it.
    std::int64_t language = int(system.langUseByCountry()) + 1;
    if (code.empty()) {
        if (language > int(CountryUseLanguages::TUR)) language = int(CountryUseLanguages::US);
    } else if (!enumOf<CountryUseLanguages>().read(code, language, false)) {
        return format("Not found lang {0}!", code);
    }
    system.ChangeLang(int(language));
    // Follows the change, so that labels already on screen take up the new language.
    system.RefreshAllLabelInGuiManager();
    return format("Change lang {0} success!", QUtil::GetNameCountryByCode(User().countryCode));
}

std::string FastPlay::AutoPlayClick(bool isOn) {
    const std::shared_ptr<PlayerAutoPlay>& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoProcessMission = bot->isAutoPlayBattle = isOn;
    // Switching off ends here and leaves the console as it is; only switching on calls ShowHide().
    if (!isOn) return "Auto-play is : OFF";
    PlayerAutoPlay::CheckNewAction();
    if (const Handle<FastPlay> console = instance()) console->ShowHide();
    return "Auto-play is : ON";
}

void FastPlay::SwitchAutoPlay() {
    // Only `isAutoPlayBattle` is looked at; both flags then take its opposite.
    commandRespStatus->setText(AutoPlayClick(!PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle) + "\n");
}

std::string FastPlay::GetLocalTestId() {
    // Made at the first call and kept, so later calls return the same id.
    if (PlayerPrefs::GetString(LocalTestIdKey).empty()) {
        // Only each "x" becomes a random hex digit. The fixed 4 and 8 give the text the form of a
        // random UUID, version 4.
        std::string id = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
        for (char& digit : id) digit = digit == 'x' ? "0123456789abcdef"[sharedRandom().below(16)] : digit;
        PlayerPrefs::SetString(LocalTestIdKey, id);
    }
    return PlayerPrefs::GetString(LocalTestIdKey);
}

/// There is no dialog for files here: it goes into the save folder, and the reply says where.
void FastPlay::ExportData() {
    // Needs both the cheat state and the open cheat screen; otherwise it returns without a reply.
    if (!QSystem::instance()->state.isUseCheat || !isActiveUICheat) return;
    const std::string path = device().saveFolder() + "/HB4";
    PlayerPrefs::ExportPlayerPrefs(path);
    commandRespStatus->setText(commandRespStatus->text() + "Exported to " + path + "\n");
}

void FastPlay::SaveMissionToggle() {
    SaveMissionCheat = toggleSaveMission->isOn();
    PlayerPrefs::SetInt("cheat_usesaveMission", *SaveMissionCheat ? 1 : 0);
}

void FastPlay::UpdateSignalGunOverHeatCheat() {
    bool& isForced = QSystem::instance()->state.isCheatForceOverHeat;
    isForced = !isForced;
}

void FastPlay::ClearAllData() {
    PlayerPrefs::DeleteAll();
    GrantedReceipts::ForgetJournal();
    // Comes last, so that the emptied preferences are what gets saved.
    PlayerPrefs::Save();
}

void FastPlay::ShowRatingGame() {
    // The command is sent only when the box is confirmed, not when it is shown.
    QMessageBox::Show(QMessageType::OKBtnOnly, "notice", "Set data sameple for segment user ltv", [] {
        HttpClient::instance()->SendCmdCreateConversionData();
        QMessageBox::Hide();
    });
}

// The address and the callback are taken by value, because the routine outlives the caller's
// arguments while it waits frame by frame. The callback may be empty. It is not told whether the
// call succeeded and gets just the text.
Routine FastPlay::DowndloadStr(std::string url, std::function<void(const std::string&)> callback) {
    WebRequest request;
    request.address = std::move(url);
    const WebCall call = web().send(std::move(request));
    while (!call.isDone()) co_await nextFrame();
    if (callback) callback(call.text());
}

}  // namespace QProject
