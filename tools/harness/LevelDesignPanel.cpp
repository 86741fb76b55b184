/*
 * Joins the widgets of the test screen to the presets and the state of a level test. Two tables
 * pair fields and toggles with members of a preset: Init hooks their changes on the first Show,
 * and RefreshPreset fills them again whenever a preset is chosen. The drop-down lists go through
 * Offer, which binds them anew each time. Test() picks the test by isOlder, and its currentstate
 * decides which section shows. While a test runs, frame writes its progress, and it notices the
 * end. The exports hand the recorded battles and the texts of some widgets to LevelDesignLog.
 */
#include "tools/harness/LevelDesignPanel.h"

#include <algorithm>
#include <array>
#include <cstdio>

#include "battle/bot/AutoPlayProfile.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "tools/FastPlay.h"
#include "ui/widgets/layout/DraggableButton.h"
#include "ui/widgets/options/DropDown.h"

namespace QProject {

namespace {

using Panel = LevelDesignPanel;
using Preset = AutoPlayPreset;

/// A number of a preset, the field in which it is typed, and its bounds.
struct NumberField {
    // Both are pointers to members, so one table serves whatever panel and preset they are applied
    // to.
    Handle<TextField> Panel::*field;
    int Preset::*value;
    int least, most = INT32_MAX;
};
// What is typed is clamped to these bounds: 150 as a power rate is stored as 100 and 0 as 1, while
// a gun level of 0 stays. Without a fourth value there is no upper bound but that of int.
constexpr std::array kNumbers = {NumberField{&Panel::inputMissionFrom, &Preset::FromMission, 1},
                                 NumberField{&Panel::inputMissionTo, &Preset::ToMission, 1},
                                 NumberField{&Panel::inputLoop, &Preset::Loop, 1},
                                 NumberField{&Panel::inputGunLevel, &Preset::GunLevel, 0},
                                 NumberField{&Panel::inputDroneLevel, &Preset::DroneLevel, 0},
                                 NumberField{&Panel::inputArmorLevel, &Preset::ArmorLevel, 0},
                                 NumberField{&Panel::inputPowerRate, &Preset::PowerRate, 1, 100},
                                 NumberField{&Panel::inputAccuracyRate, &Preset::AccuracyRate, 1, 100},
                                 NumberField{&Panel::inputHeadshotRate, &Preset::HeadShotRate, 1, 100}};

struct FlagField {
    Handle<Toggle> Panel::*toggle;
    bool Preset::*value;
};
// A toggle that the form lacks is null, and the loops over this table skip it.
constexpr std::array kFlags = {FlagField{&Panel::toggleToxic, &Preset::BoostToxic},
                               FlagField{&Panel::togglePenetrating, &Preset::BoostPenetrating},
                               FlagField{&Panel::toggleExplosive, &Preset::BoostExplosive},
                               FlagField{&Panel::toggleNoreload, &Preset::BoostNoreload},
                               FlagField{&Panel::toggleDamage, &Preset::BoostDamage},
                               FlagField{&Panel::toggleFirerate, &Preset::BoostFirerate},
                               FlagField{&Panel::toggleCritical, &Preset::BoostCritical}};

// Stands first in the lists of skins, drones and gloves with the id 0, so a 0 in the preset shows
// as this.
constexpr const char* kNone = "None";

}  // namespace

// --- In and out -------------------------------------------------------------------------------------------

void LevelDesignPanel::Install() {
    world().keepAcrossScenes(*world().copy(load<SceneObject>("Tools/LevelDesign")));
}

void LevelDesignPanel::SetButtonShown(bool isShown) {
    // Being asked to show isn't enough: without permission, or while the panel's own test is
    // marked active by Show, the button stays hidden.
    for (const Handle<LevelDesignPanel>& panel : world().all<LevelDesignPanel>())
        panel->bntShow->setActive(isShown && IsAllowed() && !panel->Test().IsActive);
}

bool LevelDesignPanel::IsAllowed() {
    // Takes both the cheats and the level test being switched on. As long as there is no QSystem,
    // nothing is allowed.
    const Handle<QSystem> system = QSystem::instance();
    return system && system->state.isUseCheat && system->UseTestLevelDesign;
}

TestLevelDesignUGUI& LevelDesignPanel::Test() const {
    // The other methods reach the test through here, so one panel stays with one form of it.
    return isOlder ? TestLevelDesign::Instance() : TestLevelDesignUGUI::Own();
}

void LevelDesignPanel::created() {
    // Kept because AnimateProgress writes over this label. By comparing with it, frame tells
    // whether progress still stands there.
    oldfLbButtonText = lbButton->text();
}

void LevelDesignPanel::started() {
    goContent->setActive(false);
    // Without a console, its cheat screen counts as closed.
    const Handle<FastPlay> console = FastPlay::instance();
    bntShow->setActive(IsAllowed() && !(console && console->isActiveUICheat));
}

void LevelDesignPanel::Show() {
    // A button that is being dragged must not open the panel as well.
    if (!IsAllowed() || (dragShowHide && dragShowHide->IsMoving())) return;
    // Only the newer form puts the console's button away; Hide brings it back under the same
    // condition.
    if (const Handle<FastPlay> console = FastPlay::instance(); console && !isOlder)
        console->dragShowHide->object().setActive(false);
    Test().IsActive = true;
    bntShow->setActive(false);
    goContent->setActive(true);
    // The flag is set before Init runs, so the handlers are added once, however often the panel is
    // shown. A second Init would add them all again.
    if (!std::exchange(isInit, true)) Init();
    lberror->setText("");
    ShowState();
}

void LevelDesignPanel::Hide() {
    if (const Handle<FastPlay> console = FastPlay::instance(); console && !isOlder)
        console->dragShowHide->object().setActive(true);
    // Only the mark is cleared here. The currentstate isn't touched, so the next Show opens the
    // section that fits it by then.
    Test().IsActive = false;
    goContent->setActive(false);
    bntShow->setActive(true);
}

void LevelDesignPanel::ShowState() {
    // Nothing else here switches the three sections, so whatever may change the state of the test
    // has to call this afterwards, as StartAutoPlay, Stop and Finish do.
    const auto state = Test().currentstate;
    goSettup->setActive(state == TestLevelDesignUGUI::SetUp);
    goProgress->setActive(state == TestLevelDesignUGUI::Running);
    goResult->setActive(state == TestLevelDesignUGUI::Result);
    lbMissionProgress->setText("Test level design in progress");
    lbLoopMission->setText(format("Loop: {0}", Test().GetCurrentPreset().Loop));
    lbResult->setText(Test().ResultText());
}

// --- The test ---------------------------------------------------------------------------------------------

void LevelDesignPanel::StartAutoPlay() {
    // Comes before the start, since it clears IsActive; whatever the test sets when it starts then
    // stands. ShowState below prepares the sections while the panel is closed.
    Hide();
    Test().StartAutoPlay();
    lberror->setText("everything ok");
    // The dots begin at none and count up again, wherever an earlier run left them.
    numofdot = 0;
    plus = 1;
    ShowState();
}

void LevelDesignPanel::Stop() {
    Test().Stop();
    ShowState();
}

void LevelDesignPanel::Finish() {
    Test().Finish();
    ShowState();
}

void LevelDesignPanel::frame() {
    const TestLevelDesignUGUI& test = Test();
    // Both steps below wait for this time, which AnimateProgress sets half a second of scaled time
    // ahead. The end of a test can therefore be noticed that much later.
    if (TimeScaleManager::ScaledTime() < nextupdatetime) return;
    if (test.currentstate == TestLevelDesignUGUI::Running) AnimateProgress();
    // The label differs from its first text only after progress was written to it. Putting the
    // text back makes this false, so the result is shown once for each run and not in every frame.
    if (test.currentstate == TestLevelDesignUGUI::Result && lbButton->text() != oldfLbButtonText) {
        lbButton->setText(oldfLbButtonText);
        ShowState();
    }
}

/// Up to five dots come and go.
void LevelDesignPanel::AnimateProgress() {
    constexpr float kStep = 0.5f;
    constexpr int kMostDots = 4;
    const TestLevelDesignUGUI& test = Test();
    nextupdatetime = TimeScaleManager::ScaledTime() + kStep;
    // Made before the count moves on, so the text shows 0, 1, 2, 3, 4, 5, 4 dots and so on down to
    // 0 and up again. The direction turns as the count reaches 5 or 0, so it is never negative
    // when it becomes a length.
    const std::string dots(std::size_t(numofdot), '.');
    numofdot += plus;
    if (numofdot < 1 || numofdot > kMostDots) plus = -plus;
    lbProgressOutput->setText(
        format("mission {0} loop {1} in progress{2}\n", test.curdata.mission, test.curloop, dots) +
        test.progress);
    lbButton->setText(format("Mission {0}", test.curdata.mission));
}

// --- Presets ----------------------------------------------------------------------------------------------

void LevelDesignPanel::Init() {
    // Has to come first: the end of this method picks a toggle by curPresetIndex and shows the
    // values of that preset.
    Test().LoadPresets();
    for (const NumberField& number : kNumbers) {
        const Handle<TextField>& field = this->*number.field;
        if (!field) continue;
        // The preset is looked up at each change rather than held, so typing goes to the one that
        // is chosen then. Text that is no number leaves the old value. A clamped one is stored,
        // but the field keeps what was typed until the next RefreshPreset.
        field->changed.add([this, number](const std::string& text) {
            int value = 0;
            if (tryParse(text, value))
                Test().GetCurrentPreset().*number.value = std::clamp(value, number.least, number.most);
        });
    }
    for (const FlagField& flag : kFlags) {
        if (const Handle<Toggle>& toggle = this->*flag.toggle)
            toggle->changed.add([this, flag](bool isOn) { Test().GetCurrentPreset().*flag.value = isOn; });
    }
    for (int i = 0; i < presets.size(); ++i) {
        // Toggles that go off are ignored, so only the one that goes on chooses its preset. The
        // index is captured by value, as i is gone by then.
        presets[i]->changed.add([this, i](bool isOn) {
            if (isOn) ChoosePreset(i);
        });
    }
    // Silently, or the handler added above would refresh everything once before the next line
    // does.
    presets[Test().curPresetIndex]->setOnSilently(true);
    RefreshPreset();
}

void LevelDesignPanel::ChoosePreset(int index) {
    // Set first, since RefreshPreset asks the test for its current preset.
    Test().curPresetIndex = index;
    RefreshPreset();
}

void LevelDesignPanel::RefreshPreset() {
    const AutoPlayPreset& preset = Test().GetCurrentPreset();
    // The silent setters keep the handlers of Init from running, which would write these same
    // values back into the preset, clamped.
    for (const NumberField& number : kNumbers) {
        if (const Handle<TextField>& field = this->*number.field)
            field->setTextSilently(std::to_string(preset.*number.value));
    }
    for (const FlagField& flag : kFlags) {
        if (const Handle<Toggle>& toggle = this->*flag.toggle) toggle->setOnSilently(preset.*flag.value);
    }
    Choices profiles;
    if (const auto all = load<AutoPlayProfiles>("Config/AutoPlayProfiles")) {
        // The id of a profile is its place: the size is read before the entry is added, so the
        // first gets 0 and the second 1. Reordering the profiles changes what a stored AIIndex
        // means.
        for (const AutoPlayProfile& profile : all->profiles) profiles.Add(profile.name, profiles.ids.size());
    }
    Offer(popuplistAI, profiles, &Preset::AIIndex);
    // Skin numbers belong to a gun, so another gun sets the skin back to 0 and builds its list
    // again. Offer stores the new gun before it calls this, and Skins relies on that.
    Offer(popuplistGun, Guns(), &Preset::Gun, [this] {
        Test().GetCurrentPreset().GunSkin = 0;
        ResetListSkin();
    });
    // The callback above runs only when somebody picks another gun, so a newly chosen preset needs
    // its list of skins filled here.
    ResetListSkin();
    Offer(popuplistDrone, Drones(), &Preset::Drone);
    Offer(popuplistGlove, Gloves(), &Preset::Glove);
}

void LevelDesignPanel::ResetListSkin() {
    Offer(popuplistGunSkin, Skins(), &Preset::GunSkin);
}

// --- Lists ------------------------------------------------------------------------------------------------

void LevelDesignPanel::Choices::Add(std::string text, int id) {
    // Texts and ids are added in pairs, so that a place in one list is the same place in the
    // other. Offer needs this to turn a picked place into an id.
    texts.add(std::move(text));
    ids.add(id);
}

/// Shows what the preset holds, and takes over what is picked.
void LevelDesignPanel::Offer(const Handle<DropDown>& list, const Choices& choices, Member member,
                             const std::function<void()>& changed) {
    if (!list) return;
    list->SetOptions(choices.texts);
    // The preset holds an id and the list wants a place: with the ids 0, 7 and 9, a stored 9
    // chooses place 2.
    list->Choose(choices.ids.indexOf(Test().GetCurrentPreset().*member));
    // The same list is offered again with each refresh. Old handlers would otherwise stay and
    // store ids from choices that are no longer shown.
    list->picked.removeAll();
    // The ids are copied into the handler, because the choices are often a temporary that is gone
    // when something is picked.
    list->picked.add([this, ids = choices.ids, member, changed](int place) {
        int& value = Test().GetCurrentPreset().*member;
        // The exchange stores the new id and returns the old one, so the callback runs only if
        // they differ. Picking the same gun again thus keeps its skin.
        if (std::exchange(value, ids[place]) != ids[place] && changed) changed();
    });
}

LevelDesignPanel::Choices LevelDesignPanel::Guns() const {
    Choices choices;
    for (const auto& gun : Tables().configItem()->GetAllGunAvailable(false))
        choices.Add(QUtil::GetString(gun->idName), gun->idItem);
    return choices;
}

/// The newer form offers those that are for sale.
LevelDesignPanel::Choices LevelDesignPanel::Skins() const {
    Choices choices;
    choices.Add(kNone, 0);
    const int gun = Test().GetCurrentPreset().Gun;
    const auto row = Tables().configItem()->GetConfigByID(gun);
    // An unknown gun leaves "None" as the only choice.
    if (!row) return choices;
    const auto table = Tables().configItemSkin();
    for (const auto& skin : isOlder ? table->GetSkinRecords(row->picName).values()
                                    : table->GetSkinRecordsForSaleByPicName(row->picName)) {
        // The id 0 already belongs to "None"; a second entry with it could not be told apart in
        // the preset.
        if (skin->index == 0) continue;
        choices.Add(
            format("{0} - {1}", skin->index, QUtil::GetString(GunSkinManager::GetNameID(gun, skin->index))),
            skin->index);
    }
    return choices;
}

LevelDesignPanel::Choices LevelDesignPanel::Drones() const {
    Choices choices;
    choices.Add(kNone, 0);
    for (const auto& drone : Tables().configDrone()->GetAllConfig())
        choices.Add(QUtil::GetString(drone->idName), drone->idItem);
    return choices;
}

LevelDesignPanel::Choices LevelDesignPanel::Gloves() const {
    Choices choices;
    choices.Add(kNone, 0);
    for (const auto& glove : Tables().configHandSkin()->records) {
        // As with the skins, 0 is kept for "None".
        if (glove->handID != 0) choices.Add(QUtil::GetString(glove->nameID), glove->handID);
    }
    return choices;
}

// --- Files ------------------------------------------------------------------------------------------------

void LevelDesignPanel::ExportTableData() {
    // The callback is also asked for the head with an empty record, so the set of columns depends
    // on the panel and not on the battle.
    const std::string file =
        LevelDesignLog::WriteTable(Test().logdatas, [this](const TestLevelDesignLogData& battle) {
            return isOlder ? OlderColumnsOf(battle) : ColumnsOf(battle);
        });
    lberror->setText("Written: " + file);
}

void LevelDesignPanel::ExportRawData() {
    // Gun, level and profile are read from the widgets at the time of the export, while the
    // battles come from the records of the test.
    lberror->setText("Written: " + LevelDesignLog::WriteDetails(Test().logdatas, popuplistGun->Text(),
                                                                inputGunLevel->text(), popuplistAI->Text()));
}

LevelDesignLog::Columns LevelDesignPanel::ColumnsOf(const TestLevelDesignLogData& battle) const {
    char power[32];  // as spreadsheets write it
    // Fifteen significant digits without trailing zeros, so 1250.5 stays "1250.5". With sign,
    // point and exponent a double takes at most 22 characters, which fits.
    std::snprintf(power, sizeof(power), "%.15g", battle.playerpower);
    // The plain rates are those asked for, read from the fields; the ones with "_real" were
    // measured in the battle. The widgets are used without a null check, so the template of the
    // newer form must set each one named here.
    return {{"mission", toText(battle.mission)},
            {"loop", toText(battle.loop)},
            {"weapon", popuplistGun->Text()},
            {"level", inputGunLevel->text()},
            {"skin", popuplistGunSkin->Text()},
            {"hpremain", toText(battle.HPRemain)},
            {"power_rate", inputPowerRate->text()},
            {"accuracy", inputAccuracyRate->text()},
            {"headshot", inputHeadshotRate->text()},
            {"power_real", power},
            {"accuracy_real", toText(battle.accuracy_rate)},
            {"headshotrate_real", toText(battle.headshot_rate)},
            {"boost_toxic", toText(toggleToxic->isOn())},
            {"boost_penetrating", toText(togglePenetrating->isOn())},
            {"boost_explosive", toText(toggleExplosive->isOn())},
            {"win", toText(battle.status == TestLevelDesignLogData::Win)},
            {"cash earn", toText(battle.cashearn)},
            {"total zombie", toText(battle.totalzombie)},
            {"rovivu kill", toText(battle.killzombie)},
            {"rovivu when dead", toText(LevelDesignLog::Sum(battle.logzombiewhendead))},
            {"rovivu near when dead", toText(LevelDesignLog::Sum(battle.logzombienearwhendead))}};
}

LevelDesignLog::Columns LevelDesignPanel::OlderColumnsOf(const TestLevelDesignLogData& battle) const {
    // Glove, drone and profile stand here instead of the rates and boosts of the newer form, so
    // the template of the older form must set those lists.
    return {{"mission", toText(battle.mission)},
            {"loop", toText(battle.loop)},
            {"weapon", popuplistGun->Text()},
            {"level", inputGunLevel->text()},
            {"skin", popuplistGunSkin->Text()},
            {"glove", popuplistGlove->Text()},
            {"drone", popuplistDrone->Text()},
            {"profile", popuplistAI->Text()},
            {"win", toText(battle.status == TestLevelDesignLogData::Win)},
            {"cash earn", toText(battle.cashearn)},
            {"cash for bullet", toText(battle.cashlost)},
            {"total zombie", toText(battle.totalzombie)},
            {"rovivu kill", toText(battle.killzombie)},
            {"rovivu when dead", toText(LevelDesignLog::Sum(battle.logzombiewhendead))},
            {"rovivu near when dead", toText(LevelDesignLog::Sum(battle.logzombienearwhendead))}};
}

DESCRIBE(LevelDesignPanel, Component) {
    FIELDS(isOlder, goContent, bntShow, lbButton, dragShowHide, goSettup, goProgress, goResult, lberror,
           lbMissionProgress, lbLoopMission, lbProgressOutput, lbResult, presets);
    FIELDS(inputMissionFrom, inputMissionTo, inputLoop, inputGunLevel, inputDroneLevel, inputArmorLevel,
           inputPowerRate, inputAccuracyRate, inputHeadshotRate);
    FIELDS(toggleToxic, togglePenetrating, toggleExplosive, toggleNoreload, toggleDamage, toggleFirerate,
           toggleCritical);
    FIELDS(popuplistAI, popuplistGun, popuplistGunSkin, popuplistDrone, popuplistGlove);
    // ChoosePreset isn't listed, as Init connects it to the toggles in code.
    OPERATIONS(Show, Hide, StartAutoPlay, Stop, Finish, ExportTableData, ExportRawData);
}

}  // namespace QProject
