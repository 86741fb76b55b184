#pragma once

#include <array>

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/math/Curve.h"
#include "meta/events/board/RateLabels.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The screen of a board on which each prize can be won once. A frame runs over those that are left, and
/// stops on the one that was drawn.
///
/// Who derives from it fills `AvailableRewards` in `Refresh`, and begins a pull with `Begin`: by then it has
/// drawn the prize, and stored it together with the payment. `GiveReward` hands it over when the frame stands
/// still.
class PrizeBoard : public View {
public:
    enum class MyState : std::int32_t {
        None = 0,       ///< the player may pull
        StartSpin = 1,  ///< a pull is paid
        Spin = 2,
        FinishSpin = 3,  ///< the frame blinks on the prize
        EndSpin = 4,     ///< which is handed over
        Collect = 5,     ///< and the board is shown anew
        End = 6          ///< the event is over
    };
    /// A prize that is left, and where it lies.
    struct Prize {
        int ID = 0;
        QProject::Rarity Rarity = QProject::Rarity::Common;
        Handle<Box> place;
    };

    // Set in the template.
    Handle<Button> BtnSpin;
    Handle<Image> Border;                 ///< the frame
    Handle<SceneObject> imgGlow, fxFire;  ///< of the spin button; they rest during a pull
    Handle<SceneObject> groupRate;
    List<Handle<Label>> txtRate;  ///< from mythical down to common; nothing on a board is uncommon
    int MaxRandomTime = 0;        ///< after one hop more the frame stops
    Curve TimeCur;                ///< seconds before each hop
    Curve FinishSpinAlphaCur;     ///< of the frame, over the second in which it blinks

    MyState myState = MyState::None;
    List<Prize> AvailableRewards;          ///< in the board's order
    OrderedMap<Rarity, float> rewardRate;  ///< the chances that the player is shown, in per cent
    int IDReward = 0;                      ///< of the running pull

    virtual void Refresh() = 0;  ///< the board as it stands now

    void PreRender() override;
    void frame() override;
    void destroyed() override;

protected:
    virtual std::string_view Shell() const = 0;
    virtual float InitRate(Rarity rarity) const = 0;  ///< the weight of one such prize
    virtual void ShowTimeLeft() = 0;                  ///< once a second
    virtual bool IsOver() const = 0;  ///< the event has ended, and nothing is being handed over
    virtual void GiveReward() = 0;
    virtual List<Handle<Button>> RestingButtons() const = 0;  ///< that can't be used during a pull

    void Begin(int prize);
    void UpdateRewardRate();
    void MoveFrameTo(const Handle<Box>& place);

private:
    static constexpr std::array kShownRarities = {Rarity::Mythical, Rarity::Legendary, Rarity::Rare,
                                                  Rarity::Common};

    void SetResting(bool isResting);
    void Hop();
    void Blink();
    void SayThatItIsOver();

    RateLabels rates{{kShownRarities.begin(), kShownRarities.end()}};
    float counter = 0;              ///< seconds in the present step
    int randomTime = 0;             ///< hops of this pull
    int cacheIndex = -1;            ///< of the prize on which the frame is
    std::int64_t CacheTimeSec = 0;  ///< when the time left was shown last
};

}  // namespace QProject
