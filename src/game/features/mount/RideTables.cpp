/*
 * Keeps the rows of the mount tables in memory and answers lookups by id, level or value. Every
 * loader empties its store first and then takes the columns of a row one after another, so the
 * order of the reads is the row format: a read that is added, dropped or moved shifts all columns
 * behind it. Row lookups hand out pointers or references to what is stored, so don't keep one
 * across a reload, which drops the old rows.
 */
#include "game/features/mount/RideTables.h"

#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/text/GameNameUtil.h"
#include "runtime/base/dates.h"
#include "runtime/base/lists.h"
#include "runtime/base/text.h"

namespace {

PerGame<Table<int, Ref<RideTemplateInfo>>> mounts;
PerGame<Table<int, RideUpLevTemplateInfo>> rideLevels;
PerGame<RideStyleCardTemplateList::Cards> cards;
PerGame<Table<int, RideGrowTemplateInfo>> growth;
PerGame<Table<int, Ref<RidePractiseTemplateInfo>>> tracks;
PerGame<Table<int, RidePractiseLevelTemplateInfo>> trackLevels;
// These lists are scanned from the front, so where several rows fit, their order decides which one
// answers.
PerGame<RowList<RideEqualityTemplateInfo>> bands;
PerGame<RowList<RideLoyaltyTemplateInfo>> loyalties;
PerGame<RowList<RideLoyaltyCultureTemlateInfo>> loyaltyCosts;

} // namespace

// --- Mounts and their levels ---

void RideTemplateList::setData(ByteReader& in)
{
    mounts->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto mount = create<RideTemplateInfo>();
        mount->id = row.i32();
        mount->setTemplateId(mount->id);
        mount->name = row.text();
        mount->setPicPath(std::to_string(row.i32()));
        mount->speed = row.i32();
        // addNew() keeps the row that came first when an id occurs twice. The practice tables use
        // add() instead, which lets the later row win.
        mounts->addNew(mount->id, mount);
    });
}

const RideTemplateInfo* RideTemplateList::getInfo(int id)
{
    return rowAt(mounts(), id);
}

void RideUpLevTemplateList::setData(ByteReader& in)
{
    rideLevels->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideUpLevTemplateInfo level;
        level.lev = row.i32();
        level.needValue = row.i32();
        rideLevels->addNew(level.lev, level);
    });
}

const RideUpLevTemplateInfo* RideUpLevTemplateList::getTemp(int lev)
{
    return rideLevels->find(lev);
}

int RideUpLevTemplateList::getNeed(int lev)
{
    const auto* level = getTemp(lev);
    return level ? level->needValue : 0;
}

// --- Look cards ---

void RideStyleCardTemplateInfo::praseData(ByteReader& row)
{
    cardId = row.i32();
    setTemplateId(cardId);
    name = row.text();
    pAttack = row.i32();
    mAttack = row.i32();
    pDefence = row.i32();
    mDefence = row.i32();
    life = row.i32();
    speed = row.i32();
    color = row.i8();
    desc_ = row.text();
    ridePath = row.i32();
    // The model number serves twice: as text it is the picture path, as a number it is what
    // getTemplateByModeId() searches for.
    setPicPath(std::to_string(ridePath));
    setIconPath(row.text());
    uiPos = row.i32();
    uiXGrap = row.i32();
    yGrap = row.i32();
    dropSource = row.text();
    itemTemplateId = row.i32();
    posType = row.i32();
    archieveType = row.i32();
    // The release date is a single text column of whole numbers joined by colons.
    released_ = localTime(intList(row.text(), ":"));
    needActiviteCondition = row.i32() == 1;
    manOffset.x = row.i32();
    manOffset.y = row.i32();
}

std::string RideStyleCardTemplateInfo::desc() const
{
    return GameNameUtil::replaceGameName(desc_);
}

bool RideStyleCardTemplateInfo::judgeCanShow(const std::vector<int>& hadCardList) const
{
    // This comes before the test for ownership, so a look that is not released yet stays hidden
    // even from a player who owns its card. A look without a release date relies on an invalid
    // date not comparing as later than now.
    if (released_ > GameTime::currServerDate()) return false;
    return !needActiviteCondition || holds(hadCardList, cardId);
}

