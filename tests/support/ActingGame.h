#pragma once

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/module/openData.h"
#include "game/features/arena/GodInfo.h"
#include "game/features/friend/flowers.h"
#include "game/features/item/BagInfo.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/TeamRoom.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/numbers.h"
#include "support/LoggedInGame.h"
#include "support/itemRecords.h"

// Writes a value as text: a record as "{id=4 data={index=1}}", and the data that opens a module as "<id=4>", where
// fields that are 0 or empty are left out.
inline std::string spelled(const Value& value)
{
    const auto fieldsOf = [&]<class... Kinds>() {
        Ref<Record> fields;
        ((fields = readOpenData<Kinds>(value) ? readOpenData<Kinds>(value)->fields() : fields), ...);
        return fields;
    };
    const auto fields = fieldsOf.operator()<ToRoleData, ToSoulData, ToSaintBeastData, ToBagData, ToStoreData,
                                            ToClubData, ToMailData, ToMarryData, ToRankData, ToTowerData, FlowerData>();
    if (const auto entries = fields ? fields : value.record()) {
        std::string text;
        for (const auto& [key, entry] : *entries)
            if (!fields || entry.truth()) text += (text.empty() ? "" : " ") + key + "=" + spelled(entry);
        return fields ? "<" + text + ">" : "{" + text + "}";
    }
    if (const auto item = value.as<ItemInfo>()) return "item" + std::to_string(item->itemId);
    if (const auto field = value.as<ToMultiPlayerBfData>()) return "field" + std::to_string(field->enterType);
    if (value.kind() == Value::Kind::point) return numberText(value.point().x) + "/" + numberText(value.point().y);
    if (value.kind() == Value::Kind::function) return "()";
    return value.isNothing() ? "-" : value.text();
}

// The game of a player of level 50 in a town.
struct ActingGame : LoggedInGame {
    // Tells each request for a module as its id, its data and the files of its art: "53 {index=1} mail.swf". "bare" is
    // added when the art isn't loaded, "unseen" when the waiting panel isn't shown.
    struct Modules : FakeModules {
        void addModule(int moduleId, const Value& data, AddOptions options) override
        {
            std::string text = std::to_string(moduleId) + " " + spelled(data);
            for (const auto& file : options.assetNeeds) text += " " + file.substr(file.rfind('/') + 1);
            tell(text + (options.loadAssets ? "" : " bare") + (options.showLoading ? "" : " unseen"));
        }
        std::function<void(const std::string&)> tell;
    };
    struct SystemRow {
        int id;
        int level = 0; // a system with a level above 0 is closed
        int type = 1;
        int iconPos = 0;
    };

    ActingGame()
    {
        const auto told = create<Modules>();
        told->tell = [this](const std::string& text) { tell(text); };
        api().moduleManager = modules = told;
        selfPlayer().setLevel(50);
        selfPlayer().bagMaxCount = 36;
        enterMap(MapTemplateInfo::MAP_COMMON);
    }

    // Tells what has happened since the last call, separated by "; ": modules, events as "type data", notices, and
    // message boxes as "?text".
    std::string story()
    {
        tell({});
        return std::exchange(story_, {});
    }

    void follow(Dispatcher& source, std::initializer_list<std::string_view> types)
    {
        for (const auto type : types)
            source.on(type, [this](DataEvent& event) { tell(event.type().text() + " " + spelled(event.data)); });
    }

    void answer(int flag = MAlertFlag::OK) { alerts->answer(flag, false); }

    // --- The player's state ---

    // The map's id is 900 + its type.
    static void enterMap(int type)
    {
        MapTemplateList::list().add(900 + type, {.mapId = 900 + type, .type = type});
        game().setCurrentMapId(900 + type);
    }

    // A system without a row is open.
    static void systems(const std::vector<SystemRow>& all)
    {
        std::vector<Fields> rows;
        rows.reserve(all.size());
        for (const auto& row : all)
            rows.emplace_back(row.id, "System", row.type, 0, row.iconPos, row.level > 0 ? 0 : -1, i64(row.level), 0, "",
                              "");
        versionedTable("SystemOpenTemplateList.txt", rows);
        SystemOpenTemplateList::initOpenSystems({});
    }

    // Makes the player busy with exactly those things whose letters stand in `states`:
    // E escort, L escort at the dream lake, D dungeon team, A arena team, G god room, P parade under way,
    // R and U parade that hasn't begun, with the groom ready or not.
    static void beBusy(std::string_view states)
    {
        const auto is = [&](char state) { return states.find(state) != std::string_view::npos; };
        selfPlayer().updateTransport(is('E') ? 2 : 0, false, false);
        selfPlayer().dreamLakeInfo.isTransporting = is('L');
        game().multiDupTeamData->roomId = game().multiDupTeamData->playerNum = is('D');
        game().multiAthTeamData->roomId = game().multiAthTeamData->playerNum = is('A');
        const auto modules = std::exchange(api().moduleManager, create<FakeModules>()); // entering the room opens one
        game().godInfo->setIsInRoom(is('G'));
        api().moduleManager = modules;
        const auto parade = create<MarryWeddingParadeSceneInfo>();
        parade->groomId = is('P') || is('R') || is('U') ? selfId : 1;
        parade->stage = is('R') || is('U') ? 1 : 2;
        parade->isGroomReady = is('R');
        game().marryInfo->marryWeedingParadeSceneInfo = parade;
    }

    static PartnerInfo& addPartner(int64_t id, int level = 50, bool inTeam = true)
    {
        const auto partner = create<PartnerInfo>();
        partner->partnerId = id;
        partner->level = level;
        partner->isInTeam = inTeam;
        game().partnerList->addPartner(partner);
        return *partner;
    }

    static ItemTemplateInfo& addKind(const ItemRow& row)
    {
        table("ItemTemplateList.txt", {row.fields()});
        return *ItemTemplateList::getTemplate(row.id);
    }

    // The item's id is 1000 × the bag type + the place.
    static ItemInfo& put(int templateId, int place = 0, int count = 1, int bagType = 1, int64_t owner = selfId)
    {
        const auto item = create<ItemInfo>();
        static_cast<PlaceHead&>(*item) = {.owner_id = owner, .bagType = bagType, .place = place, .isExist = true};
        item->itemId = 1000 * bagType + place;
        item->templateId = templateId;
        item->count = count;
        game().bagInfo->updateItems({item});
        return *item;
    }

    static ItemInfo& wear(int templateId, int place, int64_t owner = selfId)
    {
        return put(templateId, place, 1, owner == selfId ? 61 : 62, owner);
    }

private:
    void tell(const std::string& text)
    {
        Texts news = noticed();
        for (const auto& question : asked()) news.push_back("?" + question);
        if (!text.empty()) news.push_back(text);
        for (const auto& each : news) story_ += (story_.empty() ? "" : "; ") + each;
    }

    std::string story_;
};
