#pragma once

#include <map>
#include <string>

#include "data/quests/QuestTypes.h"

namespace QProject {

/// The daily orders that the player gets, and which of them he does.
class Orders {
public:
    static bool Asks(DailyQuestType kind);  ///< one of today's, and it isn't done yet
    static bool IsOneMissionShort();        ///< as long as he goes to bed now

    void Note();  ///< how far today's are, once a day on the map
    /// Prints those that came up again and again and were never done. False when there is one that takes
    /// nothing but the wish to do it.
    bool Tell() const;

private:
    struct Record {
        DailyQuestType kind{};
        int days = 0, done = 0;
        int most = 0, objective = 0;  ///< how far he came on his best day
    };
    std::map<std::string, Record> records;  ///< by the ids of their rows
};

}  // namespace QProject
