/*
 * Shows the selected language on a button and lets the player pick another from a list below it.
 * Each code passes through known, so selected_ is one of four values, and select updates the label
 * with it. Picking an option selects it, closes the list and then calls onChoice; a call of select
 * from elsewhere stays silent. The label is made in init, which must therefore run before select.
 */
#include "launcher/login/LanguageChoice.h"

namespace launcher {

std::string LanguageChoice::known(std::string_view code)
{
    const std::string language = lower(code);
    return language == "en" || language == "es" || language == "tr" ? language : "pt";
}

void LanguageChoice::init()
{
    auto button = createSmallButton("", 82, 54, 20);
    label_ = Ref<TextField>(cast<TextField>(button->child(0)));
    onClick(*button, [this] { toggleLanguageDropdown(); });
    add(button);
    select(selected_);
}

void LanguageChoice::select(std::string_view code)
{
    selected_ = known(code);
    label_->setText(capitals() + " v");
}

std::string LanguageChoice::capitals() const
{
    std::string code = selected_;
    // Works because known lets through only codes made of the letters a to z: 'p' - 'a' + 'A'
    // gives 'P'.
    for (char& c : code) c = static_cast<char>(c - 'a' + 'A');
    return code;
}

void LanguageChoice::toggleLanguageDropdown()
{
    // An open list is closed and dropped; the next press builds a new one.
    if (const auto open = std::exchange(dropdown_, nullptr)) {
        open->removeFromParent();
        return;
    }
    dropdown_ = create<Container>();
    dropdown_->move(-72, 58);
    add(dropdown_);
    addLanguageOption("PT - Portugues", "pt", 0);
    addLanguageOption("EN - English", "en", 1);
    addLanguageOption("ES - Espanol", "es", 2);
    addLanguageOption("TR - Turkce", "tr", 3);
    if (parent()) parent()->add(this); // brings the list in front of its neighbours
}

void LanguageChoice::addLanguageOption(std::string_view label, const std::string& code, int index)
{
    auto button = createSmallButton(label, 154, 36);
    button->setName(code);
    button->setY(38.0 * index);
    onClick(*button, [this, code] {
        select(code);
        toggleLanguageDropdown();
        // Must be set by the owner before an option can be picked, as calling an empty
        // std::function throws.
        onChoice();
    });
    dropdown_->add(button);
}

} // namespace launcher
