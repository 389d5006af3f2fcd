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

// A text with its links and colours. A link's `descript` is its text, and its `param4` is the position at which that
// begins.
struct RichTextBuildInfo {
    RichTextBuildInfo();
    RichTextBuildInfo(const RichTextBuildInfo&);
    RichTextBuildInfo& operator=(const RichTextBuildInfo&);
    ~RichTextBuildInfo();

    std::string message;
    std::vector<Ref<DeployItemInfo>> deployList;
    std::vector<RichTextFormatInfo> formatList;
};

// Reads the markup of messages: tokens of "{", a letter, its parameters and "}". A token without a meaning stays in the
// text as it is. Other players write these texts, so parse() accepts any text.
struct RichTextInfo : RichTextBuildInfo {
    // Replaces the earlier results. `chatItemType` is the line's channel: tokens of the letter "l", which link to web
    // addresses, count only in notices.
    void parse(std::string_view markup, int chatItemType = -1);

    // Returns a message as the player reads it.
    static std::string displayText(std::string_view markup);
};
