#pragma once

#include "game/features/tips/NewBaseTips.h"
#include "runtime/base/text.h"

class NewTipsUtil;
struct MysteryPlaceTemplateInfo;
struct SaintBeastTowerTemplateInfo;

// A request for a CommonTip. Title and content are marked up.
struct CommonTipContent : Object {
    CommonTipContent(std::string title, Texts content) : title(std::move(title)), content(std::move(content)) {}

    std::string title;
    Texts content;
};

// A title over a list of paragraphs.
class CommonTip : public NewBaseDynamicTips {
public:
    void setInfo(std::string_view title, const Texts& content);
};

// A marked-up text, which is white where it has no colours of its own.
class SimpleHtmlTip : public NewBaseDynamicTips {
public:
    void showInfo(std::string_view msg) { addMarkup(msg); }
};

// The rewards of the battlefield of the gods.
class GodsBfRewardTip : public NewBaseDynamicTips {
public:
    GodsBfRewardTip() : NewBaseDynamicTips(290) {}
    void initTipStr();
};

class ClubAwardTip : public NewBaseDynamicTips {
public:
    void setTips(std::string_view mes) override;
};

// A stage of the saint beasts' tower. Callers build this tip themselves, and hand it to NewTipsUtil.
class SaintTowerTip : public NewBaseDynamicTips {
public:
    void setSaintTowerInfo(const SaintBeastTowerTemplateInfo* info);
};

// One floor of the mystery place.
class MysteryPlaceTip : public NewBaseDynamicTips {
public:
    void setInfo(const MysteryPlaceTemplateInfo* info);
};

class MysteryPlaceEntranceTip : public NewBaseDynamicTips {
public:
    void show(int w = -1) override;
};

void addSimpleTips(NewTipsUtil& tips);
