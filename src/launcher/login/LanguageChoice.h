#pragma once

#include "launcher/widgets.h"

namespace launcher {

// The button that shows the game's language, and the four to choose from. The launcher's own texts don't follow it.
class LanguageChoice : public Container {
public:
    void init() override;

    // "pt" for whatever isn't one of the four; letter case doesn't count.
    void select(std::string_view code);
    const std::string& selected() const { return selected_; }
    // As it is shown.
    std::string capitals() const;
    std::function<void()> onChoice;

    static std::string known(std::string_view code);

private:
    void toggleLanguageDropdown();
    void addLanguageOption(std::string_view label, const std::string& code, int index);

    std::string selected_ = "pt";
    Ref<TextField> label_;
    Ref<Container> dropdown_;
};

} // namespace launcher
