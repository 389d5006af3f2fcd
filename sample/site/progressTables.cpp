// The tables of the quest with its reward, of the activities' timers, and of the buffs.

#include "atlas.h"
#include "runtime/base/numbers.h"
#include "site/site.h"

using namespace rt;
using namespace atlas;

namespace {

ByteWriter quests()
{
    constexpr int64_t none = 0;
    // The quest asks for one boar, and its link leads to where the boar stands.
    const std::string walk =
        "10##" + std::to_string(village) + "#" + numberText(boarPlace.x) + "#" + numberText(boarPlace.y);
    const std::string target = "{2,0," + std::to_string(boar) + ",1,'','Vença o javali ','" + walk + "'}";
    ByteWriter row;
    writeRow(row, int64_t{hunt}, 1, "O javali do lago", "", ""); // a quest of the main line
    writeRow(row, 0, 0, "", 0, 0, 0, none, 0);                   // for everybody, without conditions
    writeRow(row, none, none, "", "", "");                       // no other quest before or after it, at any time
    writeRow(row, int64_t{elder}, "Sem paz no lago não há festa. Você nos ajuda?", 0, "", "", 0); // no stories
    writeRow(row, int64_t{elder}, "Muito bem! As lanternas já podem subir.", 0, "", "");
    writeRow(row, std::to_string(hunt), "", 1, true, false); // id of its reward; shown, and handed in by the player
    writeRow(row, target, "", "", 0, "");
    return versionedTable(1, row);
}

ByteWriter rewards()
{
    ByteWriter out = table(1);
    writeRow(out, hunt, "{{" + std::to_string(copper) + "," + std::to_string(huntCopper) + "}}", "", "");
    return out;
}

// The table has no times: the server tells when the activities run.
ByteWriter timers()
{
    ByteWriter out = table(std::size(activities));
    for (const auto& activity : activities) writeRow(out, activity.id, activity.id, "", "", "", "", 0, 0, "", "");
    return out;
}

ByteWriter buffs()
{
    ByteWriter out = table(2);
    // The fields are id, level, effects, longest time, name, icon, description, and whether the buff is good.
    writeRow(out, 1, 1, "", "", 0, "Luz das lanternas", "1", "A festa aquece o coração.", true);
    writeRow(out, 2, 1, "", "", 0, "Chá da vila", "2", "Cada xícara dá ânimo.", true);
    return out;
}

} // namespace

void addProgressTables(ZipWriter& archive)
{
    archive.add("TaskTemplateList.txt", quests().view());
    archive.add("DropCatalogTemplateList.txt", rewards().view());
    archive.add("TimerTemplateList.txt", timers().view());
    archive.add("BuffOutBattleTemplateList.txt", buffs().view());
}
