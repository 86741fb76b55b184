/*
 * Chooses the language of the game's texts and keeps the player's own choice. SetLanguage passes a
 * Language to the text controller, while ChangeLang works on a CountryUseLanguages number in the
 * user data; neither of them calls the other. RefreshAllLabelInGuiManager makes labels that
 * already exist take up a change.
 */
#include "core/Query.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/object/World.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/SettingViewActionEvent.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

namespace {

// Plain Chinese counts as simplified, and Portuguese becomes the Brazilian kind. A device language
// without a case here gets English.
Language FromDevice() {
    switch (device().language()) {
        case SystemLanguage::Chinese:
        case SystemLanguage::ChineseSimplified:
            return Language::SimplifiedChinese;
        case SystemLanguage::ChineseTraditional:
            return Language::TraditionalChinese;
        case SystemLanguage::French:
            return Language::French;
        case SystemLanguage::German:
            return Language::German;
        case SystemLanguage::Indonesian:
            return Language::Indonesian;
        case SystemLanguage::Italian:
            return Language::Italian;
        case SystemLanguage::Japanese:
            return Language::Japanese;
        case SystemLanguage::Korean:
            return Language::Korean;
        case SystemLanguage::Portuguese:
            return Language::BrazilianPortuguese;
        case SystemLanguage::Russian:
            return Language::Russian;
        case SystemLanguage::Spanish:
            return Language::Spanish;
        case SystemLanguage::Thai:
            return Language::Thai;
        case SystemLanguage::Turkish:
            return Language::Turkish;
        case SystemLanguage::Vietnamese:
            return Language::Vietnamese;
        default:
            return Language::English;
    }
}

}  // namespace

// A given language wins, then the one saved under "langUse2", then that of the device. The result
// is not saved here, so a forced language lasts until the next call.
void QSystem::SetLanguage(Language forceLang) {
    const Handle<ResourceStringController> texts = ResourceStringController::Instance();
    if (!texts) return;
    Language chosen = forceLang;
    if (chosen == Language::None) {
        chosen = PlayerPrefs::HasKey("langUse2") ? Language(PlayerPrefs::GetInt("langUse2")) : FromDevice();
    }
    texts->SetLanguage(chosen);
    texts->LoadBundleData();
}

// Number and code are written together because they are read apart: langUseByCountry goes by the
// number, LocalizeStaticText by the code. A code that isn't empty also keeps ResetLang from
// replacing the choice.
void QSystem::ChangeLang(int lang) {
    userData.langUse = lang;
    userData.countryCode = toText(CountryUseLanguages(lang));
}

void QSystem::OnSettingChange(const SettingViewActionEvent& event) {
    if (event.ActionType != SettingAction::Accept) return;
    SaveGameLocal();
    // The background sound is switched on just when the query of the event holds currentMap with
    // the value 1.
    if (Query::GetString("currentMap", event.QueryStr) == "1") SoundManager::SetEnableSoundBG();
}

CountryUseLanguages QSystem::langUseByCountry() const {
    return CountryUseLanguages(userData.langUse);
}

void QSystem::RefreshAllLabelInGuiManager() {
    const Handle<GuiManager> gui = world().first<GuiManager>();
    if (!gui) return;
    // Inactive labels are included, or a closed dialog would open with its old texts. Calling
    // enabled() repeats what a label does when it is switched on.
    for (const Handle<QLabel>& label : gui->object().componentsBelow<QLabel>(Include::Inactive))
        label->enabled();
}

}  // namespace QProject
