/*
 * Plays the game's outside services inside the process, with outcomes and data taken from the
 * run's profile. Calls are recorded through note() in one list that the services share, and
 * results go back through the deliveries: to the caller's owner for answers, to the service itself
 * for its own events and state. Only the purchases write to disk; what the other services remember
 * goes with their objects. The classes are hidden in an unnamed namespace, so the makers at the
 * end are the way to get one.
 */
#include "engine/services/LocalServices.h"

#include <utility>

#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/KeptFile.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Deliveries.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/services/Account.h"
#include "engine/services/Adverts.h"
#include "engine/services/Analytics.h"
#include "engine/services/Attribution.h"
#include "engine/services/Consent.h"
#include "engine/services/Friends.h"
#include "engine/services/Mediation.h"
#include "engine/services/NativeAdverts.h"
#include "engine/services/Notifications.h"
#include "engine/services/OnlineServices.h"
#include "engine/services/Purchases.h"
#include "engine/services/RemoteSettings.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {

DESCRIBE(Product) {
    FIELDS(id, priceText, price, currency);
}
// Receipts are written to and read from the save folder in this form, so a change of these fields
// also concerns files that an earlier run has left there.
DESCRIBE(Receipt) {
    FIELDS(id, product);
}

namespace {

constexpr const char* kFailure = "the service failed";

/// What all stand-ins share: they start with the first frame, and note what they are asked for.
template <class Interface>
class Local : public Interface {
protected:
    Local(std::string name, ServiceOutcome outcome = ServiceOutcome::Success)
        : name_(std::move(name)), outcome_(outcome) {
        // Only Unavailable counts as not started. A service set to Failed or Cancelled does start,
        // and then lets its calls end that way.
        deliveries().answer(*this, [this] { this->started(outcome_ != ServiceOutcome::Unavailable); });
    }

    /// "purchases.buy com.example.gold", among the run's calls as soon as the service is ready.
    void note(const std::string& call, const std::string& details = "") {
        // The text is put together now and captured by value, so the caller's strings need not
        // outlive the call even if the note is carried out later.
        this->carryOut([text = name_ + "." + call + (details.empty() ? "" : " " + details)] {
            constexpr int kKept = 10'000;
            List<std::string>& calls = services().calls;
            // At 20,000 calls the older half goes. The list thus keeps at least the last 10,000
            // once it has reached that number, and the costly removal at the front happens only
            // once in 10,000 calls.
            if (calls.size() >= 2 * kKept) calls.removeRange(0, kKept);
            calls.add(text);
        });
    }

    // The values are deduced apart from the answer's parameters, so a plain string can serve an
    // answer that takes a const reference. The closure holds its own copies, and such a reference
    // points into them while the answer runs.
    template <class... Wanted, class... Values>
    static void answerAfter(float seconds, Handle<Object> owner, std::function<void(Wanted...)> answer,
                            Values... values) {
        // Callers may pass no answer; calling an empty std::function would throw.
        if (!answer) return;
        deliveries().answer(
            owner, [answer = std::move(answer), values...] { answer(values...); }, seconds);
    }
    // Even without a delay the answer is handed to the deliveries and not called here. Services
    // write this->answer, because their parameter of the same name hides this function.
    template <class... Wanted, class... Values>
    static void answer(Handle<Object> owner, std::function<void(Wanted...)> answer, Values... values) {
        answerAfter(0, owner, std::move(answer), std::move(values)...);
    }

    bool succeeds() const { return outcome_ == ServiceOutcome::Success; }
    void applicationPaused(bool paused) override { note(paused ? "pause" : "resume"); }

    const std::string name_;
    const ServiceOutcome outcome_;
};

// --- Adverts and consent ----------------------------------------------------------------------------------

class LocalAdverts final : public Local<Adverts> {
public:
    // The two kinds of advert differ only in giveRewards_, which sets the format and decides
    // whether a finished show pays out.
    LocalAdverts(std::string name, ServiceOutcome outcome, bool giveRewards)
        : Local(std::move(name), outcome), giveRewards_(giveRewards) {}

