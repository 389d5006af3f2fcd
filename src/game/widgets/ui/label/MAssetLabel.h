#pragma once

#include "game/widgets/ui/label/staticText.h"

namespace ui {

// How a text looks. For another look make a new one: LabelStyle(formatWith(style.format(), ...), style.filters()).
class LabelStyle {
public:
    LabelStyle(TextFormat format, Filters filters = {}) : format_(std::move(format)), filters_(std::move(filters)) {}

    // Returns the style's format. As soon as one label has taken a named style with setStyle(), that style has letter
    // spacing 1 for everybody.
    TextFormat format() const;
    const Filters& filters() const { return filters_; }

private:
    friend class MAssetLabel;
    friend struct NamedStyle;

    TextFormat format_;
    Filters filters_;
    int number_ = 0; // from 1 for the named styles, 0 for all others
};

// A line of text in a style. It lets the pointer through, fits its text and keeps the side that `align` names in place.
class MAssetLabel : public TextField, public virtual IDispose {
public:
    MAssetLabel(std::string_view label, const LabelStyle& labelType, AutoSize align = AutoSize::centre);

    // Takes the style with letter spacing 1, and replaces all filters.
    void setStyle(const LabelStyle& style);
    // Takes the style with the letter spacing that it has. A style without filters leaves the label's filters as they
    // are.
    void setLabelType(const LabelStyle& style);
    void setValue(std::string_view label) { setText(label); }
    void setSize(int width, int height);

    // These count for text that is set afterwards.
    void setLeading(double leading) { setDefaultFormat({.leading = leading}); }
    void setLetterSpacing(double spacing) { setDefaultFormat({.letterSpacing = spacing}); }
    void setTextSize(double size) { setDefaultFormat({.size = size}); }

    void setMouseUnable();
    void dispose() override { removeFromParent(); }

    static const Filter GLOW_FILTER;
    static const LabelStyle LABELTYPE1, LABELTYPE2, LABELTYPE3, LABELTYPE4, LABELTYPE5, LABELTYPE6, LABELTYPE7,
        LABELTYPE8, LABELTYPE9, LABELTYPE10, LABELTYPE11, LABELTYPE12, LABELTYPE13, LABELTYPE14, LABELTYPE15,
        LABELTYPE16, LABELTYPE17, LABELTYPE18, LABELTYPE19, LABELTYPE20, LABELTYPE21, LABELTYPE22, LABELTYPE23,
        LABELTYPE24, LABELTYPE25, LABELTYPE26, LABELTYPE_001, LABELTYPE_002, LABELTYPE_003, LABELTYPE_004,
        LABELTYPE_006, LABELTYPE_005, LABELTYPE_008, LABELTYPE_010, LABELTYPE_011, LABELTYPE_012, LABELTYPE_013,
        LABELTYPE_014, LABELTYPE_0010, LABELTYPE_0011, LABELTYPE_0012, LABELTYPE_0013, LABELTYPE_0014, LABELTYPE_015,
        LABELTYPE_016, LABELTYPE_017, LABELTYPE_018, LABELTYPE_Panel_Title, LABELTYPE_01, LABELTYPE_02, LABELTYPE_03,
        LABELTYPE_04, LABELTYPE_05, LABELTYPE_06, LABELTYPE_07, LABELTYPE_08, LABELTYPE_09, LABELTYPE_10, LABELTYPE_11,
        LABELTYPE_12, LABELTYPE_13, LABELTYPE_14, LABELTYPE_007, LABELTYPE_15, LABELTYPE_16, LABELTYPE_17, LABELTYPE_18,
        LABELTYPE_19, LABELTYPE_20, LABELTYPE_21, LABELTYPE_22, LABELTYPE_23, LABELTYPE_24, LABELTYPE_25, LABELTYPE_26,
        LABELTYPE_27, INPUT_TITLE, LABELTYPE_009, PANEL_TITLE, LABELTYPE_28, LABELTYPE_29, LABELTYPE_30, LABELTYPE_31,
        LABELTYPE_32, LABELTYPE_33, LABELTYPE_34, TYPE_WHITE_YELLOW_GRADIENTGLOW, LABELTYPE_35, LABELTYPE_36,
        LABELTYPE_37, LABELTYPE_38, LABELTYPE_39, LABELTYPE_40, LABELTYPE_41, LABELTYPE_42, LABELTYPE_43, LABELTYPE_44,
        LABELTYPE_45, TYPE_WHITE_YELLOW_GRADIENTGLOW_2;
};

} // namespace ui
