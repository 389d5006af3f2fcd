// Writes the sample world's files: the resource site, and what is shipped with the program.
//
//     site SOURCE-FOLDER SITE-FOLDER FILES-FOLDER

#include "site/site.h"

#include "runtime/host/errors.h"
#include "runtime/package/pictures.h"

void Folder::write(const std::string& name, const rt::PixelsRef& picture) const
{
    write(name, name.ends_with(".jpg") ? rt::pictures::writeJpeg(*picture) : rt::pictures::writePng(*picture));
}

namespace {

// All maps share one tune; buttons and the victory share one chime.
void writeSounds(const Folder& site, const std::filesystem::path& source)
{
    site.copy("music/1.mp3", source / "music.mp3");
    rt::PackageWriter package;
    for (const auto* name : {"clickBtn", "battleSuccess"}) package.sound(name, rt::readFile(source / "chime.mp3"));
    site.write("sound/sound.swf", package.take());
}

} // namespace

int main(int count, char** arguments)
{
    if (count != 4) return 2;
    const std::filesystem::path source = arguments[1];
    const Folder site{arguments[2]};
    const Folder files{arguments[3]};
    try {
        writeDocuments(site, source / "texts.txt");
        writeLoadingArt(site);
        writeSkinArt(site);
        writeCommonArt(site);
        writeHudArt(site);
        writeMaps(site);
        writeFigures(site);
        writeEffects(site);
        writeBattleArt(site);
        writeResultArt(site);
        writeIcons(site);
        writeSheetArt(site);
        writeBagArt(site);
        writeActivityArt(site);
        writeTipArt(site);
        writeSounds(site, source);

        writeLauncherArt(files);
        files.copy("intro.mp4", source / "intro.mp4");
    } catch (const rt::Error& error) {
        rt::trace(error.what());
        return 1;
    }
}
