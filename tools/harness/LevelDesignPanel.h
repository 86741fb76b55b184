#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "tools/harness/LevelDesignLog.h"

namespace engine {
class Label;
class TextField;
class Toggle;
}  // namespace engine

namespace QProject {

class DraggableButton;
class DropDown;

/// The screen of a test of the level design: edits its six presets, starts and stops it, shows how it gets on
/// and writes its records to files. There is one for each form of the test, and both only in developer mode.
class LevelDesignPanel : public Component {
public:
    /// Makes that of the newer form, for the whole run.
    static void Install();
    /// The button that opens it gives way to the open console.
    static void SetButtonShown(bool isShown);

    // --- Set in the template ------------------------------------------------------------------------------

    bool isOlder = false;           ///< it belongs to the older form
    Handle<SceneObject> goContent;  ///< the whole panel
    Handle<SceneObject> bntShow;    ///< opens it
    Handle<Label> lbButton;
    Handle<DraggableButton> dragShowHide;                ///< that button, if it can be dragged
    Handle<SceneObject> goSettup, goProgress, goResult;  ///< by the state of the test
    Handle<Label> lberror, lbMissionProgress, lbLoopMission, lbProgressOutput, lbResult;
    List<Handle<Toggle>> presets;

    // What a preset holds. Each form lacks some of it.
    Handle<TextField> inputMissionFrom, inputMissionTo, inputLoop, inputGunLevel, inputDroneLevel,
        inputArmorLevel, inputPowerRate, inputAccuracyRate, inputHeadshotRate;
    Handle<Toggle> toggleToxic, togglePenetrating, toggleExplosive, toggleNoreload, toggleDamage,
        toggleFirerate, toggleCritical;
    Handle<DropDown> popuplistAI, popuplistGun, popuplistGunSkin, popuplistDrone, popuplistGlove;

    // --- Its buttons --------------------------------------------------------------------------------------

    void Show();
    void Hide();
    void StartAutoPlay();
    void Stop();
    void Finish();
    void ExportTableData();
    void ExportRawData();
    void ChoosePreset(int index);

    void created() override;
    void started() override;
    void frame() override;

private:
    /// What a list offers: its texts, and what they stand for.
    struct Choices {
        List<std::string> texts;
        List<int> ids;
        void Add(std::string text, int id);
    };
    using Member = int AutoPlayPreset::*;

    static bool IsAllowed();
    TestLevelDesignUGUI& Test() const;

    void Init();
    void Offer(const Handle<DropDown>& list, const Choices& choices, Member member,
               const std::function<void()>& changed = {});
    void ResetListSkin();
    Choices Guns() const;
    Choices Skins() const;
    Choices Drones() const;
    Choices Gloves() const;
    void RefreshPreset();
    void ShowState();
    void AnimateProgress();
    LevelDesignLog::Columns ColumnsOf(const TestLevelDesignLogData& battle) const;
    LevelDesignLog::Columns OlderColumnsOf(const TestLevelDesignLogData& battle) const;

    bool isInit = false;
    std::string oldfLbButtonText;
    float nextupdatetime = 0;  ///< scaled time
    int numofdot = 0, plus = 1;
};

}  // namespace QProject