    void load(const std::string& unit) override {
        note("load", unit);
        tell(0, unit, "", [this](Advert& advert) {
            // Cancelled is not among the failures: such an advert loads and is displayed, but
            // show() gives no reward for it.
            if (outcome_ == ServiceOutcome::Failed || outcome_ == ServiceOutcome::Unavailable) {
                advert.error = kFailure;
                return loadFailed.raise(advert);
            }
            // Checked on delivery, since two loads of one unit may be under way. A unit stands in
            // the list at most once, so that the single remove() in show() really uses it up.
            if (!isLoaded(advert.unit)) loaded_.add(advert.unit);
            loaded.raise(advert);
        });
    }
    bool isLoaded(const std::string& unit) const override { return loaded_.contains(unit); }

    void show(const std::string& unit, const std::string& placement) override {
        note("show", unit + " " + placement);
        // Taken off the list at once and not when it is displayed, so a second show() of the same
        // unit fails until another load has come through.
        if (!loaded_.remove(unit)) {
            tell(0, unit, placement, [this](Advert& advert) {
                advert.error = "no advert is loaded";
                displayFailed.raise(advert);
            });
            return;
        }
        tell(0, unit, placement, [this](Advert& advert) { displayed.raise(advert); });
        // After two seconds the advert ends: first the reward, if there is one, then hidden in a
        // delivery of its own. A listener here gets the reward before hidden, though the interface
        // also allows the other order.
        tell(kSeconds, unit, placement, [this](Advert& advert) {
            // One that was broken off gives no reward.
            if (giveRewards_ && succeeds()) {
                advert.rewardLabel = "reward";
                advert.rewardAmount = 1;
                rewarded.raise(advert);
            }
            tell(0, advert.unit, advert.placement, [this](Advert& shown) { hidden.raise(shown); });
        });
    }

private:
    static constexpr float kSeconds = 2;

    void tell(float seconds, const std::string& unit, const std::string& placement,
              std::function<void(Advert&)> notice) {
        Advert advert;
        advert.unit = unit;
        advert.placement = placement;
        advert.format = giveRewards_ ? "REWARDED" : "INTER";
        advert.network = kLocalAdvertNetwork;
        // The closure owns its copy of the advert and is mutable, because the notice fills in the
        // error or the reward before it raises the event.
        deliveries().answer(
            *this, [advert, notice]() mutable { notice(advert); }, seconds);
    }

    const bool giveRewards_;
    List<std::string> loaded_;
};

class LocalNativeAdverts final : public Local<NativeAdverts> {
public:
    explicit LocalNativeAdverts(ServiceOutcome outcome) : Local("nativeAdverts", outcome) {}

    void load(const std::string& unit, Handle<Object> owner, Loaded answer) override {
        note("load", unit);
        // Stays null unless the outcome is Success, and the answer then carries an error text. So
        // Cancelled fails here, unlike in LocalAdverts.
        std::shared_ptr<NativeAdvert> advert;
        if (succeeds()) {
            advert = std::make_shared<NativeAdvert>();
            advert->unit = unit;
            advert->network = kLocalAdvertNetwork;
        }
        this->answer(owner, std::move(answer), std::move(advert), std::string(succeeds() ? "" : kFailure));
    }
    // The advert must not be null, as its unit is read for the note.
    void giveBack(const std::shared_ptr<NativeAdvert>& advert) override { note("giveBack", advert->unit); }
};

class LocalMediation final : public Local<Mediation> {
public:
    LocalMediation() : Local("mediation") {}

    void setDataProcessing(const List<std::string>& options, int country, int state) override {
        note("setDataProcessing", format("[{0}] {1} {2}", join(options, ","), country, state));
    }
    void start(const Setup& setup) override {
        note("start", format("{0} {1}", setup.hasConsent, setup.user));
    }
    void showTestScreen() override { note("showTestScreen"); }
    std::string code() const override { return std::string(kLocalAdvertNetwork); }
    std::string country() const override { return device().country(); }
};

class LocalConsent final : public Local<Consent> {
public:
    explicit LocalConsent(ServiceOutcome outcome) : Local("consent", outcome) {}

