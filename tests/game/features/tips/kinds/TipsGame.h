#pragma once

#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "support/ShownGame.h"

using namespace ColorType;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

// Asks the tip service for tips and reads them.
struct TipsGame : ShownGame {
    static constexpr auto table = LoggedInGame::table;

    static Fields zeros(size_t count)
    {
        Fields fields;
        fields.bytes.resize(4 * count);
        return fields;
    }

    // Returns the lines of the main tip, or an empty list when there is none.
    Texts show(const Value& info, const TipsExtraData& data = {})
    {
        tips.show(info, nullptr, {}, data);
        stage.pass(160);
        return tips.shown().main ? textsIn(tip()) : Texts{};
    }
    template <class Tip, class Fill, class... Args> Texts showFilled(Fill Tip::*fill, const Args&... arguments)
    {
        return show(filledTip(fill, arguments...).main);
    }
    NewBaseDynamicTips& tip() const { return *tips.shown().main; }

    // Returns the first line that contains the text. colourOf() returns the colour with which the text begins.
    TextField& lineWith(std::string_view text) const
    {
        for (auto* line : all<TextField>(tip()))
            if (line->text().find(text) != std::string::npos) return *line;
        throw Error("no line has " + std::string(text));
    }
    uint32_t colourOf(std::string_view text) const
    {
        const auto& line = lineWith(text);
        const std::string before = line.text().substr(0, line.text().find(text));
        return line.formatAt(static_cast<int>(utf16Length(before))).color.value_or(0);
    }

    NewTipsUtil& tips = NewTipsUtil::getInstance();
};
