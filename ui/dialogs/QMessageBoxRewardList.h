#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct GiftRewardData;

/// One row of the list below.
class QMessageRewardItem : public Component {
public:
    Handle<Label> NumberLbl, NameLbl;
    Handle<Image> IconSprt;
    Handle<SceneObject> Converter;  ///< the player has it already and gets gold instead
};

/// Lists rewards, and hands them out when it closes.
class QMessageBoxRewardList : public Component {
public:
    using GiftRewards = List<Shared<GiftRewardData>>;

    static Handle<QMessageBoxRewardList> instance();

    /// `markClaimed` runs when they are handed out, and is saved together with them.
    void Show(const std::string& title, const std::string& caption, const GiftRewards& giftRewards,
              std::function<void()> markClaimed = {});
    void Hide();

    // Set by whoever shows it; for one time.
    std::function<void()> OnStartClaim;
    std::function<void()> OnCompleteClaim;  ///< when the screens that the rewards opened are closed again

    // Set in the template.
    Handle<Button> btnOk;
    Handle<Label> txtTitle, txtCaption;
    Handle<SceneObject> container;

    void enabled() override;
    void disabled() override;

private:
    using Grant = std::function<void()>;

    Grant AddRow(const GiftRewardData& reward);
    Grant FillGun(const GiftRewardData& reward, QMessageRewardItem& row);
    void HandOut();
    Routine CompleteClaim();

    std::vector<Grant> ClaimRewardAction;  ///< what is still to be handed out
};

}  // namespace QProject
