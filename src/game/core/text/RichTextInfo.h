#pragma once

#include "game/core/common/game.h"
#include "runtime/text/TextFormat.h"

class DeployItemInfo;

// How a stretch of a text looks. Positions and lengths count UTF-16 units.
struct RichTextFormatInfo {
    static constexpr int toTheEnd = -1;

    int index = 0;
    int length = 0;
    TextFormat textFormat;
};

// A text with its links and colours. A link's `descript` is its text, and its `param4` where that begins.
struct RichTextBuildInfo {
    RichTextBuildInfo();
    RichTextBuildInfo(const RichTextBuildInfo&);
    RichTextBuildInfo& operator=(const RichTextBuildInfo&);
    ~RichTextBuildInfo();

    std::string message;
    std::vector<Ref<DeployItemInfo>> deployList;
    std::vector<RichTextFormatInfo> formatList;
};

// Reads the markup of messages: tokens of "{", a letter, its parameters and "}". What is no token, or has no meaning,
// stays as it stands. Strangers write these texts, and any of them is taken.
struct RichTextInfo : RichTextBuildInfo {
    // Replaces the earlier results. `chatItemType` is the line's channel: only notices may link to addresses by "l".
    void parse(std::string_view markup, int chatItemType = -1);

    // What the player reads of a message.
    static std::string displayText(std::string_view markup);
};
