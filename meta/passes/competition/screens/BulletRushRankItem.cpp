/*
 * Shows one racer's row on the board of a competition: place, name, score and what the place wins.
 * SetData copies the racer and drives the rest: ShowForDeveloper, ShowRank and InitRewards each
 * fill their part from that copy. The three touch handlers open popups from the same copy and the
 * event kept beside it, so SetData has to come before them. A row that isn't fixed hides itself
 * and returns some frames later at its place in the list.
 */
#include "meta/passes/competition/screens/BulletRushRankItem.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/RewardRow.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/profile/PlayerInfoItem.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

namespace {

constexpr int kBestRanks = 3;  // have colours and badges of their own

std::string GetBoxRewardIcon(int rank) {
    // Rank 2 gives "BOX_TOP2", rank 4 gives "BOX_OTHER".
    return rank <= kBestRanks ? format("BOX_TOP{0}", rank) : "BOX_OTHER";
}

// Indexed by rank - 1, so there must be as many colours as kBestRanks.
constexpr Color kMedals[kBestRanks] = {{1, 0.78f, 0.25f}, {0.78f, 0.83f, 0.9f}, {0.85f, 0.55f, 0.32f}};

Color BackgroundOf(int rank, bool wins) {
    constexpr Color kBest[kBestRanks] = {{0.42f, 0.3f, 0.08f}, {0.3f, 0.34f, 0.4f}, {0.36f, 0.22f, 0.13f}};
    // The first place has its colour even when nothing is to be won; the second and third only
    // when they win something. The clamp keeps a rank of 0, which has no place yet, from reading
    // before the array.
    if (rank == 1 || (wins && rank <= kBestRanks)) return kBest[std::max(rank, 1) - 1];
    return wins ? Color{0.2f, 0.27f, 0.18f} : Color{0.15f, 0.17f, 0.2f};
}

}  // namespace

// --- What it shows ----------------------------------------------------------------------------------------

void BulletRushRankItem::SetData(const BulletRushPlayerData& data, const List<RaidPassReward>* rewards,
                                 int keybot, EventID event) {
    // A copy, because the delayed step below and the touch handlers read it long after this call.
    _data = data;
    _eventtype = event;
    // The player's own name and picture are taken from the user data as they are now, not as the
    // board recorded them.
    if (IsOfPlayer()) {
        _data.name = QSystem::instance()->userData.UserName();
        _data.avatarlink = QSystem::instance()->userData.AvatarLink();
    }
    goYou->setActive(IsOfPlayer());
    info->SetInfo(_data.name, _data.avatarlink);
    txtScore->setText(std::to_string(_data.score));
    // Must follow SetInfo above, as it writes the name again with the racer's role added.
    ShowForDeveloper(keybot);
    // A missing list and an empty one mean the same: this place wins nothing.
    const bool wins = rewards && !rewards->empty();
    ShowRank(wins);
    InitRewards(wins ? *rewards : List<RaidPassReward>());
    if (isFix) return;
    // One comes after the other.
    object().setActive(false);
    // The wait grows with the rank, so the rows appear from the top down: rank 4 comes after 4
    // frames and takes sibling index 3, the fourth from the top.
    after(this, frames(_data.rank), [this] {
        object().setActive(true);
        object().setSiblingIndex(_data.rank - 1);
    });
}

void BulletRushRankItem::ShowRank(bool wins) {
    const int rank = _data.rank;
    // The same rule as in BackgroundOf; the two must be changed together, or a medal would lie on
    // a plain background.
    const bool hasMedal = rank == 1 || (wins && rank <= kBestRanks);
    imgBG->color = BackgroundOf(rank, wins);
    imgRank->object().setActive(hasMedal);
    if (hasMedal) imgRank->color = kMedals[std::max(rank, 1) - 1];
    // Dark figures on a bright medal, white ones where the medal is hidden.
    txtRank->color = hasMedal ? Color{0.12f, 0.1f, 0.08f} : Color::white();
    txtRank->setText(std::to_string(rank));
}

