#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/passes/EventID.h"

namespace engine {
class Label;
struct Color;
}  // namespace engine

namespace QProject {

/// A timed event's icon on the world map: the time left, how the player stands, and the way to its screen. It
/// hides itself while there is no season, and tells of a season's end.
class TimedEventIcon : public Component {
public:
    static Handle<TimedEventIcon> Of(EventID event);  ///< none before the map was shown

    // Set in the template.
    Handle<Label> txt_remaining_time;

    virtual EventID Event() const = 0;
    /// A season has begun, or the player has joined it.
    virtual void ResetIconStatus();
    void OnIconClick();
    void PointHere();  ///< by the map's hand, until it is touched

    void created() override;
    void frame() override;

protected:
    virtual bool IsRunning() const;
    /// Every frame; `isPlaying`: the event runs, and the player has joined it.
    virtual void ShowStanding(bool isPlaying) = 0;

private:
    void Say(const std::string& text, const Color& color);
    void NoInternet();

    Handle<SceneObject> hand;
    bool isnetworkavailable = false;  ///< and the event's state is known
};

}  // namespace QProject
