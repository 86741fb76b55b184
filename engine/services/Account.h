#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"
#include "engine/services/Service.h"

namespace engine {

/// The player's account at the device's game service. Without a sign-in id, name and picture are empty.
class Account : public Service {
public:
    static constexpr double kAchieved = 100;
    using Shares = OrderedMap<std::string, double>;  ///< by achievement

    virtual bool isSignedIn() const = 0;
    /// A failure changes nothing.
    virtual void signIn(Handle<Object> owner, Answer<bool> answer) = 0;
    virtual void signOut() = 0;
    virtual std::string id() const = 0;
    virtual std::string name() const = 0;
    virtual std::string pictureAddress() const = 0;

    virtual void reportScore(const std::string& board, std::int64_t score, Handle<Object> owner,
                             Answer<bool> answer) = 0;
    /// The share is 0 to 100.
    virtual void reportAchievement(const std::string& achievement, double share, Handle<Object> owner,
                                   Answer<bool> answer) = 0;
    virtual void advanceAchievement(const std::string& achievement, int steps, Handle<Object> owner,
                                    Answer<bool> answer) = 0;
    virtual void loadAchievements(Handle<Object> owner, Answer<const Shares&> answer) = 0;
    /// Best first.
    virtual void loadScores(const std::string& board, Handle<Object> owner,
                            Answer<const List<std::int64_t>&> answer) = 0;
    virtual void showScores(const std::string& board = {}) = 0;
    virtual void showAchievements() = 0;
};

}  // namespace engine
