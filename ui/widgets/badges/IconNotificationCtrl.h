#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class QLabel;

/// A badge that somebody sets: a number, or a plain red circle.
class IconNotificationCtrl : public Component {
public:
    // Set in the layout.
    Handle<SceneObject> _redCircle;       ///< plain
    Handle<SceneObject> _redCircleLabel;  ///< with room for a text
    Handle<QLabel> _txtLabel;

    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void SetActive(bool active);
    void SetActiveRedCircle(bool active);  ///< the plain one

    /// Empty: hidden; "r": the plain circle; else the text.
    void CheckShow(const std::string& str);
    void CheckShowNumber(int number);  ///< 0: hidden; above 99: "99+"

private:
    void ShowText(const std::string& text);
};

}  // namespace QProject
