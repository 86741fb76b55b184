#pragma once

#include <array>

#include "engine/session/Session.h"
#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"

namespace engine {
class Button;
class Image;
class Label;
class ScrollView;
}  // namespace engine

namespace QProject {

class GuiChallengePopupEvent;
class QImage;
struct ConfigChallengeModeRecord;
struct WeaponSkinRecord;

enum class ChallengeDif : std::int32_t { Easy = 1, Normal = 2, Hard = 3, NightMare = 4 };

/// What the fight still lacks.
enum class ChallengeRequired : std::int32_t { Ok = 1, OwnedGun = 2, UpgradeGun = 3 };

/// The older challenges: battles with a certain gun, for pieces of one of its skins. The player chooses the
/// skin, then how hard it shall be. Challenges of this kind are over, so it opens on the notice of when they
/// begin; without a `challenge` or skins it has nothing to fight for.
class GuiChallengeEvent : public Component {
public:
    /// What was chosen outlives the screen.
    struct Choice {
        int CurrentIndex = 0;                           ///< of the skin's cell
        List<Shared<WeaponSkinRecord>> SkinRecordList;  ///< in the order of the cells
        List<ChallengeDif> Difficulty = List<ChallengeDif>::filled(4, ChallengeDif::Easy);  ///< for each skin
        int CurSkinIndex = 0;  ///< worn on the gun before the battle
    };
    static Choice& choice() { return engine::sessionState<Choice>(); }
    static int& CurrentIndex() { return choice().CurrentIndex; }
    /// Pictures that the cells wait for. Only the first one is fetched.
    static List<std::string>& listSkinDownloadQueue() { return engine::sessionState<Queue>().pictures; }

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<SceneObject> Screen_UnlockInfo, Screen_SelectSkin, Screen_SelectDifficulty;
    Handle<Label> UnlockInfo1, UnlockInfo2, ChallengeDescUnlock;
    Handle<SceneObject> SkinItemList;  ///< holds the cells
    Handle<ScrollView> SelectSkin_ScrollView;
    Handle<Button> BtnAccept;
    Handle<QImage> PicMap;
    Handle<Label> SelectDifficulty_Description;
    Handle<SceneObject> SelectDifficulty_SkinDetail;
    List<Handle<Button>> BtnDifficulties;
    Handle<SceneObject> firstStar, secondStar, thirdStar;
    Handle<SceneObject> otherStar;  ///< with a number, for more of them
    Handle<Label> lbnumofstars;
    Handle<Label> PieceReward;
    Handle<GuiChallengePopupEvent> GetPiecePopup;
    Handle<SceneObject> BtnExit;

    // --- Opening and closing ------------------------------------------------------------------------------

    Shared<ConfigChallengeModeRecord> challenge;  ///< the present one

    void ShowMe(const Parameters& parameters = With());
    void HideMe();
    void Hide();
    void OnBtnExitClick();  ///< back by one step
    void Init_Screen_Unlock();

    // --- The skins ----------------------------------------------------------------------------------------

    void SetIndex(int index);
    void OnBtnAcceptClick();  ///< on to the difficulty
    void FocusSelectMission();
    Routine ResetListGunPos();
    static void RestoreIndexInShop();               ///< the gun wears again what it wore before the battle
    static int GetGunID(std::string_view picName);  ///< -1 for no gun

    // --- The difficulty -----------------------------------------------------------------------------------

    void RefreshDiffScreen();
    void OnBtnEasyClick() { Choose(ChallengeDif::Easy); }
    void OnBtnNormalClick() { Choose(ChallengeDif::Normal); }
    void OnBtnHardClick() { Choose(ChallengeDif::Hard); }
    void SetDifficulty();
    void ShowStars(int count);
    void OnBtnCloseSkinDetailClick();
    ChallengeRequired CheckRequired() const;
    void OnBtnFightClick();

    void started() override { AutoScale34(); }

private:
    struct Queue {
        List<std::string> pictures;
    };
    void AutoScale34();
    void ShowLastBattle();
    void Choose(ChallengeDif difficulty);
    void Fight(const WeaponSkinRecord& skin);

    MapCover cover{SubMapState::MAP_STATE_CHALLENGE};
};

class GuiChallengeEventController : public OlderDialogController<GuiChallengeEvent> {
public:
    GuiChallengeEventController() : OlderDialogController("Older/Events/Challenge") {}
};

}  // namespace QProject
