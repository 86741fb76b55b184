#pragma once

#include <array>

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "ui/widgets/preview/IPreviewer.h"

namespace QProject {

class ModelPicture;
class PreviewNote;
struct RovivuPreviewRecord;

/// Introduces the new zombies of a mission, or its beacon, before the battle: models to turn, a description,
/// and notes that point at parts of the body. A tap closes it.
class UiRovivu3D : public Component {
public:
    static constexpr int MAX_NOTE = 3;    ///< for one entry
    static bool& isOpenIntroNewRovivu();  ///< a battle waits behind the screen

    void Show(const List<PreviewZBInfo>& entries);
    void Hide();

    // Bound to the buttons and the touch area.
    void NextZB();
    void BackZB();
    void OnDrag(Vector2 deltal);
    void OnClick() { OnBtnOKClick(); }
    void OnBtnOKClick();  ///< refused in the first moment of each entry

    void AutoScale34();  ///< for narrow screens

    // Set in the template.
    Handle<PreviewNote> weakNote, dangerNote;  ///< templates of the notes
    List<Handle<SceneObject>> notePos;         ///< where notes 1 to 3 lie
    List<Handle<SceneObject>> speciesBg;       ///< one for each species
    AnimationClips arrClipAni, arrClipAniAttack;
    Handle<ModelPicture> picture;  ///< in which the models are seen
    Handle<SceneObject> titleBG, BG, btnRot;
    Handle<Label> info, nameZB, species;
    Handle<SceneObject> goNext, goBack;
    Handle<Label> lbTouchToReady;
    std::string pathZbPreviewer = "Prefab/UI/GuiOptimizeMemory/PreviewRovivu/RovivuPreviewer";
    std::string pathBeaconPreviewer = "Prefab/UI/GuiOptimizeMemory/PreviewRovivu/BeaconPreviewer";
    bool isShow = true;        ///< off: it closes at once
    bool manualScale = false;  ///< laid out by `AutoScale34`

    // What it shows.
    List<PreviewZBInfo> listIFZB;
    int indexShow = 0;
    Handle<SceneObject> goShowZB;  ///< holds the previewers

    void started() override;
    void frame() override;

private:
    /// What the gallery's table says about an entry; each may be missing.
    struct PreviewRows {
        Shared<RovivuPreviewRecord> main;
        Shared<RovivuPreviewRecord> equipment;  ///< that breaks
        Shared<RovivuPreviewRecord> immortal;   ///< that doesn't
    };
    /// What belongs to an entry, made when it is first shown.
    struct Page {
        bool isMade = false;
        PreviewRows rows;
        List<Handle<PreviewNote>> notes;
    };
    struct NoteText;

    static List<PreviewZBInfo> SortShowList(const List<PreviewZBInfo>& entries);
    bool HasBattleForList() const;
    void CreatePreviewModel();
    void ShowModel(int index);
    void ShowPage(int index, int left, int tweenGroup);
    Routine DelayShowNote(int index);
    PreviewRows GetPreviewRecord(int index) const;
    static List<NoteText> NotesOf(const PreviewZBInfo& entry, const PreviewRows& rows);
    void CreateNote(int index);
    void ShowNotes(int index, bool active);
    Handle<SceneObject> FindPart(int index, const std::string& name) const;
    void SetInfos(const Shared<RovivuPreviewRecord>& row);
    void ForgetPages();

    List<IPreviewer*> listView;  ///< components below `goShowZB`, one for each entry
    List<Page> pages;            ///< in the same order
    float timeWait = 0;          ///< seconds until it may be closed
};

}  // namespace QProject
