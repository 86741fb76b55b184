#pragma once

#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class DownloadSceneUGUICtrl;
class QImage;
struct DownloadSceneActionEvent;
struct EndlessViewActionEvent;

/// The older screen before the endless mode. The mode is locked for good, so all that it shows is what there
/// would be.
class EndlessView : public View {
public:
    static constexpr const char* kScreen = "Screen_EndlessView";

    // Set in the template.
    Handle<Label> title, descript, lockEndLessTxt1, lockEndLessTxt2;
    Handle<QImage> picScene;
    Handle<Button> btnStart;
    Handle<SceneObject> goRewardAndScore, unlockEndLess;
    Handle<DownloadSceneUGUICtrl> downloadCtrl;

    bool keepmissiontype = false;  ///< a battle begins: closing doesn't reset the mission type

    void SetPicScene(const std::string& name);
    void SetupEquipment();

    void PreRender() override;
    void Hide() override;
    void created() override;
    void destroyed() override;

private:
    void ShowEndlessMissionInfo();
    void ShowMe();
    void HideMe();
    void ShowStart(bool isShown);
    void OnAction(const EndlessViewActionEvent& action);
    void OnDownloadAction(const DownloadSceneActionEvent& event);
    void OnLoadingSceneStart();

    Tween typing;
};

}  // namespace QProject
