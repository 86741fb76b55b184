#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Button;
class Graphic;
class Label;
}  // namespace engine

namespace QProject {

class CardUI;
struct ConfigCardRecord;

/// Presents a card that the player can have from now on.
class UnlockCardView : public View {
public:
    static Handle<UnlockCardView> Instance();  ///< none unless it is open

    // Set in the template.
    Handle<SceneObject> rootPanel, fxSlamCard;
    Handle<engine::CanvasGroup> canvasGroupUP;  ///< of the card
    Handle<CardUI> Card;
    List<Handle<Graphic>> descGraphic;
    Handle<Label> txtDesc;
    Handle<Button> btnExit;

    std::function<void()> OnNext;  ///< when the player goes on

    void Init(const Shared<ConfigCardRecord>& card);
    void OnCloseClick();

private:
    void Slam();
    void SetBlockClose(bool isBlocked);

    Shared<ConfigCardRecord> configCard;
    bool blockClose = false;
};

}  // namespace QProject
