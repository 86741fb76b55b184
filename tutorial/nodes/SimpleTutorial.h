#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class BoxCollider;
class Camera;
class Label;
}  // namespace engine

namespace QProject {

class TweenTextMatrix;

/// What can be introduced with a few words in a battle.
enum class SimpleTutorial : std::int32_t {
    IncendiaryBullet,
    CryoBullet,
    CorrosiveBullet,
    ElectricBullet,
    ArmorIntrodure,
    BarrelIntroduce,
    NitrotankIntroduce,
    VenomIntroduce,
    DogIntroduce,
    RovivuHazmat,
    PoliceIntroduce,
    PylonIntroduce,
    BatIntroduce,
    ParasiteIntroduce,
    EggIntroduce,
    SpiderIntroduce,
    AthleteIntroduce,
    BoomberIntroduce,
    FrogIntroduce,
    NurseIntroduce,
    PatientIntroduce,
    GameSpeedBtn
};

/// Marks a thing that can be introduced.
class SimpleTutorialNode : public Component {
public:
    static bool& isShow();                           ///< an overlay holds the battle
    static std::string TextOf(SimpleTutorial kind);  ///< empty where there is none

    bool _uiNode = false;  ///< a widget, which the camera needn't visit
    List<SimpleTutorial> _tutorial;
    Handle<BoxCollider> _boxCollider;
    float _timeCheckObjectOnCamera = 0;

private:
    struct Shown {
        bool isShow = false;
    };
};

/// Halts the battle, points at a thing and pages through its texts.
class SimpleTutorialNodeOBUI : public Component {
public:
    // Set in the template.
    Handle<Label> lbText;
    Handle<TweenTextMatrix> tweenText;
    Handle<SceneObject> arrow, cover, covercollider;

    void Init(const Handle<BoxCollider>& target, const List<SimpleTutorial>& kinds);
    void OnClick();  ///< completes the text, turns to the next one, or ends

protected:
    virtual void Begin();
    virtual void CompleteAllStep() { TutorialDone(); }
    void ShowParts(bool isShown);
    void ShowNext();
    void TutorialDone();

    Handle<BoxCollider> targetCollider;

private:
    List<std::string> texts;
    int curTextIndex = 0;
    bool completeText = false;
};

/// The same, with a flight of the camera to the thing and back.
class SimpleTutorialNodeOB : public SimpleTutorialNodeOBUI {
public:
    void step() override;

protected:
    void Begin() override;
    void CompleteAllStep() override;

private:
    Vector3 TargetPoint() const;
    void TweenDone();

    Handle<SceneObject> cameraMain;
    Vector3 camrotate, localCamPosition;  ///< as it was before
    Tween tweenRotate, tweenPos;
    bool followTarget = false;
};

}  // namespace QProject
