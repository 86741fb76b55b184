#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

class QV2TutorialNode;
class TutorialNodeOB;

/// A button that leads on to a step of its own.
class TutorialStepCanShow : public Component {
public:
    QTutorialManager::TutorialType TutorialType = QTutorialManager::TutorialType::FirstGameAll;
    int idControlNPCNext = 0;  ///< that step

    void OnClick();
};

/// Frames its widget with the dark panels of the older overlay.
class TutorialAssist : public Component {
public:
    Handle<TutorialNodeOB> controlAssist;

    void ShowAssistNode();
    void ShowAssistNodeNew();  ///< and lights it up once

    void disabled() override;

private:
    void Frame(std::string_view overlay);
};

/// Puts the older overlay on a node of the step tutorial.
class QV2TutorialView : public Component {
public:
    void Show() { object().setActive(true); }
    void Hide() { object().setActive(false); }
    void ShowNode(const Handle<QV2TutorialNode>& node);
    void HideNode();

    void created() override { Hide(); }

private:
    Handle<TutorialNodeOB> overlay;
};

/// Shows its object once in a player's life.
class OneTimeShowComp : public Component {
public:
    std::string _prefKey;  ///< under which that is noted

    void SetActive(bool disableIfShown);
};

/// The moment of a battle that is most worth a picture.
struct CaptureTrigger {
    enum class BoostType : std::int32_t { Grenade, Barel, Freeze, Aid };

    // Scores of the moments.
    static constexpr int lastRovivu = 1;
    static constexpr int mulKill = 10, oneShot34HeadShot = 10, barel34Rovivu = 10, freeze34Rovivu = 10;
    static constexpr int oneShot57HeadShot = 20, barel57Rovivu = 20, freeze57Rovivu = 20, useGrenade = 20,
                         useAid = 20, megaKill = 20;
    static constexpr int barel8Rovivu = 30, freeze8Rovivu = 30, oneShot8HeadShot = 30;
    static constexpr int killBoss = 40;

    int captureScore = 0;
    std::string captureName;

    void Init() { captureScore = 0; }
    bool CheckCapture(int id, std::string name);  ///< true when it is the best so far
};

}  // namespace QProject
