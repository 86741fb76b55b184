#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class Box;
class Label;
}  // namespace engine

namespace QProject {

class ModelPicture;
class ViewBoss;
struct BattleConfig;
struct ConfigBeforeLoadingRecord;
struct RovivuRecord;

/// Introduces a zombie of the coming battle while that loads, with one of its strong or weak points. Each
/// time that it comes up it shows the next one.
class LoadInBattle : public Component {
public:
    // Set in the template.
    Handle<ModelPicture> picture;
    Handle<Label> rovivuName;
    Handle<ViewBoss> viewBoss;                           ///< in place of name and notes
    List<Handle<SceneObject>> nodeStart;                 ///< a note on each side
    List<Handle<SceneObject>> StrongPoints, WeakPoints;  ///< headings in the notes
    List<Handle<Label>> Description;
    Handle<Box> nodeDes;       ///< on the body part
    Handle<Box> line0, line1;  ///< from there to an elbow, and on to the note

    /// Not 0: the panel for the way back shall show that row instead.
    int Show();
    void Hide() { object().setActive(false); }
    void late() override;

    /// What introduces the chosen battle: its own row, else one of a zombie that it brings, else any. None
    /// without a table. The same until another battle is chosen or this panel was shown.
    static Shared<ConfigBeforeLoadingRecord> GetConfigBeforeLoadingRecord();

private:
    void Introduce(int id, const Shared<ConfigBeforeLoadingRecord>& row);
    Routine IntroduceWhenThere(Shared<RovivuRecord> zombie, Shared<ConfigBeforeLoadingRecord> row);
    void ShowRovivu(const RovivuRecord& zombie, const Shared<ConfigBeforeLoadingRecord>& row);
    void ShowPoint(const ConfigBeforeLoadingRecord& row);

    List<std::string> listBundleNeed;  ///< without which the zombie can't be shown
    RoutineHandle waiting;             ///< for these
    Handle<SceneObject> model, HintTarget;
    int leftRight = 0;
};

}  // namespace QProject
