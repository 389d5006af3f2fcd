#include "game/core/common/types/EffectType.h"
#include "game/core/module/ModuleType.h"
#include "gear.h"
#include "site/site.h"

using namespace rt;

namespace {

constexpr std::string_view configuration = R"(<root><config>
  <SITE value=""/>
  <SITE_CLIENT value=""/>
  <LANGUAGE value=""/>
  <CACHELOCAL value="false"/>
  <LOADINGFILE value="swf/loading.swf"/>
  <FILTERWORD value="filterWord.txt"/>
  <GAMENAME value="Tarne"/>
</config></root>)";

constexpr std::string_view versions = R"(<root><update><version value="1"/></update></root>)";

// Stands in for the operator's shop and social pages.
constexpr std::string_view page = R"(<!doctype html><html lang="pt"><meta charset="utf-8"><title>Festa</title>
<body style="background:#17100d; color:#f6e7c1; font:20px sans-serif; text-align:center; padding:4em">
<h1>Vila das Lanternas</h1><p>Aqui fica uma página do operador.</p></body></html>)";

ByteWriter partners()
{
    ByteWriter out = table(1);
    writeRow(out, 1, "Mei", 3, false);             // career; a woman
    writeRow(out, 0, 0, 0, 0, 0, 0);               // no figure, no price, no skills
    writeRow(out, 8, 12, 8, 300);                  // strength, intellect, armour, life
    for (int i = 0; i < 18; ++i) writeRow(out, 0); // growth and chances
    writeRow(out, "Vamos juntos!");
    writeRow(out, 0, 0, 0, 0, 0, 0, 0); // no talents, no joint skill
    return out;
}

ByteWriter settings()
{
    constexpr std::pair<std::string_view, int> rows[]{
        {"Sem som", 0}, {"Música", 5},       {"Sons", 7},         {"Habilidades", 0}, {"Efeitos da cena", 0},
        {"Boatos", 0},  {"Sem amizades", 0}, {"Sem convites", 0}, {"Sem duelos", 0},
    };
    ByteWriter out = table(std::size(rows));
    for (int id = 1001; const auto& [name, value] : rows) writeRow(out, id++, name, 0, value); // all are basic
    return out;
}

// What the mall sells. Each ware is also a row of the items' table.
constexpr struct {
    int item;
    std::string_view name;
    int icon, quality, mark, currency, price;
    std::string_view description = {};
} wares[]{
    {atlas::tea, "Chá de jasmim", 10, 2, 1, 1, 200, "Um clique duplo, e está bebido."},
    {atlas::amulet, "Amuleto da lua", 5, 4, 0, 3, 25, "Brilha nas noites de festa."},
    {atlas::vipCard, "Cartão VIP semestral", 3, 5, 2, 2, 88},
    {354001, "Sandália das nuvens", 4, 3, 0, 2, 2},
};

// The table of items: the wares, the equipment, and the rewards of a fight.
ByteWriter items()
{
    struct Item {
        int id;
        std::string_view name;
        int icon, quality;
        std::string_view description = {};
        int model = 0;
        int subCategory = 0; // only equipment has one
    };
    std::vector<Item> rows{
        {atlas::copper, "Cobre", 1, 0},
        {atlas::experience, "Exp", 1, 0},
        {atlas::tusk, "Presa de javali", 2, 1},
    };
    for (const auto& ware : wares) rows.push_back({ware.item, ware.name, ware.icon, ware.quality, ware.description});
    for (const auto& piece : atlas::gear)
        rows.push_back({piece.id, piece.name, piece.icon, piece.quality, "", piece.model, piece.place + 1});

    ByteWriter out = table(static_cast<int>(rows.size()));
    for (const auto& item : rows) {
        writeRow(out, item.id, item.name, item.model, item.icon, item.description);
        writeRow(out, item.subCategory > 0 ? 1 : 3, item.subCategory, item.quality); // equipment, or a prop
        writeRow(out, 1, 0, 0);                                                      // for everybody
        writeRow(out, 99, 0, 0, 0, 0);                                               // stack; no trader deals in it
        for (int flag = 0; flag < 5; ++flag) out.i8(0);
        writeRow(out, "", "", "", "", 0, ""); // it never expires
    }
    return out;
}

ByteWriter mall()
{
    ByteWriter out = table(std::size(wares));
    int id = 0;
    for (const auto& ware : wares) {
        writeRow(out, ++id, "1", ware.item); // on the first tab
        writeRow(out, static_cast<int8_t>(ware.mark), static_cast<int8_t>(ware.currency));
        writeRow(out, ware.price, ware.price, id, 99); // price before and now, order, most at once
    }
    return out;
}

