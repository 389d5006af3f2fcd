#include "game/features/skill/battleBuffs.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tables.h"

namespace BattleBuffTemplateList {

namespace {
PerGame<Table<int, Ref<BattleBuffTemplateInfo>>> buffs;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        const auto buff = create<BattleBuffTemplateInfo>();
        buff->setTemplateId(row.i32());
        buff->type = row.text();
        buff->effectType = row.text();
        const std::string beneficial = row.text();
        buff->buffOrDebuff = beneficial == "true" || beneficial == "TRUE";
        buff->stackType = row.text();
        buff->effectValue = row.i32();
        buff->isShowIcon = row.flag();
        buff->name = row.text();
        buff->des = row.text();
        buff->setIconPath(row.text());
        buffs->add(buff->templateId(), buff);
    });
}

BattleBuffTemplateInfo* getBattleBuff(int templateId)
{
    return rowAt(buffs(), templateId);
}

} // namespace BattleBuffTemplateList

namespace BattleBuffMovieTemplateList {

namespace {
PerGame<Table<int, BattleBuffMovieTemplateInfo>> movies;
PerGame<Table<std::string, int>> idsOfTypes;
} // namespace

void setup(ByteReader& in)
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
        idsOfTypes->addNew(row.text(), movie.id);
        movies->add(movie.id, movie);
    });
}

const BattleBuffMovieTemplateInfo* getBuffMovieInfo(int id)
{
    return movies->find(id);
}

const BattleBuffMovieTemplateInfo* getBuffMovieInfoByType(std::string_view type)
{
    const int* id = idsOfTypes->find(std::string(type));
    return movies->find(id ? *id : 0);
}

} // namespace BattleBuffMovieTemplateList
