#pragma once

#include "ui/navigation/BaseView.h"

namespace QProject {

class NewLoading;

/// The screen that is shown while a scene loads. It stays open for the whole run; only its panels come and
/// go.
class Static_NewLoadingView : public BaseView {
public:
    enum class LoadingType : std::int32_t {
        First = 0,   ///< to the map, for the first time
        LoadIn = 1,  ///< into a battle
        LoadOut = 2  ///< back to the map
    };
    static void Show(LoadingType type);
    static void Hide();

    Handle<NewLoading> newLoading;  ///< set in the template

    void InitUI() override;

private:
    static Handle<Static_NewLoadingView> Open();  ///< none before the first loading
    void ShowPanel(LoadingType type);
};

}  // namespace QProject
