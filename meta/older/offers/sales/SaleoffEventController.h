#pragma once

#include <span>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The pack in that dialog: its texts are those of its template.
class EventPackObject : public Component {
public:
    Handle<Label> lblPrice, lblResourceAmount, lblSaleoffInfo;  ///< set in the template
    float defaultPriceOfBtn = 0;

    void Show();  ///< it turns and grows into place, if it has the tweens
    void Hide() {}
    void BtnBuyPack() {}
};

/// A sale of some days in a summer long past, in four countries.
class SaleoffEventController : public Component {
public:
    static constexpr int CURRENT_SALEOFF_EVENT_ID = 990;
    static constexpr std::string_view effectCountries[] = {"ID", "TH", "SG", "MY"};

    /// The sale's days, and its texts, which are in the player's language once they are set up.
    struct Event {
        Date m_dStartEventTime{2016, 8, 12}, m_dEndEventTime{2016, 8, 20};
        std::string m_sTitleEvent = "August sale-off event!";
        std::string m_sDescEvent = "Quick, quick, buy now!";
        std::string m_sDesctimeEvent = "Package available in {0}";
    };
    static Event& event();
    static void SetupEventText();

    static bool isValidCountries();
    static bool IsValidEventTime();

    // Set in the template.
    Handle<Label> eventTitle, eventDesc, eventEndDesc;
    Handle<EventPackObject> packageInfo;
    Handle<SceneObject> btnBack;

    void InitDataEvent();  ///< hides it; after the sale that is all
    void Show();
    void Hide();
    void OnBtnBack() { Hide(); }

    void frame() override;

private:
    Handle<TweenComponent> twScale, twScaleLabelTimer, twScalebtnBack;
    bool isShowed = false;
};

/// By the device's clock and the country that was found out.
bool IsWithin(const Date& start, const Date& end);
bool IsPlayerFrom(std::span<const std::string_view> countries);

}  // namespace QProject
