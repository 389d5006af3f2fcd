// The tables of what can be worn and used, and the art of the modules that show it.

#include "gear.h"
#include "site/site.h"

using namespace rt;

namespace {

ByteWriter equipment()
{
    ByteWriter out = table(std::size(atlas::gear));
    for (const auto& piece : atlas::gear) {
        writeRow(out, piece.id, 1, piece.attack, 0, piece.defence); // level; physical and magical attack, defence
        writeRow(out, 0, 0, 0, 0, 0, 0, 0, "");                     // no further values
        writeRow(out, 12, 0, 0, 0);                                 // it can only be strengthened
    }
    return out;
}

ByteWriter places()
{
    ByteWriter out = table(2);
    writeRow(out, 2, "Roupa", 1); // sub-category, name, place
    writeRow(out, 3, "Arma", 2);
    return out;
}

ByteWriter props()
{
    ByteWriter out = table(1);
    writeRow(out, atlas::tea, 1, true, false, "", "", "Na loja da vila."); // level, usable, one at a time … its source
    return out;
}

} // namespace

void addGearTables(ZipWriter& archive)
{
    archive.add("ItemEquipList.txt", equipment().view());
    archive.add("ItemCategoryTemplateList.txt", places().view());
    archive.add("ItemPropsList.txt", props().view());
}

// The program loads these packages before it makes the modules. They are empty: the common art has all pictures.
void writeBagArt(const Folder& site)
{
    for (const std::string name : {"role", "honorIntroduce", "bagPanel", "activityQianggou", "flower"})
        site.write("artResources/ui/ui/" + name + ".swf", PackageWriter().take());
}
