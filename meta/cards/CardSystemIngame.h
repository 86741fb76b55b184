#pragma once

#include <map>

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/object/Component.h"

namespace engine {
class Row;
}

namespace QProject {

class CardBigIngame;
class CardBigSlotIngame;
class CardSmallIngame;
class CardTrailIngame;
enum class CardStat : std::int32_t;

/// Shows on the battle's screen the cards that act. Without that screen its operations do nothing.
class CardSystemIngame : public Component {
public:
    static Handle<CardSystemIngame> Instance();

    // Set in the template: which kinds come up big, and which of those stay small.
    List<CardStat> TypeCardShow, TypeCardAwakenShow, TypeCardSmall, TypeCardAwakenSmall;
    List<CardStat> TypeCardAwakenReplace;  ///< the awakened card takes the place of the plain one
    List<CardStat> TypeCardOnGun;          ///< each gun has its own
    Handle<Row> smallHorizontalLayoutGroup;
    List<Handle<CardSmallIngame>> cardSmallIngames;
    List<Handle<CardBigSlotIngame>> cardBigSlotIngames;
    // The first of each is copied when all are busy.
    List<Handle<CardBigIngame>> cardBigIngames;
    List<Handle<CardTrailIngame>> cardTrailIngames;

    static bool IsOnGun(CardStat stat);
    static void AddToQueue(CardStat stat, bool isAwaken, bool isReplace);  ///< shown with the next frame
    static void HideSmallCard(CardStat stat, bool isAwaken, bool immediate);
    static void HideSmallCard(CardStat stat, bool immediate);  ///< whichever form is in the row, at once
    // Cards that work in one gun only: shown while it is in the hands.
    static void CacheAndHideSmallCard(int gunID, CardStat stat);
    static void CacheAddToQueue(int gunID, CardStat stat);
    static void Clear();  ///< for the next battle, which uses the same screen
    void OnHideCardBig(const Handle<CardBigIngame>& big);

    void created() override;
    void frame() override;

private:
    struct MyQueue {
        CardStat cardStat;
        bool isAwaken, isReplace;
    };
    struct Shown {
        Handle<CardSystemIngame> instance;
    };

    void CreateCard(const MyQueue& card);
    Handle<CardBigSlotIngame> ChooseSlot() const;
    Handle<CardSmallIngame> TakeSmallCell();
    Handle<CardSmallIngame> SmallCardOf(CardStat stat) const;

    List<MyQueue> queue;
    std::map<std::pair<int, CardStat>, MyQueue> cacheHide;  ///< by gun and kind
    int indexCardSmall = 0;                                 ///< where the search for a free cell starts
};

}  // namespace QProject
