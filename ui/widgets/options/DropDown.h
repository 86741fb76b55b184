#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"

namespace engine {
class Label;
}

namespace QProject {

/// Shows one of several texts, and a list of all to choose from when it is pressed.
class DropDown : public Component {
public:
    // Set in the template.
    Handle<Label> caption;     ///< the chosen text
    Handle<SceneObject> list;  ///< folds out
    Handle<SceneObject> row;   ///< a button with a label in that list; copied for each text

    BoundEvent<int> picked;  ///< the player has chosen one, by its place

    const List<std::string>& Options() const { return options; }
    void SetOptions(List<std::string> texts);  ///< the first one is chosen
    int Place() const { return place; }        ///< of the chosen one; -1 without any
    std::string Text() const { return place < 0 ? "" : options[place]; }

    void Choose(int newPlace);  ///< tells nobody; there is no such place: nothing happens
    void Pick(int newPlace);    ///< as the player does
    void Fold();                ///< in or out

    void disabled() override;

private:
    List<std::string> options;
    List<Handle<SceneObject>> rows;
    int place = -1;
};

}  // namespace QProject
