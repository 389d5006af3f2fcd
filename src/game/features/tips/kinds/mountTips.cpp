/*
 * Fills the tips for mounts, tracks of practice and style cards, and registers them by the type of
 * the object. Each setter writes its lines from top to bottom, so the order of the calls is the
 * layout. RideInfoTip adds no text at all.
 */
#include "game/features/tips/kinds/mountTips.h"

#include "game/core/common/types/CategoryType.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/BaseItemTip.h"
#include "game/features/tips/tipTexts.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

// Stops at the first table row that is absent, keeping what was added so far. An unknown track
// leaves the tip empty, an unknown level leaves just the title, and at the last level the part
// about the next one is left out.
void RidePractiseInfoTip::setRidePractiseInfo(const RidePractiseInfo& info)
{
    const auto* track = RidePractiseTemplateList::getTemplate(info.id);
    if (!track) return;
    const std::string name = getWord("ride.attribute" + std::to_string(track->attributeType));
    const auto addValue = [&](const RidePractiseLevelTemplateInfo& level) {
        addMarkup(getWord("ride.practiseAttribute", name, level.getAttributeByType(track->attributeType)));
    };
    addPlainTitle(name);

    const auto* level = RidePractiseLevelTemplateList::getTemplate(info.level());
    if (!level) return;
    addMarkup(getWord("ride.practiseProgress", info.progress(), level->needValue));
    addValue(*level);

    const auto* next = RidePractiseLevelTemplateList::getTemplate(info.level() + 1);
    if (!next) return;
    addMarkup(" ");
    addMarkup(getWord("ride.practiseNextLevel"));
    addValue(*next);
}

void RideStyleCardTip::setCardTemplate(const RideStyleCardTemplateInfo& card)
{
    const auto word = [](int number) { return tipWord("RideStyleCardTip.lan" + std::to_string(number)); };
    // The card's colour is one lower than the matching quality, so colour 0 asks for quality 1.
    addCommonTitle(card.name, CategoryType::getQualityColor(card.color + 1));
    addBlankLine();

    addCommonContent(word(0), YELLOW_DD);
    // The labels are words 1 to 5, counted along with the values, so the order of this list must
    // match the numbering of the words.
    int label = 1;
    for (const int value : {card.pAttack, card.mAttack, card.pDefence, card.mDefence, card.life})
        addCommonDescription(word(label++), "", " +" + std::to_string(value));
    // Speed is stored in hundredths of a percent: 250 is shown as 2.5 percent.
    addCommonDescription(word(6), "", " +" + numberText(card.speed / 100.0) + "%");
    addBlankLine();

    addCommonContent(word(7), YELLOW_DD);
    // In the card's description each "{1}" stands for a line break.
    addCommonContent(replaceAll(card.desc(), "{1}", "\n"));
    addBlankLine();
    if (hasOperatorLine(card.itemTemplateId)) {
        addMarkup(getWord("qorv.common.itemDescriptionSpecial"));
        addBlankLine();
    }

    addCommonContent(word(8), YELLOW_DD);
    addCommonContent(card.dropSource);
}

void addMountTips(NewTipsUtil& tips)
{
    tips.addKind<RideInfo>(
        [](RideInfo& mount, const TipsExtraData&) { return filledTip(&RideInfoTip::setInfo, mount); });
    tips.addKind<RidePractiseInfo>([](RidePractiseInfo& track, const TipsExtraData&) {
        return filledTip(&RidePractiseInfoTip::setRidePractiseInfo, track);
    });
    tips.addKind<RideStyleCardTemplateInfo>([](RideStyleCardTemplateInfo& card, const TipsExtraData&) {
        return filledTip(&RideStyleCardTip::setCardTemplate, card);
    });
}