void RideStyleCardTemplateList::setData(ByteReader& in)
{
    cards->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto card = create<RideStyleCardTemplateInfo>();
        card->praseData(row);
        cards->push_back(card);
    });
    // The searches below take the first match and the pages are cut from this list, so both follow
    // `uiPos` and not the order of the rows in the file.
    sortBy(cards(), asc(&RideStyleCardTemplateInfo::uiPos));
}

// The reference is to the live list: sorting or erasing through it changes what every later
// search, count and page sees.
RideStyleCardTemplateList::Cards& RideStyleCardTemplateList::styleList()
{
    return cards();
}

RideStyleCardTemplateInfo* RideStyleCardTemplateList::getTemplateInfo(int cardId)
{
    return firstWith(cards(), &RideStyleCardTemplateInfo::cardId, cardId);
}

// Cards can share a model. The one with the lowest `uiPos` is returned then.
RideStyleCardTemplateInfo* RideStyleCardTemplateList::getTemplateByModeId(int modeId)
{
    return firstWith(cards(), &RideStyleCardTemplateInfo::ridePath, modeId);
}

RideStyleCardTemplateInfo* RideStyleCardTemplateList::getInfoByItemTemplateId(int id)
{
    return firstWith(cards(), &RideStyleCardTemplateInfo::itemTemplateId, id);
}

int RideStyleCardTemplateList::getEnableListLength(const std::vector<int>& hadCardList)
{
    // Uses the same test as getCurPageList(), so the number of pages worked out from this count
    // agrees with the pages themselves.
    return static_cast<int>(
        std::ranges::count_if(cards(), [&](const auto& card) { return card->judgeCanShow(hadCardList); }));
}

// Skips the visible cards of the earlier pages, then takes cards until the page has its number of
// visible ones. Take cards A to E with B and E hidden, and two cards a page. Page 0 is A, B, C, as
// B rides along uncounted. Page 1 starts behind C and runs to the end: D, E. Page 2 would have to
// skip four visible cards, but there are only three, so it starts at A again.
RideStyleCardTemplateList::Cards RideStyleCardTemplateList::getCurPageList(int pageNum, int pageItemNum,
                                                                           const std::vector<int>& hadCardList)
{
    // Returns the place behind the visible card number `count`, or `otherwise` when there are fewer.
    const auto past = [&](Cards::iterator from, int64_t count, Cards::iterator otherwise) {
        // A hidden card fails the first test, so `count` is not lowered for it. A `count` of 0
        // drops to -1 at the first visible card and never matches, which is how page 0 gets
        // `otherwise`, the beginning.
        for (; from != cards->end(); ++from)
            if ((*from)->judgeCanShow(hadCardList) && --count == 0) return from + 1;
        return otherwise;
    };
    // Widened before the multiplication, because the product of two large ints would overflow.
    const auto first = past(cards->begin(), int64_t{pageNum} * pageItemNum, cards->begin());
    return {first, past(first, pageItemNum, cards->end())};
}

// --- Training ---

void RideGrowTemplateList::setData(ByteReader& in)
{
    growth->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideGrowTemplateInfo step;
        step.growNum = row.i32();
        step.needPointNum = row.i32();
        step.pAttack = row.i32();
        step.mAttack = row.i32();
        step.pDefence = row.i32();
        step.mDefence = row.i32();
        growth->addNew(step.growNum, step);
    });
}

const RideGrowTemplateInfo* RideGrowTemplateList::getInfo(int growValue)
{
    return growth->find(growValue);
}

int RideGrowTemplateList::getNeedPoint(int growValue)
{
    const auto* step = getInfo(growValue);
    // A missing step and a step that costs nothing both give 0. Use getInfo() to tell them apart.
    return step ? step->needPointNum : 0;
}

// --- Practice ---

void RidePractiseTemplateList::setData(ByteReader& in)
{
    tracks->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto track = create<RidePractiseTemplateInfo>();
        track->setTemplateId(row.i32());
        track->setPicPath(row.text());
        track->attributeType = row.i32();
        // Unlike addNew(), this replaces an earlier row with the same id.
        tracks->add(track->templateId(), track);
    });
}

