#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Box;
class CanvasGroup;
}  // namespace engine

namespace QProject {

class CardActivity;
class PerkIngameElement;

/// The column of the cards that work just now. A tag slides in to the first free slot; when one ends, those
/// below it move up.
class PerkIngameView : public Component {
public:
    static Handle<PerkIngameView> Instance();  ///< none outside of a battle

    // Authored.
    Handle<CanvasGroup> canvasGroup;
    List<Handle<PerkIngameElement>> perkPool;
    List<Handle<SceneObject>> anchors;  ///< the slots, from the top; one for each tag
    List<Handle<Box>> spawnPoint;       ///< outside of the screen, and where tags enter it

    List<Handle<PerkIngameElement>> dicActivePerk;  ///< the tags that are shown, by slot

    void OnPerkActivate(const Handle<CardActivity>& activity);
    void OnDeactivatePerk(const Handle<PerkIngameElement>& tag);
    void RearrangePerk(const Handle<PerkIngameElement>& tag);  ///< closes the gap that it leaves
    void SetPositionLeft() { SetSide(true); }
    void SetPositionRight() { SetSide(false); }

    void frame() override;

private:
    void SetSide(bool isLeft);
    void FadeTo(float alpha);

    Tween fading;
};

}  // namespace QProject
