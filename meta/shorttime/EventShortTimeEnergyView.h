#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class QLabel;

/// The short-time event's energy, in the bar along the top. A touch shows for a while when the next one
/// comes.
class EventShortTimeEnergyView : public Component {
public:
    // Set in the template.
    Handle<QLabel> Energy;
    Handle<Label> Countdown;

    /// Shown in place of the real energy while some of it is still on its way; -1: nothing is.
    int FakeEnergy = -1;

    void OnEnergyClick();
    void OnBuyEnergyClick();
    static void OpenRefills();  ///< as soon as no other popup is in the way

    void enabled() override;
    void frame() override;
    void late() override;

private:
    enum class MyState { Hide, BeginShow, Show, BeginHide };
    void MoveTo(float height);

    MyState myState = MyState::Hide;
    float counter = 0;           ///< seconds, four times as fast while it moves
    std::int64_t cacheSec = -1;  ///< of the last texts
};

}  // namespace QProject
