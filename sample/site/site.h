#pragma once

#include "runtime/package/PackageWriter.h"
#include "runtime/storage/files.h"
#include "site/paint.h"
#include "site/tables.h"

// The folder into which a part of the sample world is written.
struct Folder {
    std::filesystem::path path;

    void write(const std::string& name, const rt::Bytes& content) const
    {
        using std::filesystem::perms;
        rt::replaceFile(path / name, content);
        // Web servers run as a user of their own.
        permissions(path / name, perms::group_read | perms::others_read, std::filesystem::perm_options::add);
    }
    void write(const std::string& name, const rt::PixelsRef& picture) const;
    void copy(const std::string& name, const std::filesystem::path& from) const { write(name, rt::readFile(from)); }
};

// --- The resource site ---
// write…() write files; add…() add to the package or archive that they are given.

// Writes the configuration, the version list, the texts, the forbidden words, and the archive of tables.
void writeDocuments(const Folder& site, const std::filesystem::path& texts);
// Writes what the launcher shows while the game loads, and the view in which a role is made.
void writeLoadingArt(const Folder& site);
void writeSkinArt(const Folder& site);
// Writes the common package, the faces and the combat numbers.
void writeCommonArt(const Folder& site);
void addWidgetArt(rt::PackageWriter& package);
void addHudArt(rt::PackageWriter& package);
void writeHudArt(const Folder& site);
// The world: its tables, its maps with their grids, the figures on them, and the art of a battle.
void addWorldTables(rt::ZipWriter& archive);
void writeMaps(const Folder& site);
void writeFigures(const Folder& site);
void addShadow(rt::PackageWriter& package);
void writeEffects(const Folder& site);
void writeBattleArt(const Folder& site);
// Writes the art of the panels that show a battle's result, with the places of their parts.
void writeResultArt(const Folder& site);
// Writes the icons of items, skills, buffs and weapons, each numbered from 1, and the sparks that turn in a cell while
// its icon loads.
void writeIcons(const Folder& site);
// The small buttons and the effects of the role sheet.
void addSheetArt(rt::PackageWriter& package);
void writeSheetArt(const Folder& site);
// The tables of what can be worn and used, and the packages of role sheet and bag.
void addGearTables(rt::ZipWriter& archive);
void writeBagArt(const Folder& site);
// The speech bubble, painted digits and the pictures of small windows.
void addViewArt(rt::PackageWriter& package);
// Sparks that circle: sparks() draws them at a part of their turn, writeSparks() writes the package of an effect.
void sparks(rt::Container& parent, rt::Point middle, double radius, double turn);
void writeSparks(const Folder& site, int effectId, double side, double radius);
// Adds the tables of the quest, the timers and the buffs.
void addProgressTables(rt::ZipWriter& archive);
// The activity bar. writeActivitySystems() adds the rows of its systems and returns their number.
int writeActivitySystems(rt::ByteWriter& rows);
void writeActivityArt(const Folder& site);
void addActivityArt(rt::PackageWriter& package);
// Tips and menus, with the stars of honour equipment and the guide arrow.
void addTipArt(rt::PackageWriter& package);
void writeTipArt(const Folder& site);

// --- The files shipped with the program ---

void writeLauncherArt(const Folder& files);