    void update(Handle<Object> owner, Answer<const std::string&> answer) override {
        end("update", owner, answer);
    }
    void showFormIfRequired(Handle<Object> owner, Answer<const std::string&> dismissed) override {
        end("showFormIfRequired", owner, dismissed);
    }
    void showPrivacyOptions(Handle<Object> owner, Answer<const std::string&> dismissed) override {
        end("showPrivacyOptions", owner, dismissed);
    }
    PrivacyOptions privacyOptions() const override { return PrivacyOptions::NotRequired; }
    // Depends on the profile's outcome alone, so it has the same value before and after update()
    // or a form.
    bool mayRequestAdverts() const override { return succeeds(); }

private:
    // The shared ending of the three calls that answer: no text for Success, the same error text
    // for each other outcome. No form appears, so "dismissed" comes without any action by the
    // player.
    void end(const char* call, Handle<Object> owner, const Answer<const std::string&>& answer) {
        note(call);
        this->answer(owner, answer, std::string(succeeds() ? "" : kFailure));
    }
};

// --- Purchases --------------------------------------------------------------------------------------------

class LocalPurchases final : public Local<Purchases> {
public:
    explicit LocalPurchases(const ServicesProfile& profile) : Local("purchases", profile.purchases) {
        if (profile.catalogueFile.empty()) return;
        // A catalogue that can't be read leaves the list as it is, and the products given to
        // offer() can still fill it.
        guarded(profile.catalogueFile, [&] {
            catalogue_ =
                fromJsonText<List<Product>>(readText(profile.catalogueFile)).value_or(List<Product>());
        });
    }

    // Prices are withheld during frame 0 even though the catalogue is loaded in the constructor,
    // so the game has to cope with a time without them. With the outcome Failed they do become
    // known, and only buying fails.
    bool arePricesKnown() const override {
        return clock().frameNumber() > 0 && outcome_ != ServiceOutcome::Unavailable;
    }
    // Null means an unknown id or prices that aren't known yet. Ask again after offer(), which
    // adds to the list that the pointer comes from.
    const Product* product(std::string_view id) const override {
        if (!arePricesKnown()) return nullptr;
        return catalogue_.find([&](const Product& product) { return product.id == id; });
    }

    void offer(const List<Product>& products) override { catalogue_.addRange(products); }

    void buy(const std::string& id, Handle<Object> owner, Answer<ServiceOutcome> answer) override {
        note("buy", id);
        // One purchase at a time: a second one fails without touching isBuying_, which still
        // belongs to the first.
        if (id.empty() || isBuying_) return this->answer(owner, std::move(answer), ServiceOutcome::Failed);
        isBuying_ = true;
        // Finishes a purchase on each path below. The receipt is written right now and not after
        // the delay, so if the game ends in between, openReceipts() still finds the sale on the
        // next start.
        const auto end = [this, id, owner, answer](float seconds, ServiceOutcome outcome) {
            // Nobody pays for what can't be noted.
            if (outcome == ServiceOutcome::Success && !addReceipt(id)) outcome = ServiceOutcome::Failed;
            // Scheduled ahead of the answer and with the same delay, so that the answer may start
            // the next purchase. It belongs to the service and not to the caller's owner, because
            // the flag must be cleared whatever becomes of that owner.
            deliveries().answer(
                *this, [this] { isBuying_ = false; }, seconds);
            answerAfter(seconds, owner, answer, outcome);
        };
        constexpr float kSeconds = 1;
        if (outcome_ == ServiceOutcome::Unavailable) return end(kSeconds, ServiceOutcome::Failed);
        if (!localStoreSheet()) return end(kSeconds, outcome_);
        // With a sheet set, the player decides and the one-second delay falls away. Agreeing gives
        // the profile's outcome, which may still be a failure; declining gives Cancelled. The
        // sheet has to call back in either case, since isBuying_ stays set until then.
        localStoreSheet()(id,
                          [this, end](bool buys) { end(0, buys ? outcome_ : ServiceOutcome::Cancelled); });
    }

    List<Receipt> openReceipts() override {
        try {
            return fromJsonText<List<Receipt>>(receipts().read().value_or("")).value_or(List<Receipt>());
        } catch (const FormatError&) {
            // Receipts that can't be parsed are moved out of the way and count as none. The next
            // write by addReceipt() or close() then starts from an empty list.
            receipts().putAside();
            return {};
        }
    }
    void close(const std::string& receipt) override {
        // The file is read afresh each time and no copy is kept in memory, so it alone says which
        // receipts are open. An id that isn't among them changes nothing in the list.
        List<Receipt> open = openReceipts();
        open.removeWhere([&](const Receipt& one) { return one.id == receipt; });
        receipts().write(toJsonText(open));
    }

private:
    /// Apart from the player's settings, which a restored save replaces.
    static KeptFile receipts() { return KeptFile(device().saveFolder() + "/store-receipts.json"); }

