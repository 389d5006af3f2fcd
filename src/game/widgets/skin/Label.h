#pragma once

#include "game/widgets/skin/Component.h"
#include "runtime/text/TextField.h"

namespace skin {

// A text with a look for each state of its node. Text and colour set directly hold until the next state; skinContent
// stays.
class Label : public TextField, public ISkinnable, public virtual IDispose {
public:
    // The outlines of light and of black texts.
    static const Filters FILTER_BLACK;
    static const Filters FILTER_WHITE;
    // For callers: a label takes its node's.
    static const TextFormat DEFAULT_FORMAT;

    Label();

    const NodeRef& skin() const override { return skin_; }
    void setSkin(NodeRef node) override;

    // "normal" at first. A state that the node lacks changes nothing.
    const std::string& state() const { return state_; }
    void setState(std::string_view name);

    // Shown instead of the node's own text, which none brings back. Marked up.
    void setSkinContent(std::optional<std::string> content);
    // True takes the outline away for good; after false it comes back with the next state.
    void setNoFilterFlag(bool flag);

    // Whether it takes the pointer; not at first.
    bool enabled() const { return takesPointer(); }
    void setEnabled(bool enabled) { setTakesPointer(enabled); }
    // Shown only while enabled.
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
