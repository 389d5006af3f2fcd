#pragma once

#include "runtime/package/PackageWriter.h"
#include "runtime/storage/files.h"
#include "site/paint.h"
#include "site/tables.h"

// Where a part of the sample world is written.
struct Folder {
    std::filesystem::path path;

    void write(const std::string& name, const rt::Bytes& content) const { rt::replaceFile(path / name, content); }
    void write(const std::string& name, const rt::PixelsRef& picture) const;
    void copy(const std::string& name, const std::filesystem::path& from) const { write(name, rt::readFile(from)); }
};

// --- The resource site ---

// Configuration, version list, texts, forbidden words, and the archive of tables.
void writeDocuments(const Folder& site, const std::filesystem::path& texts);
// What the launcher shows while the game loads, and where a role is made.
void writeLoadingArt(const Folder& site);
void writeSkinArt(const Folder& site);
// The common package, the faces and the combat numbers.
void writeCommonArt(const Folder& site);
void addWidgetArt(rt::PackageWriter& package);
// Into the common art, and in files of their own.
void addHudArt(rt::PackageWriter& package);
void writeHudArt(const Folder& site);
// The world: its tables, its maps with their grids, who stands on them, and what a battle shows.
void addWorldTables(rt::ZipWriter& archive);
void writeMaps(const Folder& site);
void writeFigures(const Folder& site);
void addShadow(rt::PackageWriter& package);
void writeEffects(const Folder& site);
void writeBattleArt(const Folder& site);
// Of the panels after a battle, with their places.
void writeResultArt(const Folder& site);
// Of items, skills, buffs and weapons, each numbered from 1, and what turns while one loads.
void writeIcons(const Folder& site);
// The role sheet: its small buttons into the common art; its effects in files of their own.
void addSheetArt(rt::PackageWriter& package);
void writeSheetArt(const Folder& site);
// What can be worn and used, and the packages of sheet and bag.
void addGearTables(rt::ZipWriter& archive);
void writeBagArt(const Folder& site);
// Into the common art: the speech bubble, painted digits, the pictures of small windows.
void addViewArt(rt::PackageWriter& package);
// Sparks that circle: at a part of their turn, and as the package of an effect.
void sparks(rt::Container& parent, rt::Point middle, double radius, double turn);
void writeSparks(const Folder& site, int effectId, double side, double radius);
// The quest, the timers and the buffs.
void addProgressTables(rt::ZipWriter& archive);
// The activity bar: the rows of its systems, its icons and panels, and its part of the common art.
int writeActivitySystems(rt::ByteWriter& rows);
void writeActivityArt(const Folder& site);
void addActivityArt(rt::PackageWriter& package);
// Of tips and menus: their part of the common art; the stars of honour equipment, and the guide arrow.
void addTipArt(rt::PackageWriter& package);
void writeTipArt(const Folder& site);

// --- The files shipped with the program ---

void writeLauncherArt(const Folder& files);
