#pragma once

#include <cstdint>

#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

class ConfigTutorial;
class TutorialNodeOB;
struct TutorialConfig;

/// Marks a control as the target of one step of a tutorial table. Shown, it dims all else and counts the uses
/// of the control; at its end the step is over and the node is gone.
class TutorialNode : public Component {
public:
    static constexpr int kAimControl = 1;  ///< counts drags; all others count clicks

    /// Adds a registered node of that kind, unless the control has one.
    template <class Kind = TutorialNode>
    static void Attach(SceneObject& control, int idControl) {
        for (const Handle<TutorialNode>& node : control.components<TutorialNode>()) {
            if (node->idControl == idControl) return;
        }
        const Handle<Kind> node = control.add<Kind>();
        node->idControl = idControl;
        node->InitNode();
    }
    static void AdvanceFirstTable();

    bool isBaseline = true;  ///< of the old variant
    int idControl = 0;       ///< finds its row
    Shared<TutorialConfig> myconfig;
    bool isShowing = false, isShowDone = false;
    int useCount = 0;
    std::int64_t useInSecond = 0;  ///< milliseconds, of the first press while it is shown
    Handle<TutorialNodeOB> tutorialNodeUI;

    void InitNode();  ///< registers it under the step of its row
    virtual void ShowMe();
    virtual void ShowDone() { isShowDone = true; }
    virtual void UpdateByTutorial();  ///< by the overlay, in every frame
    virtual void EndShow();
    void SetIsTutorialPlay(bool plays) { Table().plays = plays; }
    void OnSkipTutorial();

    void OnClick();
    virtual void OnPress();
    void OnRelease() { OnClick(); }
    virtual void OnDrag(Vector2 delta);

    void started() override;

protected:
    /// What differs between the tables.
    struct Course {
        Shared<ConfigTutorial> rows;
        int& step;  ///< of the player
        QTutorialManager::Nodes& nodes;
        bool& plays;
        int dragControl = kAimControl;
    };
    virtual Course Table() const;
    static bool Advance(const Course& course);  ///< true when the table is over with it
    virtual void FinishStep();
    virtual void LayOut();

    bool IsStepReached() const;
    void ReportStart(int attributedStep);
    bool Delays();  ///< and shows itself later
    void Present(std::string_view name);

private:
    static Routine ShowMeDelay(Handle<TutorialNode> node, float delay);

    bool isSendStartTracking = false, isEnd = false;
    std::int64_t timeTouchCont = 0;  ///< seconds, after which a touch anywhere ends it
};

/// Of the second table, which invites friends.
class TutorialNode2 : public TutorialNode {
public:
    bool DisableColliderWhenDone = false;

    void UpdateByTutorial() override;
    void started() override;

protected:
    Course Table() const override;
    void FinishStep() override;

private:
    void DisableCollider();
};

/// Of the sniper's table.
class TutorialNodeSniper : public TutorialNode {
public:
    void ShowMe() override;
    void OnPress() override;
    void started() override;

protected:
    Course Table() const override;
    void FinishStep() override;
    void LayOut() override;
};

}  // namespace QProject