/// Of many, the season's skin (or its gold) stands apart from the others, which lie in a box.
void BulletRushRankItem::InitRewards(List<RaidPassReward> rewards) {
    constexpr int kMostCells = 3;
    const bool isBox = rewards.size() > kMostCells;
    itemRewardBox->object().setActive(isBox);
    // Up to three rewards fit in the cells, and the box stays hidden.
    if (!isBox) return itemReward->Show(rewards);
    // The original kind is looked at too, so that a skin since turned into another reward is still
    // found.
    const int skin = rewards.findIndex(
        [](const auto& each) { return each.reward == "Skin" || each.orginalreward == "Skin"; });
    // Copies the skin out before it is removed from the list below. Of five rewards with a skin,
    // one stands alone and four go into the box; without a skin the cells are empty and all five
    // are in the box.
    itemReward->Show(skin < 0 ? List<RaidPassReward>() : List<RaidPassReward>{rewards[skin]});
    if (skin >= 0) rewards.removeAt(skin);
    itemRewardBox->SetItems(rewards, GetBoxRewardIcon(_data.rank), false, nullptr);
}

void BulletRushRankItem::ShowForDeveloper(int keybot) {
    const bool isDeveloper = QSystem::instance()->state.isUseCheat;
    goDeveloper->setActive(isDeveloper);
    if (!isDeveloper) return;
    const std::string device = QSystem::instance()->userData.udid;
    txtTotalScore->setText(std::to_string(_data.totalscore));
    // The player is shown by device id, a racer with an identity by that, and one without it as
    // "Local".
    txtUserId->setText(IsOfPlayer() ? device : _data.useridentify.empty() ? "Local" : _data.useridentify);
    // Being the player comes first, so the player's row says YOU even if its id equals keybot.
    const char* role = IsOfPlayer() ? " (YOU)" : _data.id == keybot ? " (KEY)" : " (REST)";
    info->SetInfo(_data.name + role, _data.avatarlink);
}

// --- Touched ----------------------------------------------------------------------------------------------

void BulletRushRankItem::ShowProfile() {
    const UserData& user = QSystem::instance()->userData;
    const bool isPlayer = IsOfPlayer();
    GUIManager::ShowView(
        "Popup_UserProfileView",
        Wrenkit::UI::With(isPlayer, _data.name, _data.avatarlink,
                          isPlayer ? GunSystem::Instance()->GetFirePowerUI() : _data.power,
                          isPlayer ? user.battleCompleted.Max() : _data.maxMission,
                          isPlayer ? user.firstTryWin : _data.firsttrywin,
                          isPlayer ? QSystem::instance()->skins.TotalSkins() : _data.weaponSkin));
}

void BulletRushRankItem::ShowHistory() {
    // Each competition keeps its own log; any event but BULLET_RUSH is looked up on the Survival
    // Cup's board.
    const bool isRush = _eventtype == EventID::BULLET_RUSH;
    const std::string log = isRush ? PassSystem::bulletRushData().GetHistoryLog(_data.id)
                                   : PassSystem::survivalCupData().GetHistoryLog(_data.id);
    GUIManager::ShowView("Popup_LogView", Wrenkit::UI::With(log));
}

void BulletRushRankItem::LoadProfileFromServer() {
    // Only opens the popup, telling it by name and id which event and racer are meant; nothing is
    // requested here.
    GUIManager::ShowView("Popup_LoadProfileEventView",
                         Wrenkit::UI::With(std::string(TimedEvent::Of(_eventtype).name), _data.id));
}

// The copied racer and the event are not listed, as SetData sets both each time.
DESCRIBE(BulletRushRankItem, Component) {
    FIELDS(isFix, goYou, imgBG, imgRank, txtRank, txtScore, info, itemReward, itemRewardBox, goDeveloper,
           txtTotalScore, txtUserId);
    OPERATIONS(ShowProfile, ShowHistory, LoadProfileFromServer);
}

}  // namespace QProject
