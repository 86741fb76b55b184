/*
 * Runs the introduction before a battle: it sorts the entries, makes one previewer for each, and
 * lets the player page through them, turn the models and read the notes. Show either opens the
 * first entry or, when there is nothing to introduce, reports readiness and closes at once. The
 * lists listIFZB, listView and pages run in parallel, so one index serves all three. Models stand
 * in the room of the ModelPicture, while notes are made below btnRot the first time an entry is
 * shown, after a short wait in a routine. Hide undoes all of it and clears the flag that Show set.
 */
#include "ui/widgets/preview/UiRovivu3D.h"

#include <algorithm>

#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/gauges/PreviewNote.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "config/zombies/ConfigRovivuPreview.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/CloudSync.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserRecords.h"
#include "engine/animation/AnimationClip.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"
#include "tutorial/QTutorialManager.h"
#include "ui/widgets/preview/ModelPicture.h"

namespace QProject {

namespace {

struct RovivuIntro {
    bool isOpen = false;
};

// Groups of tweens on the screen.
constexpr int kBackTweens = 1, kNextTweens = 2;

constexpr const char* kNotesRoutine = "notes";

Shared<ConfigRovivuPreview> Previews() {
    return ConfigManager::instance().configRovivuPreview();
}

void ReadyToPlay() {
    if (const Handle<LoadingManager> loading = LoadingManager::instance()) loading->IsReadyPlay2();
}

}  // namespace

bool& UiRovivu3D::isOpenIntroNewRovivu() {
    // Kept with the session rather than in the widget, so it can be asked without having a
    // UiRovivu3D at hand.
    return sessionState<RovivuIntro>().isOpen;
}

// --- Opening and closing -----------------------------------------------------------------------------------

void UiRovivu3D::Show(const List<PreviewZBInfo>& entries) {
    isOpenIntroNewRovivu() = true;
    object().setActiveOfAll(true);
    for (const Handle<SceneObject>& background : speciesBg) background->setActive(false);
    const List<PreviewZBInfo> sorted = SortShowList(entries);
    if (!isShow || sorted.empty() || !HasBattleForList()) {
        // The battle waits for this report. Normally OnBtnOKClick gives it, but no tap will come
        // here.
        ReadyToPlay();
        Hide();
        return;
    }
    // Set before CreatePreviewModel, which makes one previewer for each of its entries.
    listIFZB = sorted;
    CreatePreviewModel();
    ShowModel(indexShow);
    PlayerAutoPlay::CheckNewAction();
}

/// Some modes begin without an introduction.
bool UiRovivu3D::HasBattleForList() const {
    const Handle<QSystem> system = QSystem::instance();
    // Without a battle configuration for the chosen mission there is nothing to introduce.
    if (!system->GetConfigByID(system->GetCurMissionSelect().battleInfoID)) return false;
    switch (system->missiontype()) {
        case MissionType::Sniper:
        case MissionType::CrossbowEventTrialTarget:
        case MissionType::CrossbowEventTrialRovivu:
        case MissionType::CrossbowEventTrialBullseye:
        case MissionType::TrialSpecialGun:
            return false;
        default:
            return true;
    }
}

void UiRovivu3D::Hide() {
    destroy(goShowZB);
    // The list holds plain pointers to components below goShowZB, so it must not outlive that
    // object.
    listView.clear();
    // The notes hang below btnRot and not below goShowZB, so destroying the previewers doesn't
    // remove them.
    ForgetPages();
    indexShow = 0;
    object().setActiveOfAll(false);
    isOpenIntroNewRovivu() = false;
}

void UiRovivu3D::OnBtnOKClick() {
    // Taps in the first half second of an entry are ignored, so that quick paging doesn't close
    // the screen by accident.
    if (timeWait > 0) return;
    ReadyToPlay();
    if (QTutorialManager::isTutorialPlay()) QSystem::instance()->cloud.AskSyncDataAtTutorial();
    Hide();
}

void UiRovivu3D::started() {
    if (manualScale) AutoScale34();
}

void UiRovivu3D::frame() {
    timeWait -= TimeScaleManager::ScaleDeltaTime();
    constexpr const char* kPrompt = "TOUCH TO CONTINUE";
    // The text is compared first, so the label is set once and not in every frame. ShowModel
    // empties it again for the next entry.
    if (timeWait <= 0 && lbTouchToReady->text() != kPrompt) lbTouchToReady->setText(kPrompt);
}

void UiRovivu3D::AutoScale34() {
    const auto moveToHeight = [](SceneObject& widget, float y) {
        const Vector3 place = widget.localPosition();
        widget.setLocalPosition({place.x, y, place.z});
    };
    object().setLocalScale({0.8f, 0.8f, 1});
    moveToHeight(nameZB->object(), 333.4f);
    moveToHeight(*titleBG, 369.85f);
    moveToHeight(info->object(), 248);
    moveToHeight(lbTouchToReady->object(), -335);
    BG->setLocalScale({1, 1.3f, 1});
}

// --- Entries -----------------------------------------------------------------------------------------------

/// By the numbers of their rows, so beacons come first. Zombies that the table doesn't know are left out.
List<PreviewZBInfo> UiRovivu3D::SortShowList(const List<PreviewZBInfo>& entries) {
    struct Entry {
        int row;
        PreviewZBInfo info;
    };
    List<Entry> known;
    for (const PreviewZBInfo& entry : entries) {
        Shared<RovivuPreviewRecord> row = Previews()->GetRecordRovivuType(entry.rovivuType);
        // A beacon whose type has no row of its own falls back to the common beacon row; a zombie
        // without a row is dropped.
        if (!row && entry.isBeacon()) row = Previews()->GetBeaconId();
        if (row) known.add({row->id, entry});
    }
    // Stable, so entries with the same row keep the order they came in: rows 12, 3, 12 become 3,
    // 12, 12, with the two 12s not swapped.
    std::ranges::stable_sort(known, {}, &Entry::row);
    List<PreviewZBInfo> sorted;
    for (const Entry& entry : known) sorted.add(entry.info);
    return sorted;
}

void UiRovivu3D::CreatePreviewModel() {
    // Stand also builds the room if there is none yet, so this comes before anything is put into
    // it.
    const Handle<SceneObject> stand = picture->Stand();
    destroy(goShowZB);
    goShowZB = create("Previewers", stand);
    goShowZB->setLocalPosition({});
    listView.clear();
    ForgetPages();
    for (const PreviewZBInfo& entry : listIFZB) {
        const Handle<SceneObject> made =
            world().copy(load<SceneObject>(entry.isBeacon() ? pathBeaconPreviewer : pathZbPreviewer));
        // The room's camera draws only the stand's layer, and the previewers later pass their own
        // layer on to the models they load. It therefore has to be set before ShowModel.
        made->setLayerOfAll(stand->layer());
        IPreviewer* previewer = made->component<IPreviewer>().get();
        // Setup hangs the previewer below goShowZB and hides it, so at first no entry is visible.
        previewer->Setup(entry, goShowZB, stand);
        listView.add(previewer);
        // One empty page for each previewer keeps the indices of both lists equal.
        pages.add({});
    }
}

void UiRovivu3D::ShowModel(int index) {
    constexpr float kSecondsToRead = 0.5f;
    // The previewer may load its model only now, so Frame has to come after it to have something
    // to measure.
    listView[index]->ShowModel(arrClipAni, arrClipAniAttack, nameZB);
    picture->Frame();
    timeWait = kSecondsToRead;
    lbTouchToReady->setText("");
    // A button that leads nowhere is shrunk to nothing: the first entry has no way back, the last
    // none forward, and a single entry has neither.
    goBack->setLocalScale(Vector3::one() * (index == 0 ? 0.0f : 1.0f));
    goNext->setLocalScale(Vector3::one() * (index == listView.size() - 1 ? 0.0f : 1.0f));
    stopRoutine(kNotesRoutine);  // of the entry before, which may not have shown them yet
    start(DelayShowNote(index), kNotesRoutine);
}

void UiRovivu3D::NextZB() {
    ShowPage(indexShow + 1, indexShow, kNextTweens);
}

void UiRovivu3D::BackZB() {
    ShowPage(indexShow - 1, indexShow, kBackTweens);
}

void UiRovivu3D::ShowPage(int index, int left, int tweenGroup) {
    // Past either end the entry stays: with three entries, NextZB at index 2 asks for 3, and only
    // the tweens play.
    if (index >= 0 && index < listView.size()) {
        indexShow = index;
        // Hidden before the next one is shown, because Frame measures whatever is visible on the
        // stand, and two models at once would spoil the distance.
        listView[left]->HideModel();
        ShowModel(index);
    }
    playTweens(object(), tweenGroup, Include::Inactive);
}

void UiRovivu3D::OnDrag(Vector2 deltal) {
    constexpr float kDegreesPerPixel = 0.5f;
    // Also covers an empty list, when nothing has been shown yet or the screen is closed.
    if (indexShow >= listView.size()) return;
    listView[indexShow]->Rotate(deltal * kDegreesPerPixel);
    // The notes point at parts of the model, so they are told after it has turned.
    for (const Handle<PreviewNote>& note : pages[indexShow].notes) note->OnDrag();
}

// --- Notes -------------------------------------------------------------------------------------------------

struct UiRovivu3D::NoteText {
    RovivuPreviewRecord::Note note;
    // Name of the part of the model that the note points at; empty if the row gives none.
    std::string part;
};

Routine UiRovivu3D::DelayShowNote(int index) {
    // The other entries' notes go at once, before the wait, so they don't hang beside the new
    // model.
    for (int other = 0; other < pages.size(); ++other) {
        if (other != index) ShowNotes(other, false);
    }
    co_await seconds(0.1f);
    // Notes are made once for each entry. Coming back to it only switches them on again.
    if (!pages[index].isMade) CreateNote(index);
    SetInfos(pages[index].rows.main);
    ShowNotes(index, true);
}

void UiRovivu3D::ShowNotes(int index, bool active) {
    for (const Handle<PreviewNote>& note : pages[index].notes) note->object().setActive(active);
}

UiRovivu3D::PreviewRows UiRovivu3D::GetPreviewRecord(int index) const {
    PreviewRows rows;
    if (index < 0 || index >= listIFZB.size()) return rows;
    const PreviewZBInfo& entry = listIFZB[index];
    const Shared<ConfigRovivuPreview> previews = Previews();
    if (entry.isBeacon()) {
        rows.main = previews->GetBeaconId();
        return rows;
    }
    const Shared<ConfigEquipment> equipment = ConfigManager::instance().configEquipment();
    const auto find = [&](int id) {
        // Id 0 means that nothing is worn, so the table isn't asked for it.
        return id != 0 ? equipment->GetEquipmentItem(std::uint16_t(id)) : nullptr;
    };
    constexpr int kParasite = 16;  ///< kind of equipment
    if (const auto hat = find(entry.idHat)) {
        if (hat->IsImmortal) {
            rows.immortal = previews->GetNonPenantrateEquip();
        } else {
            rows.equipment =
                hat->EquipmentType == kParasite ? previews->GetParasiteEquip() : previews->GetNormalEquip();
        }
    }
    // The shield is looked at after the hat and replaces a row of the same kind. An immortal hat
    // with a breakable shield fills both immortal and equipment.
    if (const auto shield = find(entry.idShield)) {
        if (shield->IsImmortal) {
            rows.immortal = previews->GetNonPenantrateEquip();
        } else {
            rows.equipment = previews->GetNormalEquip();
        }
    }
    // Comes last, so an energy shield takes the equipment row from a hat or shield that breaks.
    if (find(entry.idEnergyShield)) rows.equipment = previews->GetEnergyShieldEquip();
    rows.main = previews->GetRecordRovivuType(entry.rovivuType);
    return rows;
}

/// First what protects it, then what is left of its own notes.
auto UiRovivu3D::NotesOf(const PreviewZBInfo& entry, const PreviewRows& rows) -> List<NoteText> {
    List<NoteText> found;
    const auto add = [&](const Shared<RovivuPreviewRecord>& row, int index) {
        const auto notes = row->ListNotes();
        const List<std::string> parts = row->ListTargetPart();
        // False tells the loop at the end of NotesOf that this row has no more notes. The list of
        // parts may be shorter than the notes, and the part is then left empty.
        if (index >= notes.size()) return false;
        found.add({notes[index], index < parts.size() ? parts[index] : std::string()});
        return true;
    };
    const auto addProtection = [&](int id, int index) {
        if (id == 0) return;
        const auto item = ConfigManager::instance().configEquipment()->GetEquipmentItem(std::uint16_t(id));
        // An unbreakable item takes its note from the immortal row; otherwise the equipment row is
        // used, if there is one.
        if (item && item->IsImmortal && rows.immortal) {
            add(rows.immortal, index);
        } else if (rows.equipment) {
            add(rows.equipment, index);
        }
    };
    addProtection(entry.idHat, 0);
    addProtection(entry.idShield, 1);
    if (entry.idEnergyShield != 0 && rows.equipment) add(rows.equipment, 0);
    // The number of notes found so far is also the index into the entry's own notes. After one
    // note about protection, its own notes 1 and 2 follow and its note 0 is passed over; without
    // protection it starts at 0.
    while (found.size() < MAX_NOTE && add(rows.main, found.size())) {
    }
    return found;
}

void UiRovivu3D::CreateNote(int index) {
    Page& page = pages[index];
    // Set even if no row is found below, so an entry without notes isn't looked up at every visit.
    page.isMade = true;
    page.rows = GetPreviewRecord(index);
    // NotesOf reads the main row without checking it, so it must not be called without one.
    if (!page.rows.main) return;
    const List<NoteText> texts = NotesOf(listIFZB[index], page.rows);
    for (int i = 0; i < texts.size(); ++i) {
        using Type = PreviewNote::NoteType;
        using Side = PreviewNote::PreviewSide;
        const auto& [kind, content] = texts[i].note;
        // Any kind other than DANGER counts as WEAK, which also picks the template to copy.
        const Type type = kind == int(Type::DANGER) ? Type::DANGER : Type::WEAK;
        const Handle<PreviewNote>& original = type == Type::DANGER ? dangerNote : weakNote;
        const Handle<SceneObject> made = world().copy(Handle<SceneObject>(original->object()), btnRot);
        // Needs a place in notePos for each note, up to MAX_NOTE of them.
        made->setPosition(notePos[i]->position());
        made->setLocalScale(Vector3::one());
        const Handle<PreviewNote> note = made->component<PreviewNote>();
        note->picture = picture;
        // The second note opens to the left, the others to the right.
        note->Init(*page.rows.main, type, content, i == 1 ? Side::left : Side::right,
                   FindPart(index, texts[i].part));
        page.notes.add(note);
    }
}

/// What shots meet comes before anything else of that name.
Handle<SceneObject> UiRovivu3D::FindPart(int index, const std::string& name) const {
    const Handle<SceneObject> model = listView[index]->Model();
    // No model or no name gives none, and the note is then made without a part.
    if (!model || name.empty()) return nullptr;
    for (const Handle<Collider>& part : model->componentsBelow<Collider>(Include::Inactive)) {
        if (part->object().name() == name) return part->object();
    }
    return model->findDeep(name);
}

void UiRovivu3D::SetInfos(const Shared<RovivuPreviewRecord>& row) {
    if (!row) return;
    constexpr std::string_view kSpecies[] = {"INFECTED", "BEAST", "BOSS", "SPECIAL"};
    if (row->species >= 0 && row->species < int(std::size(kSpecies))) {
        species->setText(std::string(kSpecies[row->species]));
    }
    // At most one background is on; a species outside the list switches all of them off.
    for (int i = 0; i < speciesBg.size(); ++i) speciesBg[i]->setActive(i == row->species);
    int textId = 0;
    // The description is either the number of a text or the text itself: "17" fetches string 17,
    // while words are shown as they are.
    info->setText(tryParse(row->desciption, textId) ? QUtil::GetString(textId) : row->desciption);
}

void UiRovivu3D::ForgetPages() {
    for (const Page& page : pages) {
        for (const Handle<PreviewNote>& note : page.notes) {
            // A note may already be gone, for instance together with its parent, so the handle is
            // checked first.
            if (note) destroy(Handle<SceneObject>(note->object()));
        }
    }
    pages.clear();
}

DESCRIBE(UiRovivu3D, Component) {
    FIELDS(weakNote, dangerNote, notePos, speciesBg, arrClipAni, arrClipAniAttack, picture);
    FIELDS(titleBG, BG, btnRot, info, nameZB, species, goNext, goBack, lbTouchToReady);
    FIELDS(pathZbPreviewer, pathBeaconPreviewer, isShow, manualScale);
    OPERATIONS(NextZB, BackZB, OnDrag, OnClick, OnBtnOKClick);
}

}  // namespace QProject
