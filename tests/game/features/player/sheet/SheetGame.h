/*
 * Sets up a stage with the managers, tables and player that tests of the role sheet share, and
 * gives them the steps to work with it. A test puts pieces into the bag or onto the player through
 * the server's packet, shows a widget on the module layer, and reads the tip under the pointer.
 * The managers are made first, because shown() adds to a layer of the layer manager. The tables
 * give each piece a place, a level and limits that the expected values in the tests depend on.
 */
#pragma once

#include "game/core/art/MovieManager.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/LayerManager.h"
#include "game/features/item/BagInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "support/FramePackages.h"
#include "support/ShownGame.h"
#include "support/itemRecords.h"
#include "support/systemRows.h"

using testing::ElementsAre;
using testing::IsEmpty;

template <class T> std::vector<T*> all(DisplayObject& top)
{
    return ShownGame::all<T>(top);
}

// Ids of item templates. That of a piece of equipment is 100 + its sub-category.
inline constexpr int weapon = 103, wing = 107, ring = 108, mark = 110, ruyi = 111;
// The better piece needs level 60, too much for the player but not for a partner of that level.
// The other three serve as materials.
inline constexpr int better = 200, reel = 301, ore = 302, wood = 303;
inline constexpr int64_t partnerId = 1001;

// A man of level 44 on a stage, with a kind of equipment for each place and the tables of two suits.
struct Sheet : StagedGame {
    Sheet()
    {
        stage->add(root);
        api().layerManager = create<LayerManager>(*root);
        api().movieManagerApi = create<MovieManager>();
        features().run(Moment::init);

        std::vector<ItemRow> items{
            {.id = better, .category = 1, .needLevel = 60}, {.id = reel}, {.id = ore}, {.id = wood}};
        std::vector<Fields> equipment;
        std::vector<Fields> places;
        int place = 0;
        // The place is the position in this list, not the sub-category: 8 stands before 7 and 10
        // before 9, so the mark, sub-category 10, goes to place 8, and the weapon, sub-category 3,
        // to place 2.
        for (const int sub : {1, 2, 3, 4, 5, 6, 8, 7, 10, 9, 11}) {
            // Level 40 is below the player's 44, so he can wear each of these pieces.
            items.push_back({.id = 100 + sub, .category = 1, .subCategory = sub, .needLevel = 40});
            // Each piece has level 3. It can be strengthened 10 times, god-cast 5 times, and have 2 stars.
            equipment.emplace_back(100 + sub, 3, counting(1, 10), "", 10, 0, 5, 2);
            places.emplace_back(sub, "", place++);
        }
        table("ItemTemplateList.txt", itemRows(items));
        table("ItemEquipList.txt", equipment);
        table("ItemCategoryTemplateList.txt", places);

        const auto movie = [](int id) { return Fields(id, 0, 0, id, 1, 0, 600'000, 0, false, 0, false, i8(4), 0); };
        // The last two movies, 51 and 52, are the ones that the rows of the two suits below name.
        table("MovieTemplateList.txt", {movie(800001), movie(800042), movie(800046), movie(51), movie(52)});
        const auto strengthened = [](int level) { return Fields(level, 0, 0, 0, 0, 51, 0, i8(0)); };
        table("StrengthenAdditionTemplateList.txt", {strengthened(9), strengthened(12)});
        table("GodcastAdditionList.txt", {{2, 0, 0, 0, 52, 0, i8(0)}});

        // These systems start closed, so a test can check what is missing before it opens one with
        // addOpenSystem.
        versionedTable("SystemOpenTemplateList.txt", closedSystems({103, 172, 1037}));
        // One level short of 45, where god-casting is offered, so a single step up shows the
        // difference.
        selfPlayer().setLevel(44);
        selfPlayer().career = 1;
        selfPlayer().setSex(true);
    }

    // Places the object, adds it to the module layer and returns it, so that it can be made within
    // the call. With the default place, a point inside the object is 100 less than on the stage.
    template <class T> Ref<T> shown(Ref<T> object, double x = 100, double y = 100)
    {
        object->move(x, y);
        api().layerManager->getModuleLayer().add(object);
        return object;
    }
    // Makes a piece that isn't in the bag. Its id is 9000 + the template, 9103 for the weapon, and
    // so differs from the 5103 that own() gives.
    static Ref<ItemInfo> piece(int templateId, int strengthened = 0, int godcast = 0)
    {
        auto item = create<ItemInfo>();
        item->templateId = templateId;
        item->itemId = 9000 + templateId;
        item->strengthenLevel = strengthened;
        item->godcastLevel = godcast;
        return item;
    }
    // Puts a purple item into the bag or onto the player.
    Ref<ItemInfo> own(int templateId, int bagType, int place, int count = 1)
    {
        // The item id follows from the template, so a second call for the same template updates
        // the same item, for example with another count.
        receive(14006, counted({ItemRecord{5000 + templateId, templateId, count}.at(bagType, place)}));
        Ref<ItemInfo> item(game().bagInfo->searchItemByItemId(5000 + templateId));
        item->quality = 4;
        // Sets the steps of the piece back to 0, since a test may have raised them on the same
        // item before.
        item->soulLevel = item->starLv = item->dipLv = 0;
        return item;
    }
    // Adds a partner and makes him the owner whose sheet is shown, so his level counts instead of
    // the player's.
    static void showPartner(int level)
    {
        const auto partner = create<PartnerInfo>();
        partner->partnerId = game().ownerId = partnerId;
        partner->level = level;
        game().partnerList->addPartner(partner);
    }
    // Returns the packages of figures and effects that somebody holds.
    Texts held() const
    {
        Texts paths;
        // Packages of the user interface are left out; they would hide the ones that matter here.
        for (const auto& [path, file] : site->files)
            if (file.holds > 0 && !path.starts_with("artResources/ui/")) paths.push_back(path);
        return paths;
    }
    // Moves the pointer to the place and returns what the tip says.
    std::string tipAt(Point point)
    {
        // Leaves the place first, so that the pointer enters it anew even if it was there already.
        // The ticks give the tip time to appear; without one the result is empty.
        stage.move(900, 550);
        stage.move(point.x, point.y);
        tick(5);
        const auto& tip = NewTipsUtil::getInstance().shown().main;
        const Texts lines = tip ? ShownGame::textsIn(*tip) : Texts{};
        return lines.empty() ? "" : lines.front();
    }

    Ref<Container> root = create<Container>();
};
