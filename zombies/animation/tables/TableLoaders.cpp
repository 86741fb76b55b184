/*
 * Turns the rows of the clip, state, transition and variable tables into the lists and maps that
 * the zombies' machines read. Each loader fetches its rows through AnimationRows, and an empty
 * result leaves what was loaded before in place. The tables are linked by number: a transition
 * names states, a state names a clip, and state and clip ids serve as list positions. Conditions
 * are built once the list of transitions is complete, and they can ask for state and clip times
 * through the AnimationLoader that holds the set.
 */
#include "zombies/animation/tables/TableLoaders.h"

#include "config/ConfigLoader.h"
#include "config/zombies/AnimationData.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "zombies/animation/tables/AnimationLoader.h"

namespace QProject {

namespace {

/// None when there is no such table.
template <class Table>
typename Table::RowList AnimationRows(std::string_view className, const std::string& path) {
    // kNoTable marks a set without this table, so ConfigLoader is not asked at all and the caller
    // gets an empty list.
    if (path == AnimConst::kNoTable) return {};
    HeldTable slot;
    ConfigLoader::LoadDataConfig(slot, className, {path});
    // The cast is unchecked, so className has to name the same kind of table as the template
    // argument.
    return slot ? std::static_pointer_cast<Table>(slot.typed)->GetListRecord() : typename Table::RowList();
}

// The words that may carry numbers are tried first and are accepted anywhere in the cell, so
// "Attack|0.3|0.7" gives Attack. The other words must fill the whole cell: "Dead" gives Dead, but
// "Dead|0.5" gives None.
AnimationStateType StateTypeOf(std::string_view cell) {
    using enum AnimationStateType;
    using Word = std::pair<std::string_view, AnimationStateType>;
    static constexpr Word kWithNumbers[] = {
        {"Move", Move}, {"Attack", Attack}, {"Throw", Throw}, {"PowHit", PowHit}};
    static constexpr Word kWholeCells[] = {{"BeHit", BeHit},
                                           {"Dead", Dead},
                                           {"AppearClimbUp", AppearClimbUp},
                                           {"AppearCreepOut", AppearCreepOut},
                                           {"AppearFallDown", AppearFallDown},
                                           {"AppearJumpLeft", AppearJumpLeft},
                                           {"AppearJumpRight", AppearJumpRight},
                                           {"ChangeState", ChangeState},
                                           {"AppearJumpWindow1", AppearJumpWindow1},
                                           {"AppearJumpWindow2", AppearJumpWindow2},
                                           {"AppearJumpWindow3", AppearJumpWindow3},
                                           {"AppearJumpWindow4", AppearJumpWindow4},
                                           {"AppearJumpTube", AppearJumpTube},
                                           {"AppearJumpContainer", AppearJumpContainer},
                                           {"AppearJumpLancan", AppearJumpLancan},
                                           {"AppearJump", Jump},
                                           {"AppearJumpUp", AppearJumpUp},
                                           {"AppearAngry", Angry},
                                           {"Idle", Idle}};
    for (const auto& [word, type] : kWithNumbers) {
        if (contains(cell, word)) return type;
    }
    // Equality matters here because some words begin with others: a substring test would find
    // "AppearJump" in "AppearJumpUp" and return Jump.
    for (const auto& [word, type] : kWholeCells) {
        if (cell == word) return type;
    }
    return None;
}

}  // namespace

// --- Clips ------------------------------------------------------------------------------------------------

void AnimationMapLoader::LoadAllAnimationInFile(const std::string& path) {
    const auto rows = AnimationRows<AnimationData>("AnimationData", path);
    if (rows.empty()) return;
    animData.clear();
    // GetClipTime uses the clip id as a position in animData, so the rows have to come in id
    // order, from 0 and without gaps.
    for (const Shared<AnimationDataRecord>& row : rows) {
        const std::string& file = row->fileName;
        const WrapMode wrap = row->wrapMode == "Loop"   ? WrapMode::Loop
                              : row->wrapMode == "Once" ? WrapMode::Once
                                                        : WrapMode::Default;
        // A file name that starts with "Assets" is used as it stands; "Walk" becomes
        // "Rovivus/Animation/Walk".
        const Handle<AnimationClip> copy =
            LoadAnim(file.starts_with("Assets") ? file : "Rovivus/Animation/" + file);
        if (copy) {
            copy->setWrap(wrap);
            copy->setName(row->name);
        } else {
            log::warning(row->name + " :: " + file + " is null");
        }
        // The row is added even when its clip is missing, because leaving it out would shift the
        // later clips away from their ids.
        animData.add({row->id, row->name, copy, wrap, row->layer, 0});
    }
}

// The full path is tried first. If it finds nothing, the last folder and the file name are tried
// as a pair, so "Rovivus/Animation/Big/Walk" is looked for as "Walk" in "Big". When both fail,
// clip keeps the copy from an earlier call.
Handle<AnimationClip> AnimationMapLoader::LoadAnim(const std::string& path) {
    Handle<AnimationClip> original = load<AnimationClip>(path);
    if (const List<std::string> pieces = split(path, '/'); !original && pieces.size() >= 2) {
        original = loadFrom<AnimationClip>(pieces[pieces.size() - 2], pieces.last());
    }
    if (!original) return nullptr;
    // The caller sets the wrap mode and name on what it gets, and the copy keeps those changes off
    // the loaded asset.
    return clip = copyOf(original);
}

// An id outside the list gives 0. That includes the -1 which AnimOf returns for an unknown state,
// so the two can be chained without a check between them.
float AnimationMapLoader::GetClipTime(int animID) const {
    return animID >= 0 && animID < count() && animData[animID].clip ? animData[animID].clip->length() : 0;
}

void AnimationMapLoader::UnLoad() {
    for (const AnimationMapData& one : animData) assets().unload(one.clip);
    animData.clear();
}

// --- States -----------------------------------------------------------------------------------------------

void AnimationStateData::ReadType(std::string_view cell) {
    // The first piece is the word, the rest are numbers: "Attack|0.3|0.7" stores 0.3 and 0.7.
    // Empty pieces are dropped and do not hold a place.
    const List<std::string> pieces = split(cell, '|', EmptyPieces::Drop);
    eventInfos.clear();
    for (int i = 1; i < pieces.size(); ++i) eventInfos.add(QUtil::FloatParse(pieces[i]));
    type = StateTypeOf(cell);
    // Only a move reads its first number as a speed. "Move|1.5" gives 1.5, while "Move", "Move|0"
    // and "Attack|0.3" give 1, so speed ends up above 0 in every case.
    const bool namesSpeed = type == AnimationStateType::Move && !eventInfos.empty() && eventInfos[0] > 0;
    speed = namesSpeed ? eventInfos[0] : 1;
}

void AnimationStatesLoader::LoadAllState(const std::string& path) {
    const auto rows = AnimationRows<StateData>("StateData", path);
    if (rows.empty()) return;
    // States are stored by id, so their rows may come in any order, but with three rows the ids
    // must be 0, 1 and 2. A place that no row fills keeps a default state of type None.
    stateData = List<AnimationStateData>::filled(rows.size());
    for (const Shared<StateDataRecord>& row : rows) {
        AnimationStateData& state = stateData[row->id];
        state.id = row->id;
        state.name = row->name;
        state.animID = row->animID;
        state.ReadType(row->type);
    }
    defaultState = 0;
    // These lists are gathered by a scan of stateData, so they have to come after the loop that
    // fills it.
    stateMoveType = GenListStateType(AnimationStateType::Move);
    stateAttackType = GenListStateType(AnimationStateType::Attack);
    stateThrowType = GenListStateType(AnimationStateType::Throw);
    stateBehitType = GenListStateType(AnimationStateType::BeHit);
    stateDeadType = GenListStateType(AnimationStateType::Dead);
    statePowHitType = GenListStateType(AnimationStateType::PowHit);
}

List<int> AnimationStatesLoader::GetListStateType(AnimationStateType type) const {
    switch (type) {
        case AnimationStateType::Move:
            return stateMoveType;
        case AnimationStateType::Attack:
            return stateAttackType;
        case AnimationStateType::Throw:
            return stateThrowType;
        case AnimationStateType::BeHit:
            return stateBehitType;
        case AnimationStateType::Dead:
            return stateDeadType;
        case AnimationStateType::PowHit:
            return statePowHitType;
        default:
            // Types without a stored list are gathered anew at each call.
            return GenListStateType(type);
    }
}

List<int> AnimationStatesLoader::GenListStateType(AnimationStateType type) const {
    List<int> ids;
    for (const AnimationStateData& state : stateData) {
        // None is ruled out, so asking for it gives an empty list and not the states whose cell
        // was not recognised.
        if (state.type == type && type != AnimationStateType::None) ids.add(state.id);
    }
    return ids;
}

int AnimationStatesLoader::AnimOf(int stateID) const {
    return stateID >= 0 && stateID < count() ? stateData[stateID].animID : -1;
}

// --- Transitions ------------------------------------------------------------------------------------------

void AnimationTransitionsLoader::LoadAllTransition(const std::string& path) {
    const auto rows = AnimationRows<TransitionData>("TransitionData", path);
    // Without new rows the old transitions stay, and the two steps below rebuild their results
    // from them.
    if (!rows.empty()) transData.clear();
    for (const Shared<TransitionDataRecord>& row : rows) {
        const AnimPlayMode mode = row->playMode == "Blend"  ? AnimPlayMode::Blend
                                  : row->playMode == "Play" ? AnimPlayMode::Play
                                                            : AnimPlayMode::CrossFade;
        transData.add({row->id, row->sourceStateID, row->destStateID, row->condition, mode, row->fadeLength});
    }
    ParseCondition();
    InitListAnyStateTransID();
}

void AnimationTransitionsLoader::ParseCondition() {
    transCon.clear();
    for (const AnimationTransitionData& transition : transData) {
        // Each condition is guarded on its own, so one that can't be read costs only its own entry
        // in transCon. The transition still keeps its place in transData.
        guarded("Animation condition \"" + transition.condition + "\"",
                [&] { transCon.add(transition.id, AnimationConditions(*this, transition)); });
    }
}

void AnimationTransitionsLoader::InitListAnyStateTransID() {
    listAnyStateTransID.clear();
    for (const AnimationTransitionData& transition : transData) {
        if (transition.sourceStateID == AnimConst::ANIM_ANY_STATE) listAnyStateTransID.add(transition.id);
    }
}

// Goes from the state to its clip's id and from there to the clip's length. An unknown state or a
// missing clip ends as 0.
float AnimationTransitionsLoader::GetStateTime(int stateID) const {
    return GetClipTime(loader_->StatesOf(globalSateIdx)->AnimOf(stateID));
}

float AnimationTransitionsLoader::GetClipTime(int animID) const {
    return loader_->AnimationsOf(globalSateIdx)->GetClipTime(animID);
}

// --- Variables --------------------------------------------------------------------------------------------

void AnimationVarsLoader::LoadVariable(const std::string& path) {
    const auto rows = AnimationRows<VariableData>("VariableData", path);
    if (rows.empty()) return;
    // Clearing first keeps names that the new table lacks from lingering.
    UnLoad();
    for (const Shared<VariableDataRecord>& row : rows) {
        // A bool starts as true and a number as 0. A row with another type word adds nothing.
        if (row->type == "bool") boolVar.set(row->name, true);
        if (row->type == "int") intVar.set(row->name, 0);
        if (row->type == "float") floatVar.set(row->name, 0);
    }
}

}  // namespace QProject