    /// Numbered on from a line that stays in the folder, and marked with the time in case that is lost. False
    /// when it can't be written.
    bool addReceipt(const std::string& product) {
        try {
            const std::string counter = device().saveFolder() + "/store-sales.txt";
            // With "41" in the file this sale is "42", and its receipt id is "42-" followed by the
            // clock's ticks. Without a readable number the count begins at 1.
            const std::string sale = toText(parseOr(tryReadText(counter).value_or(""), 0) + 1);
            // The counter is written before the receipt. If the second write fails, a number is
            // skipped, but it isn't given out twice.
            writeFile(counter, sale);
            List<Receipt> open = openReceipts();
            open.add({format("{0}-{1}", sale, clock().now().ticks()), product});
            receipts().write(toJsonText(open));
            return true;
        } catch (const FileError& error) {
            // The false makes buy() report Failed instead of Success.
            log::warning(error.what());
            return false;
        }
    }

    List<Product> catalogue_;
    bool isBuying_ = false;
};

// --- Analytics and remote settings ------------------------------------------------------------------------

template <class Interface>
class LocalAnalytics : public Local<Interface> {
public:
    LocalAnalytics(std::string name, ServiceOutcome outcome) : Local<Interface>(std::move(name), outcome) {}

    // The base depends on the template's parameter, so its members are found only through this->.
    // LocalAttribution derives from a fixed type and can call note() plainly.
    void event(const std::string& name, const Json& parameters) override {
        this->note("event", name + (parameters.isAbsent() ? "" : " " + parameters.write()));
    }
    void setUser(const std::string& id) override { this->note("setUser", id); }
    void setProperty(const std::string& name, const std::string& value) override {
        this->note("setProperty", name + " " + value);
    }
    void setCollecting(bool isOn) override { this->note("setCollecting", toText(isOn)); }
    /// A headless run has one only when its profile says so.
    std::string installation() const override {
        const RunProfile& profile = Session::current().profile();
        return profile.headless ? profile.device.userId : device().facts().userId;
    }
};

/// Every player has come without a campaign, so it has nothing to tell.
class LocalAttribution final : public LocalAnalytics<Attribution> {
public:
    explicit LocalAttribution(ServiceOutcome outcome) : LocalAnalytics("attribution", outcome) {}

    // The key is left out on purpose of the recorded call; only the application is noted.
    void start(const std::string& /*key*/, const std::string& application) override {
        note("start", application);
    }
    void setDebugging(bool isOn) override { note("setDebugging", toText(isOn)); }
    void advertRevenue(const Revenue& revenue, const Json& parameters) override {
        note("advertRevenue", format("{0} {1} {2} {3}", revenue.network, revenue.amount, revenue.currency,
                                     parameters.write()));
    }
};

class LocalOnlineServices final : public Local<OnlineServices> {
public:
    LocalOnlineServices() : Local("online") {}
    void start(const std::string& environment) override { note("start", environment); }
};

class LocalRemoteSettings final : public Local<RemoteSettings> {
public:
    // Values pass through three stores: remote_ from the profile, active_ once activated, and
    // defaults_ behind them. With "1" as the default and "2" as the remote value of a key, text()
    // gives "1" until a successful fetch() is followed by activate(), and "2" from then on.
    explicit LocalRemoteSettings(const ServicesProfile& profile)
        : Local("remoteSettings", profile.remoteSettings), remote_(profile.remoteValues) {}

    void setDefaults(Texts defaults) override { defaults_ = std::move(defaults); }
    void fetch(Handle<Object> owner, Answer<bool> answer) override {
        note("fetch");
        wasFetched_ = succeeds();
        this->answer(owner, std::move(answer), succeeds());
    }
    void activate(Handle<Object> owner, Answer<> answer) override {
        note("activate");
        // Without a successful fetch the active values stay as they were, yet the caller still
        // gets the answer. A fetch alone changes nothing that text() returns.
        if (wasFetched_) active_ = remote_;
        this->answer(owner, std::move(answer));
    }
    std::string text(std::string_view key) const override { return active_.get(key, defaults_.get(key)); }

private:
    const Texts remote_;
    Texts defaults_;
    Texts active_;
    bool wasFetched_ = false;
};

// --- Accounts and friends ---------------------------------------------------------------------------------

class LocalAccount final : public Local<Account> {
public:
    // A profile with the name "tester" and no id gets "local-tester". An empty name means that
    // there is no account, and signIn() then answers false.
    explicit LocalAccount(const ServicesProfile& profile)
        : Local("account"),
          accountName_(profile.accountName),
          accountId_(profile.accountId.empty() ? "local-" + profile.accountName : profile.accountId),
          picture_(profile.accountPicture) {}

