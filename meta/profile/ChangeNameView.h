#pragma once

#include <functional>
#include <string_view>

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
class TextField;
}  // namespace engine

namespace QProject {

/// Asks for the name that the player has on leaderboards. The first is free, others cost gold.
class ChangeNameView : public View {
public:
    static constexpr int kShortest = 4, kLongest = 15;

    /// Word characters and spaces, and nothing that the table of bad words lists.
    static bool IsValidName(std::string_view name);
    /// Runs once, when it next closes by a button.
    static std::function<void()>& OnHide();

    // Set in the template.
    int changePrice = 500;
    Handle<TextField> inputName;
    Handle<Label> txtPlaceholder, txtPrice;
    Handle<Button> btnLater, btnAccept, btnChangeByGold;

    void OnAcceptClick() { Rename(0); }
    void OnChangeByGoldClick() { Rename(changePrice); }
    void OnLaterClick();

    void created() override;
    void enabled() override;
    void frame() override;

private:
    void Rename(int price);
    static void Close();
};

}  // namespace QProject