// The table of effects.
ByteWriter movies()
{
    constexpr int ids[]{EffectType::ITEM_LOADING, EffectType::ACTIVITY_ICON_EFFECT,
                        EffectType::HAVE_MAILS,   atlas::doorEffect,
                        atlas::clickEffect,       atlas::slashEffect,
                        atlas::burstEffect};
    ByteWriter out = table(std::size(ids));
    for (const int id : ids) {
        const bool once = id > atlas::doorEffect && id <= atlas::burstEffect;
        writeRow(out, id, 0, 0, id, 1, 0);       // id, offset, package, copies, spread
        writeRow(out, once ? -1 : INT32_MAX, 0); // milliseconds for which it repeats; blends as usual
        writeRow(out, false, 0, false);          // stands still, nothing follows it, not on a figure
        writeRow(out, int8_t{4}, 0);             // in the folder "other"; no fading
    }
    return out;
}

ByteWriter systems()
{
    ByteWriter rows;
    const int count = writeActivitySystems(rows);
    return versionedTable(count, rows);
}

// A single row: the map's preview and the modules' art are loaded before the player enters the game.
ByteWriter preloads()
{
    ByteWriter row;
    writeRow(row, 1, "1", int16_t{0}); // when entering the game, for everybody
    const auto* art =
        "battleBar.swf,battleUI.swf,battleResult.swf,role.swf,honorIntroduce.swf,bagPanel.swf,activityQianggou.swf,"
        "flower.swf";
    writeRow(row, "", art, "", std::to_string(atlas::village)); // operators, art, modules, maps
    constexpr int others = 12;                                  // battle maps, effects, figures
    for (int i = 0; i < others; ++i) row.text("");
    return versionedTable(1, row);
}

// Sheet and bag close when the shop or a dialog of the main bar opens. Beneath another panel the two would no longer
// stand side by side.
ByteWriter exclusions()
{
    using namespace ModuleType;
    ByteWriter out = table(2);
    for (const int opened : {SCENE, NAVIGATION})
        writeRow(out, opened, std::to_string(ROLE) + "," + std::to_string(BAG));
    return out;
}

Bytes tables()
{
    ZipWriter archive;
    const auto add = [&](std::string_view name, const ByteWriter& content) { archive.add(name, content.view()); };
    add("PreloaderTemplateList.txt", preloads());
    add("ItemTemplateList.txt", items());
    addGearTables(archive);
    add("MallTemplateList.txt", mall());
    addWorldTables(archive);
    add("MovieTemplateList.txt", movies());
    add("PartnerTemplateList.txt", partners());
    add("SettingPayTemplateList.txt", settings());
    add("SystemOpenTemplateList.txt", systems());
    addProgressTables(archive);
    add("SystemMutexTemplateList.txt", exclusions());
    for (const auto* name : {"PromptTemplateList.txt", "VipGrowthTemplateList.txt"}) add(name, table(0));
    return archive.take();
}

// The words that are forbidden in names, and those that are forbidden in chat.
Bytes filterWords()
{
    constexpr std::string_view words[]{"admin,gm,tarne", "spam"};
    ByteWriter out = table(std::size(words));
    int type = 0;
    for (const auto& list : words) {
        out.i32(type++);
        out.i64(static_cast<int64_t>(list.size()));
        out.raw(list);
    }
    return deflate(out.view(), Packing::raw);
}

} // namespace

ByteWriter table(int rows)
{
    ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(rows);
    return out;
}

ByteWriter versionedTable(int rows, const ByteWriter& content)
{
    ByteWriter out = table(rows);
    out.i32(static_cast<int64_t>(content.size()));
    out.raw(content.view());
    return out;
}

void writeDocuments(const Folder& site, const std::filesystem::path& texts)
{
    site.write("config/xml/quellor_config.xml", Bytes(configuration));
    site.write("festa.html", Bytes(page));
    site.write("version.swf", deflate(Bytes(versions), Packing::raw));
    site.write("client/filterWord.txt", filterWords());
    site.copy("client/languageC.txt", texts);
    site.write("client/sm2.txt", tables());
    // The other languages get the same texts.
    for (const std::string language : {"en", "es", "tr"}) {
        site.write("client/" + language + "/languageC.swf", deflate(readFile(texts), Packing::raw));
        site.write("client/" + language + "/sm2.txt", tables());
    }
}