    bool isSignedIn() const override { return isSignedIn_; }
    void signIn(Handle<Object> owner, Answer<bool> answer) override {
        note("signIn");
        const bool exists = !accountName_.empty();
        // Scheduled before the answer, so that id() and name() are filled by the time the caller
        // hears of the success. The "or" keeps a player signed in when a further attempt fails.
        deliveries().answer(*this, [this, exists] { isSignedIn_ = isSignedIn_ || exists; });
        this->answer(owner, std::move(answer), exists);
    }
    void signOut() override {
        note("signOut");
        isSignedIn_ = false;
    }
    // Checked on each call, so the three texts turn empty as soon as signOut() returns.
    std::string id() const override { return isSignedIn_ ? accountId_ : ""; }
    std::string name() const override { return isSignedIn_ ? accountName_ : ""; }
    std::string pictureAddress() const override { return isSignedIn_ ? picture_ : ""; }

    void reportScore(const std::string& board, std::int64_t score, Handle<Object> owner,
                     Answer<bool> answer) override {
        note("reportScore", board + " " + std::to_string(score));
        // The score itself is the fallback, so the first one on a board is stored even when it is
        // negative. After 500, a 300 leaves the 500 in place.
        best_.set(board, std::max(score, best_.get(board, score)));
        this->answer(owner, std::move(answer), true);
    }
    void reportAchievement(const std::string& achievement, double share, Handle<Object> owner,
                           Answer<bool> answer) override {
        note("reportAchievement", achievement + " " + toText(share));
        // The latest report replaces the one before, whether it is higher or lower.
        shares_.set(achievement, share);
        this->answer(owner, std::move(answer), true);
    }
    void advanceAchievement(const std::string& achievement, int steps, Handle<Object> owner,
                            Answer<bool> answer) override {
        // Recorded only. How many steps make up the whole isn't known here, so loadAchievements()
        // shows nothing of them.
        note("advanceAchievement", achievement + " " + std::to_string(steps));
        this->answer(owner, std::move(answer), true);
    }
    void loadAchievements(Handle<Object> owner, Answer<const Shares&> answer) override {
        // The answer gets a copy made now; reports that come in before it is delivered don't show
        // in it.
        this->answer(owner, std::move(answer), shares_);
    }
    void loadScores(const std::string& board, Handle<Object> owner,
                    Answer<const List<std::int64_t>&> answer) override {
        // Holds one score at most, the best of this run, and is empty for a board without a
        // report.
        List<std::int64_t> scores;
        if (best_.contains(board)) scores.add(best_.at(board));
        this->answer(owner, std::move(answer), scores);
    }
    void showScores(const std::string& board) override { note("showScores", board); }
    void showAchievements() override { note("showAchievements"); }

private:
    const std::string accountName_;
    const std::string accountId_;
    const std::string picture_;
    OrderedMap<std::string, std::int64_t> best_;  ///< of this run, by board
    Shares shares_;
    bool isSignedIn_ = false;
};

/// Takes notes, and nobody ever gets to sign in.
class LocalFriends final : public Local<Friends> {
public:
    LocalFriends() : Local("friends") {}

    void activate() override { note("activate"); }
    void event(const std::string& name, const Json& valueToSum, const Json& parameters) override {
        note("event", format("{0} {1} {2}", name, valueToSum.write(), parameters.write()));
    }
    void purchase(float amount, const std::string& currency, const Json& parameters) override {
        note("purchase", format("{0} {1} {2}", amount, currency, parameters.write()));
    }

    void signIn(const List<std::string>& permissions, Handle<Object> owner, Replied answer) override {
        cancel("signIn " + join(permissions, ","), owner, answer);
    }
    void signOut() override { note("signOut"); }
    // Stays null, in keeping with signIn(), which ends as cancelled.
    const Access* access() const override { return nullptr; }