const RidePractiseTemplateInfo* RidePractiseTemplateList::getTemplate(int id)
{
    return rowAt(tracks(), id);
}

int RidePractiseLevelTemplateInfo::getAttributeByType(int type) const
{
    // The order must match RideAttribute, whose numbers start at 1: type 1 reads index 0,
    // `pAttack`, and type 5 reads index 4, `life`. Types 0 and 6 fall outside and give 0.
    const int values[RideAttribute::count]{pAttack, mAttack, pDefense, mDefense, life};
    return type >= 1 && type <= RideAttribute::count ? values[type - 1] : 0;
}

void RidePractiseLevelTemplateList::setData(ByteReader& in)
{
    trackLevels->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RidePractiseLevelTemplateInfo level;
        level.level = row.i32();
        level.needValue = row.i32();
        level.pAttack = row.i32();
        level.mAttack = row.i32();
        level.pDefense = row.i32();
        level.mDefense = row.i32();
        level.life = row.i32();
        // One text column holds all bonuses as pairs of type and value. If a type is repeated, its
        // last value stays.
        for (const auto& [type, value] : intPairs(row.text())) level.additionDic[type] = value;
        trackLevels->add(level.level, level);
    });
}

const RidePractiseLevelTemplateInfo* RidePractiseLevelTemplateList::getTemplate(int level)
{
    return trackLevels->find(level);
}

// --- For the mount module ---

void RideEqualityTemplateList::setData(ByteReader& in)
{
    bands->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideEqualityTemplateInfo band;
        band.equalityType = row.i8();
        band.startGrowValue = row.i32();
        band.endGrowValue = row.i32();
        bands->add(band);
    });
}

int RideEqualityTemplateList::getEquality(int growValue)
{
    // Both ends belong to a band, so with bands 0 to 10 and 10 to 20 the value 10 goes to
    // whichever row comes first.
    for (const auto& band : bands())
        if (band.startGrowValue <= growValue && growValue <= band.endGrowValue) return band.equalityType;
    return 0;
}

void RideLoyaltyTemplateList::setData(ByteReader& in)
{
    loyalties->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideLoyaltyTemplateInfo loyalty;
        loyalty.loyaltyNum = row.i32();
        loyalty.needNum = row.i32();
        loyalty.force = row.i32();
        loyalty.magic = row.i32();
        loyalty.armor = row.i32();
        loyalty.life = row.i32();
        loyalties->add(loyalty);
    });
}

const RideLoyaltyTemplateInfo& RideLoyaltyTemplateList::getInfo(int loyaltyLv)
{
    // Static, because the function returns a reference that must outlive the call.
    static constexpr RideLoyaltyTemplateInfo none;
    const auto* loyalty = loyalties->first(&RideLoyaltyTemplateInfo::loyaltyNum, loyaltyLv);
    return loyalty ? *loyalty : none;
}

void RideLoyaltyCultureTemlateList::parseData(ByteReader& in)
{
    loyaltyCosts->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        RideLoyaltyCultureTemlateInfo cost;
        cost.loyaltyValue = row.i32();
        cost.needAmima = row.i32();
        cost.totalNum = row.i32();
        loyaltyCosts->add(cost);
    });
}

const RideLoyaltyCultureTemlateInfo* RideLoyaltyCultureTemlateList::getInfo(int loyaltyNum)
{
    return loyaltyCosts->first(&RideLoyaltyCultureTemlateInfo::loyaltyValue, loyaltyNum);
}

// Needs rows with rising `totalNum` and loyalty values that go up by one. With totals 10, 30 and
// 60 for loyalty 1, 2 and 3, a total of 30 meets its row exactly and gives 2. A total of 40 stops
// at the row of 60, which is not paid in full, and gives 3 - 1 = 2. A total of 5 gives 0.
int RideLoyaltyCultureTemlateList::getLvByTotal(int total)
{
    for (const auto& cost : loyaltyCosts())
        if (cost.totalNum >= total) return cost.totalNum == total ? cost.loyaltyValue : cost.loyaltyValue - 1;
    return 0;
}
