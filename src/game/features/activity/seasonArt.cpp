/*
 * Finds the art files for the icon of a seasonal event. The table is searched from the top, and
 * the text of the first row with the id is split at its commas into the list that the caller gets.
 */
#include "game/features/activity/seasonArt.h"

#include "game/features/activity/ActivityIconType.h"

using namespace ActivityIconType;

namespace {

constexpr struct {
    int id;
    // Several names are separated by a comma without a space, and their order is kept.
    // NEW_YEAR_LOGIN gives pickWood.swf first and newYearLogin.swf second.
    std::string_view files;
} seasons[]{
    {ACC_CONSUME, "accConsume.swf"},
    {AUTUMN_BRENN, "special.swf"},
    {AUTUMN_QUELLOR, "special.swf"},
    {BLESS, "bless.swf"},
    {BLESSING_COME, "blessingCome.swf"},
    {BREAK_EGG, "breakEgg.swf"},
    {BRIDGE_DEFENSE, "bridgeDefense.swf"},
    {CATCH_FISH, "catchFish.swf"},
    {CAT_COME, "catCome.swf"},
    {CHARGE_FEEDBACK, "chargeFeedback.swf"},
    {CHARGE_FEEDBACK_ZENFO, "chargeFeedbackZenfo.swf"},
    {CHILDREN_DAY, "children.swf"},
    {CHRISTMAS, "christmas.swf"},
    {CHRISTMAS_SCROLL, "christmasScroll.swf"},
    {CIRCLE_CHARGE, "circleCharge.swf"},
    {CIRCLE_SPEND, "circleSpend.swf"},
    {CONSUME_GIFT, "consumeGift.swf"},
    {COUPLE, "couple.swf"},
    {DOUBLE_NINTH, "doubleNinth.swf"},
    {DRAGON_BOAT, "dragonBoat.swf"},
    {DRAGON_TRANSPORT, "exchangeActivity.swf"},
    {EVERYDAY_ACC, "everydayAcc.swf,everydayAccZenfo.swf"},
    {EVERYDAY_CHARGE, "everydayCharge.swf"},
    {EVERYDAY_GIFT, "everydayGift.swf"},
    {EXCHANGE_COMMON, "exchangeActivity.swf"},
    {FETE_DAY, "exchangeActivity.swf"},
    {GROUP_BUY, "groupBuy.swf"},
    {HALLOWEEN, "halloween.swf"},
    {HEARTTHROB, "heartthrob.swf"},
    {JIAOZI_EXCHANGE, "exchangeActivity.swf"},
    {LUCKY_DICE, "luckyDice.swf"},
    {LUCK_CARD, "luckCard.swf"},
    {LUCK_SCROLL, "luckScroll.swf"},
    {MERGE_SERVER, "mergeServer.swf"},
    {MID_AUTUMN, "exchangeActivity.swf"},
    {MOTHER_DAY, "motherDay.swf"},
    {NATIONAL_DAY, "nationalDay.swf"},
    {NEW_YEARS_DAY, "newYearsDay.swf"},
    {NEW_YEARS_EVE, "exchangeActivity.swf"},
    {NEW_YEAR_LOGIN, "pickWood.swf,newYearLogin.swf"},
    {PALACE_RANK, "palaceRank.swf"},
    {PICK_WOOD, "pickWood.swf"},
    {RING_UP, "ringUpActivity.swf"},
    {RUYI_EXCHANGE, "exchangeActivity.swf"},
    {SB_HUNT, "sbHunt.swf"},
    {SEARCH_RABBIT, "searchRabbit.swf"},
    {SINGLES, "singles.swf"},
    {SPECIAL_BRENN, "specialBrenn.swf"},
    {SPRING_EVE_COUNT_DOWN, "springEveCountDown.swf"},
    {SPRING_FESTIVAL_CALL_ON, "springFestivalCallOn.swf"},
    {SPRING_FESTIVAL_COUPLETS_COLLECT, "springCoupletsCollect.swf"},
    {SPRING_FESTIVAL_LOGIN, "springFestivalLogin.swf"},
    {SUMMER_QUELLOR, "summerQuellor.swf"},
    {SUMMER_WELFARE, "summerFeelBack.swf"},
    {TEACHER_DAY, "teacherDay.swf"},
    {THANKS_FEEDBACK, "thanksFeedback.swf"},
    {THANKS_GIVING, "thanksGiving.swf"},
    {VALENTINES, "valentines.swf"},
};

} // namespace

rt::Texts seasonArtFiles(int iconId)
{
    // The row for EVERYDAY_ACC splits into two names, while a text without a comma, such as that
    // for BLESS, gives a list of one.
    for (const auto& [id, files] : seasons)
        if (id == iconId) return rt::split(files, ",");
    return {};
}
