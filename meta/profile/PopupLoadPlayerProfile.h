#pragma once

#include <string>

#include "core/Game.h"
#include "engine/base/Json.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
class TextField;
}  // namespace engine

namespace QProject {

/// A tool: loads another player's record of an event, and puts it into an entry of the board.
class PopupLoadPlayerProfile : public Component {
public:
    // Set in the template.
    Handle<Label> txtEvent, txtPlayer, txtScore;
    Handle<TextField> inputPlayerid;
    Handle<Button> btnApply;

    void Show(const std::string& eventname, int playerindex);
    void LoadProfile();
    void ApplyProfile();
    void Hide();

private:
    std::string _eventname;
    int _playerindex = 0;
    Json _responeData;  ///< the record
};

}  // namespace QProject
