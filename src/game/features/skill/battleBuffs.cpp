/*
 * Loads two battle tables, the buffs and their animations, and finds rows in them. The lookups
 * hand out pointers to rows that the tables hold. Animations have a second index from type to id,
 * so a search by type goes from type to id and then from id to row.
 */
#include "game/features/skill/battleBuffs.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"

namespace {
PerGame<Table<int, Ref<BattleBuffTemplateInfo>>> battleBuffs;
}

void BattleBuffTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto buff = create<BattleBuffTemplateInfo>();
        buff->setTemplateId(row.i32());
        buff->type = row.text();
        buff->effectType = row.text();
        const std::string beneficial = row.text();
        // The column is text, and just these two spellings count as true: "True" or "1" would make
        // the buff a debuff.
        buff->buffOrDebuff = beneficial == "true" || beneficial == "TRUE";
        buff->stackType = row.text();
        buff->effectValue = row.i32();
        buff->isShowIcon = row.flag();
        buff->name = row.text();
        buff->des = row.text();
        buff->setIconPath(row.text());
        battleBuffs->add(buff->templateId(), buff);
    });
}

BattleBuffTemplateInfo* BattleBuffTemplateList::getBattleBuff(int templateId)
{
    return rowAt(battleBuffs(), templateId);
}

namespace {
PerGame<Table<int, BattleBuffMovieTemplateInfo>> buffMovies;
PerGame<Table<std::string, int>> idsOfTypes;
} // namespace

void BattleBuffMovieTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        BattleBuffMovieTemplateInfo movie;
        movie.id = row.i32();
        movie.uniqueMovieId = row.i32();
        movie.uniquePriority = row.i32();
        movie.uniqueLayer = row.i32();
        movie.stackMovieId = row.i32();
        movie.stackPriority = row.i32();
        movie.stackLayer = row.i32();
        movie.popId = row.i32();
        movie.showTimes = row.i32();
        // Keeps the id that a type already has: when rows 5 and 9 name the same type, a search by
        // type gives row 5, though both can be found by id.
        idsOfTypes->addNew(row.text(), movie.id);
        buffMovies->add(movie.id, movie);
    });
}

const BattleBuffMovieTemplateInfo* BattleBuffMovieTemplateList::getBuffMovieInfo(int id)
{
    return buffMovies->find(id);
}

const BattleBuffMovieTemplateInfo* BattleBuffMovieTemplateList::getBuffMovieInfoByType(std::string_view type)
{
    const int* id = idsOfTypes->find(std::string(type));
    // An unknown type falls back to id 0, and the result is nullptr if the table has no such row.
    return buffMovies->find(id ? *id : 0);
}