    void share(const Link& link, Handle<Object> owner, Replied answer) override {
        cancel("share " + link.title + " " + link.address, owner, answer);
    }
    void invite(const Invitation& invitation, Handle<Object> owner, Replied answer) override {
        cancel("invite " + invitation.message, owner, answer);
    }
    // The fields don't go into the note; only the path does.
    void ask(const std::string& path, const List<Field>&, Handle<Object> owner, Replied answer) override {
        cancel("ask " + path, owner, answer);
    }

private:
    // Signing in, sharing, inviting and asking all end here. The reply has both the outcome and a
    // JSON text, so callers that look at either one see the cancellation.
    void cancel(const std::string& call, Handle<Object> owner, const Replied& answer) {
        note(call);
        this->answer(owner, answer, Reply{ServiceOutcome::Cancelled, R"({"cancelled":true})"});
    }
};

// --- Notifications ----------------------------------------------------------------------------------------

class LocalNotifications final : public Local<Notifications> {
public:
    explicit LocalNotifications(ServiceOutcome outcome) : Local("notifications", outcome) {}

    bool areAllowed() const override { return succeeds(); }
    void askPermission(Handle<Object> owner, Answer<bool> answer) override {
        note("askPermission");
        this->answer(owner, std::move(answer), succeeds());
    }
    void openSettings() override { note("openSettings"); }

    void addChannel(const NotificationChannel& channel) override { note("addChannel", channel.id); }
    void plan(Notification notification) override {
        note("plan", std::to_string(notification.id));
        // A plan replaces the one with the same id. This comes before the check of the time, so
        // planning id 7 for a past moment without a repeat leaves nothing planned under 7.
        cancel(notification.id);
        // A past moment is accepted when the notification repeats, as later turns are still to
        // come.
        if (notification.when > clock().now() || notification.repeat > Span())
            planned_.add(std::move(notification));
    }
    void cancel(int id) override {
        planned_.removeWhere([&](const Notification& planned) { return planned.id == id; });
    }
    void cancelAll() override { planned_.clear(); }
    void removeShown() override {}  // none ever is
    // A reference to the live list: plan() and cancel() change what the caller sees through it.
    const List<Notification>& planned() const override { return planned_; }
    std::optional<int> openedFrom() const override { return std::nullopt; }

private:
    List<Notification> planned_;
};

}  // namespace

std::unique_ptr<Adverts> makeLocalAdverts(std::string name, const ServicesProfile& profile,
                                          bool giveRewards) {
    return std::make_unique<LocalAdverts>(std::move(name), profile.adverts, giveRewards);
}
std::unique_ptr<NativeAdverts> makeLocalNativeAdverts(const ServicesProfile& profile) {
    // Follows the same setting of the profile as the full-screen adverts, so the two can't be
    // given different outcomes.
    return std::make_unique<LocalNativeAdverts>(profile.adverts);
}
std::unique_ptr<Consent> makeLocalConsent(const ServicesProfile& profile) {
    return std::make_unique<LocalConsent>(profile.consent);
}
std::unique_ptr<Purchases> makeLocalPurchases(const ServicesProfile& profile) {
    return std::make_unique<LocalPurchases>(profile);
}
std::unique_ptr<Analytics> makeLocalAnalytics(const ServicesProfile& profile) {
    return std::make_unique<LocalAnalytics<Analytics>>("analytics", profile.analytics);
}
std::unique_ptr<Attribution> makeLocalAttribution(const ServicesProfile& profile) {
    // Attribution has no outcome of its own in use here and goes by that of the analytics.
    return std::make_unique<LocalAttribution>(profile.analytics);
}
std::unique_ptr<Mediation> makeLocalMediation() {
    return std::make_unique<LocalMediation>();
}
std::unique_ptr<OnlineServices> makeLocalOnlineServices() {
    return std::make_unique<LocalOnlineServices>();
}
std::unique_ptr<RemoteSettings> makeLocalRemoteSettings(const ServicesProfile& profile) {
    return std::make_unique<LocalRemoteSettings>(profile);
}
std::unique_ptr<Account> makeLocalAccount(const ServicesProfile& profile) {
    return std::make_unique<LocalAccount>(profile);
}
std::unique_ptr<Friends> makeLocalFriends() {
    return std::make_unique<LocalFriends>();
}
std::unique_ptr<Notifications> makeLocalNotifications(const ServicesProfile& profile) {
    return std::make_unique<LocalNotifications>(profile.notifications);
}

// Returns a reference so that the game or a test can put its own sheet in. It is kept with the
// session and not in LocalPurchases, which looks it up anew for each purchase; while it is empty,
// purchases end without asking the player.
StoreSheet& localStoreSheet() {
    struct Held {
        StoreSheet sheet;
    };
    return sessionState<Held>().sheet;
}

}  // namespace engine
