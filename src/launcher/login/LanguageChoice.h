#pragma once

#include "launcher/widgets.h"

namespace launcher {

// A button that shows the game's language and opens a list of the four languages. The launcher's own texts don't change
// with it.
class LanguageChoice : public Container {
public:
    void init() override;

    // Selects a language by its code, in any letter case. An unknown code selects "pt".
    void select(std::string_view code);
    const std::string& selected() const { return selected_; }
    // The selected code in capitals, such as "PT".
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
