/*
 * Holds, for each game, the services and captions that widgets ask for, and sets the class styles
 * of the standard controls. setup() stores the services first and then writes the styles. It must
 * run before movieWrapperApi() and panelCloseEffect(), which dereference what it stored. The
 * captions have default texts and don't depend on it.
 */
#include "game/widgets/ui/UIManager.h"

#include "game/core/art/IMovieManager.h"
#include "game/core/common/PerGame.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/view/motion/IPanelCloseEffect.h"
#include "runtime/controls/ComboBox.h"
#include "runtime/controls/TextInput.h"
#include "runtime/controls/Toggle.h"

namespace ui {

namespace {

struct Library {
    // Held weakly, so the library doesn't keep the layer alive. The two services below are held by
    // strong references.
    Weak<Container> parent;
    Ref<IMovieManager> movies;
    Ref<IPanelCloseEffect> closeEffect;
    LanguageUI::Captions captions;
};
PerGame<Library> library;

void styleTexts()
{
    const TextFormat white = textFormat(12, 0xFFFFFF);
    for (auto* looks :
         {&Control::classStyles(), &CheckBox::classStyles(), &RadioButton::classStyles(), &ComboBox::classStyles(),
          &TextInput::classStyles(), &ListBox::classStyles(), &RowView::classStyles()})
        looks->set("textFormat", white);
    // Text in these two stays white when they are disabled.
    for (auto* looks : {&RadioButton::classStyles(), &ComboBox::classStyles()}) looks->set("disabledTextFormat", white);
}

// In the common art a part has one picture for each state: "control.thumb.over".
void styleParts()
{
    const struct {
        // A reference, so that set() changes the styles of the class itself and not a copy.
        ControlClass& looks;
        std::string part;
        std::string art;
    } parts[]{
        {CheckBox::classStyles(), "box", "checkBox"},     {CheckBox::classStyles(), "selectedBox", "checkedBox"},
        {ComboBox::classStyles(), "box", "comboBox"},     {ListBox::classStyles(), "background", "list"},
        {RowView::classStyles(), "row", "row"},           {RowView::classStyles(), "selectedRow", "selectedRow"},
        {ScrollBar::classStyles(), "upArrow", "upArrow"}, {ScrollBar::classStyles(), "downArrow", "downArrow"},
        {ScrollBar::classStyles(), "thumb", "thumb"},     {ScrollBar::classStyles(), "track", "track"},
    };
    // Ten parts with four states each give 40 styles. For the "box" of a CheckBox, the style
    // "box.over" becomes "control.checkBox.over". Style and art names can differ, as "selectedBox"
    // and "checkedBox" do.
    for (const auto& [looks, part, art] : parts)
        for (const char* state : {".up", ".over", ".down", ".disabled"})
            looks.set(part + state, "control." + art + state);
}

} // namespace

void UIManager::setup(Container& uiparent, IMovieManager& movieManager, IPanelCloseEffect& pce)
{
    library().parent = &uiparent;
    library().movies = &movieManager;
    library().closeEffect = &pce;
    styleTexts();
    styleParts();
}

Container* UIManager::PARENT()
{
    return library().parent.get();
}

IMovieManager& UIManager::movieWrapperApi()
{
    return *library().movies;
}

IPanelCloseEffect& UIManager::panelCloseEffect()
{
    return *library().closeEffect;
}

LanguageUI::Captions& LanguageUI::captions()
{
    // A reference into the library of the current game: changing a caption here leaves other games
    // alone.
    return library().captions;
}

} // namespace ui
