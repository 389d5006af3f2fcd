#pragma once

#include "game/widgets/skin/Component.h"
#include "runtime/text/TextField.h"

namespace skin {

// A text with a look for each state of its node. A text or colour that is set directly lasts until the next state;
// setSkinContent() sets a text that stays.
class Label : public TextField, public ISkinnable, public virtual IDispose {
public:
    // FILTER_BLACK is the dark outline of light texts, FILTER_WHITE the light outline of black ones.
    static const Filters FILTER_BLACK;
    static const Filters FILTER_WHITE;
    // A plain format for callers. Labels don't use it: they take their node's.
    static const TextFormat DEFAULT_FORMAT;

    Label();

    const NodeRef& skin() const override { return skin_; }
    void setSkin(NodeRef node) override;

    // The state is "normal" at first. setState() ignores a state that the node lacks.
    const std::string& state() const { return state_; }
    void setState(std::string_view name);

    // Sets a marked-up text that replaces the node's own in all states. std::nullopt brings the node's text back.
    void setSkinContent(std::optional<std::string> content);
    // True removes the outline and keeps it away in later states. After false it comes back with the next state.
    void setNoFilterFlag(bool flag);

    // Whether the label takes the pointer. At first it doesn't.
    bool enabled() const { return takesPointer(); }
    void setEnabled(bool enabled) { setTakesPointer(enabled); }
    // The tooltip shows only while the label is enabled.
    void setTooltip(std::string text);
    void setTooltip(std::function<std::string()> text);
    void removeTooltip() { tip_ = nullptr; }
    static void setupToolTip(TipCalls::Show show, Callback<> hide);

    void dispose() override;

private:
    NodeRef skin_;
    std::string state_;
    std::optional<std::string> content_;
    Ref<HoverTip> tip_;
    bool noFilter_ = false;
};

} // namespace skin
