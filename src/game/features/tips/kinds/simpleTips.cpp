/*
 * Holds the tips that need little more than a few lines of text, and registers them. Some are
 * chosen by the type of the object, others by a text key that comes with a string. Most are filled
 * by their setter before they are shown, but MysteryPlaceEntranceTip fills itself in show.
 */
#include "game/features/tips/kinds/simpleTips.h"

#include "game/core/app/GlobalData.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/beast/SaintTempleTables.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tower/LanguageMysteryPlace.h"
#include "game/features/tower/MysteryPlaceTemplate.h"
#include "game/features/tower/TowerInfo.h"
#include "game/widgets/skin/layout/BitmapDataCache.h"

using namespace ColorType;
using LanguageManager::getWord;

void CommonTip::setInfo(std::string_view title, const Texts& content)
{
    addMarkup(title);
    addLine();
    for (const auto& entry : content) {
        // Separates the entries with a blank line. Addresses are compared, not texts, so a later
        // entry equal to the first still gets its separator. With empty content, front() is never
        // reached.
        if (&entry != &content.front()) addStringToField(" ");
        addMarkup(entry);
    }
}

void GodsBfRewardTip::initTipStr()
{
    addMarkup(getWord("tarne.godsBf.awardBtnTip1"));
    addLine();
    addMarkup(getWord("tarne.godsBf.awardBtnTip2"));
    addLine();
    addMarkup(getWord("tarne.godsBf.awardBtnTip3"));
}

void ClubAwardTip::setTips(std::string_view mes)
{
    addCommonContent(getWord("qorv.core.view.tips.tipsItems.ClubAwardTip.lan0"));
    addLine();
    addCommonContent(mes);
}

void SaintTowerTip::setSaintTowerInfo(const SaintBeastTowerTemplateInfo* info)
{
    // Without a template the tip stays empty.
    if (!info) return;
    addStringToField(getWord("tarne.saintBeastTemple.stageStr", info->stageNum));
    addStringToField(getWord("tarne.saintBeastTemple.bossDes") + info->des);
}

void MysteryPlaceTip::setInfo(const MysteryPlaceTemplateInfo* info)
{
    using namespace LanguageMysteryPlace;
    if (!info) return;
    // The blanks leave room for the icon.
    addStringToField("    " + withNumber(FLOOR, info->floor), getTextFormat(YELLOW_FF, 14));
    addLine();
    addStringToField(info->description, getTextFormat(BLUE_9B, 13));

    addBlankLine();
    addCommonContent(CHALLENGE_AWARD, YELLOW_DD);
    // A floor without an item template shows 0 experience instead of losing the line.
    addCommonDescription(EXP, std::to_string(info->itemTemplate ? info->itemTemplate->exp() : 0));
    addCommonDescription(COPPER, std::to_string(info->numCopper));
    addCommonDescription(COIN, std::to_string(info->numCoin));

    addBlankLine();
    addCommonContent(CHALLENGE_CONDITION, YELLOW_DD);
    const auto& tower = game().towerInfo();
    // Reaching exactly the needed floor is enough. As long as there is no tower data, the
    // condition counts as unmet and is shown in red.
    const bool passed = tower && tower->maxPassFloorID >= info->needTowerFloor;
    addCommonContent(withNumber(TIP_OPEN_CONDITION, info->needTowerFloor), passed ? GREEN_3D : RED_FF);
    // The icon has a fixed position, in the room that the blanks before the floor title leave.
    addIconToField(skin::BitmapDataCache::getBitmapData("MysteryPlace.EXPTitleIcon"), {14, 13});
}

void MysteryPlaceEntranceTip::show(int w)
{
    // The text is added on the first showing that finds a background and no text yet. Later calls
    // find textArr_ filled and don't add it twice.
    if (bg_ && textArr_.empty()) {
        addStringToField(LanguageMysteryPlace::TITLE, getTextFormat(YELLOW_FF, 14));
        addLine();
        addMarkup(getWord("qorv.tarneTower.mysteryPlace.entrance"));
    }
    NewBaseDynamicTips::show(w);
}

void addSimpleTips(NewTipsUtil& tips)
{
    tips.addKind<CommonTipContent>([](CommonTipContent& text, const TipsExtraData&) {
        return filledTip(&CommonTip::setInfo, text.title, text.content);
    });
    tips.addKind<MysteryPlaceTemplateInfo>([](MysteryPlaceTemplateInfo& floor, const TipsExtraData&) {
        return filledTip(&MysteryPlaceTip::setInfo, &floor);
    });
    // Nothing is filled in here, because the tip writes its text in show.
    tips.addKind<MysteryPlaceEntranceInfo>(
        [](MysteryPlaceEntranceInfo&, const TipsExtraData&) { return BuiltTips{create<MysteryPlaceEntranceTip>()}; });

    tips.addTextKind("clubAwardTip", [](std::string_view text) { return filledTip(&ClubAwardTip::setTips, text); });
    // The string of the request is ignored, since this tip takes its text from the language table.
    tips.addTextKind("godsBfRewardTip", [](std::string_view) { return filledTip(&GodsBfRewardTip::initTipStr); });
    tips.addTextKind(TipsExtraData::TYPE_SIMPLE_HTML,
                     [](std::string_view text) { return filledTip(&SimpleHtmlTip::showInfo, text); });
}
