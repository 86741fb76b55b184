#pragma once

#include "engine/math/Curve.h"
#include "engine/object/Component.h"
#include "meta/older/spins/casino/TimingGift.h"

namespace engine {
class Box;
class Button;
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

struct LiveReward;
enum class SEGMENT_ID : std::int32_t;

/// The three reels of the timing gift with their buttons: one of cash, one of gold, one of consumables. A
/// reel turns for free from time to time, for gold, or for an ad.
///
/// What is won is drawn, paid and stored when a spin begins; the reel only shows it.
class TimingGiftReels : public Component {
public:
    // Set in the template. Each list has an entry for every reel.
    List<Handle<Box>> itemsPos;  ///< the strips of cells, which run upwards
    List<Handle<Button>> btnFreeSpin, btnGoldSpin, btnVideoSpin;
    List<Handle<Label>> labelCost, labelFreeSpin, labelVideoSpin;
    List<Handle<SceneObject>> sprLight;
    List<Handle<ProgressBar>> processBar;  ///< dance while a reel turns
    Handle<SceneObject> cell;
    Curve curveStart, curveDown, curveEnd;  ///< speeds over time, over the way, and over time
    float cellHeight = 115;

    List<SpinItem> curPinItem;

    void InitAllItems();
    void ResetSpinPosition();
    bool isSpinning() const;

    // The buttons.
    void FreeSpinClick(int panel);
    void GoldSpinClick(int panel);
    void VideoSpinclick(int panel);

    void OnAdsOpenHandle(bool isSuccess);  ///< how the ad for a spin went
    void CheckVideoSpin() { isRunVideoSpin = false; }
    void PlayLightEffectIn1(int panel);

    /// The row on which such a spin stops; -1 when none of them can be given.
    int Draw(int panel, TGSpinType type) const;
    /// Sets the reel in motion. Its prize is the player's from here on, whatever becomes of the screen.
    void SetSpin(int panel, int target);

    void enabled() override;
    void late() override;

private:
    void AddItemToTimingGift(int panel, const ConfigTGItemData& row);

    void SetGoldSpin(int panel);
    void ClickSpinVideo(int panel);
    void OnVideoWatched(int panel, int target);

    // A turning reel (TimingGiftMotion.cpp).
    void Start(int panel, int target);
    void Spin(int panel);
    void Move(int panel, float way);
    void UpdatePointer(int panel);
    void SlowDown(int panel);
    void CorrectPosition(int panel);
    void Stop(int panel);
    void AddGift(int panel, int cellUnderPointer);

    // The looks of the buttons (TimingGiftMotion.cpp).
    void UpdateFreeSpinLabel(int panel);
    void CheckingStatusOfVideoBtns(int panel);
    void ChangeTextVideoSpin(int panel, int text, int seconds = -1);
    void UpdateProcessBar();

    TGSpinType currentSpintType{};
    bool HasVideoSession = true;  ///< the last ad could be shown
    bool isRunVideoSpin = false;  ///< a spin for an ad is on its way
    float processBarVal = 0, processBarGoal = 0;
};

}  // namespace QProject
