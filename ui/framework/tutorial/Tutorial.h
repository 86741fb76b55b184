#pragma once

#include <string>
#include <string_view>

#include "engine/base/Date.h"
#include "engine/base/Shared.h"
#include "engine/object/Handle.h"
#include "ui/framework/tutorial/TutorialFlowData.h"

namespace Wrenkit::UI {

class TutorialManager;
namespace Action {
class Procedure;
}

/// Where a message stands beside the widget that it speaks of. Templates may know places of their own.
enum class MessagePosition : std::int32_t {
    RightTop = 0,
    LeftTop = 1,
    RightBottom = 2,
    LeftBottom = 3,
    Custom1 = 4,
    Custom2 = 5,
    Custom3 = 6,
    Custom4 = 7,
    Custom5 = 8,
    Custom6 = 9,
    Num = 10
};

/// Which way an arrow points: "Down" stands on the widget's upper edge.
enum class ArrowPosition : std::int32_t {
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,
    Custom1 = 4,
    Custom2 = 5,
    Custom3 = 6,
    Custom4 = 7,
    Custom5 = 8,
    Custom6 = 9,
    Num = 10
};

/// A running step of a tutorial; base of all kinds. Its manager calls `Execute` once, then `Update` in every
/// frame until it is done, and `Dispose` at the end.
class Tutorial {
public:
    Tutorial(TutorialManager& manager, engine::Shared<TutorialData> data);
    Tutorial(const Tutorial&) = delete;
    virtual ~Tutorial() = default;

    virtual void Execute();
    virtual void Update() {}
    virtual bool IsDone() const { return false; }
    virtual void Dispose();
    /// Ends early: gives back what it holds of the screen and the input. It can begin anew after that.
    virtual void Abort() {}

    virtual bool CheckStartCondition() const { return true; }  ///< false ends the whole run
    virtual bool EnableDelayStart() const { return true; }     ///< its manager waits the `DelayTime`
    virtual bool IsBlockUIEvent() const { return tutorialData->BlockUIEvent; }
    virtual std::string GetNextTutorialID() const { return tutorialData->NextTutorial; }

    const std::string& GetID() const { return tutorialData->ID; }
    const std::string& GetName() const { return tutorialData->Name; }
    const TutorialData& GetData() const { return *tutorialData; }
    engine::List<std::string> GetListData() const { return tutorialData->GetListValue("Data"); }
    bool IsRun() const { return run; }
    const engine::Date& GetStartTime() const { return startTime; }

    bool IsShowMessage() const { return tutorialData->GetValue("ShowMessage") == "True"; }
    std::string GetMessage() const { return tutorialData->GetValue("Message"); }  ///< key of the text
    MessagePosition GetMessagePosition() const;
    bool IsShowArrow() const { return tutorialData->GetValue("ShowArrow") == "True"; }
    ArrowPosition GetArrowPosition() const;

    void SetText(std::string text) { tutorialText = std::move(text); }

protected:
    /// Starts the script of that name; none when the step has no such.
    engine::Shared<Action::Procedure> RunScript(std::string_view name) const;

    const engine::Shared<TutorialData> tutorialData;
    const engine::Handle<TutorialManager> tutorialManager;
    std::string tutorialText;

private:
    engine::Date startTime;
    bool run = false;
};

}  // namespace Wrenkit::UI
