#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "config/cards/ConfigCard.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenMotion.h"
#include "meta/cards/CardActivity.h"

namespace engine {
class AtlasImage;
class Graphic;
class Label;
struct Vector3;
}  // namespace engine

namespace QProject {

/// The tag of one working card: its name on green or yellow.
class PerkIngameElement : public Component {
public:
    // Authored.
    Handle<Label> txtPerkName;
    List<Handle<AtlasImage>> imgBG;                 ///< its ground, and the arrow on it
    List<std::string> sprCardGreen, sprCardYellow;  ///< sprites of these two

    Handle<QProject::CardActivity> CardActivity;  ///< none while the tag is free
    Handle<SceneObject> CurAnchor;                ///< its slot
    bool IsIdle = true;                           ///< false while it fades out
    Tween TweenMotion;

    static bool CanShow(CardStat stat);

    void SetPerkInfo(const Handle<QProject::CardActivity>& activity);
    bool HasEnded() const;  ///< its card works no more
    Sequence FadeOut();
    void Clear(const Vector3& position);  ///< free again, and waiting there
    void SetPositionLeft() { SetSide(true); }
    void SetPositionRight() { SetSide(false); }

private:
    void SetSide(bool isLeft);
    List<Handle<Graphic>> Widgets() const;
};

}  // namespace QProject
