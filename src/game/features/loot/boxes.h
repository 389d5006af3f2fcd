#pragma once

#include "game/core/net/Handler.h"
#include "game/features/item/ItemInfo.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"

class Registrar;

// A treasure box that stands on a map.
class BoxTemplateInfo : public MapElementInfo {
public:
    std::string boxName;
    std::string content;
    int needKeyType = 0;
    std::string picPath;
    int sceneId = 0;
};

// Keyed by id. Of two rows with one id the later one counts. Each setup() replaces the whole table.
namespace BoxTemplateList {

void setup(ByteReader& in);
BoxTemplateInfo* getTemplate(int id);
// Always returns an empty list, as the table has no types.
inline std::vector<BoxTemplateInfo*> getTemplateArray(int /*type*/)
{
    return {};
}

} // namespace BoxTemplateList

struct BoxMessageEvent {
    static constexpr std::string_view BOX_MSG_ADD = "boxMsgAdd"; // the text
    static constexpr std::string_view BOX_MSG_REMOVE = "BoxMsgRemove";
    static constexpr std::string_view BOX_MSG_LOADED = "boxMsgLoaded";
    static constexpr std::string_view GAIN_ITEM_LIST_UPDATE = "gainItemListUpdate"; // list of the items
};

// What other players have won from boxes, and what the player's own last box gave.
class BoxMessageInfo : public Model {
public:
    static constexpr size_t MAX_SIZE = 20;

    // Adds a text here and a line to the chat. When there are MAX_SIZE texts already, the oldest is dropped.
    void addMessage(int serverId, std::string_view nickName, int type, int itemTemplateId);
    // Replaces all texts. `texts` has the newest first and may be longer than MAX_SIZE.
    void initBoxMsgInfo(Texts texts);
    void clearBoxMsgInfo();

    const ItemList& gainItemList() const { return gained_; }
    void setGainItemList(ItemList items);

    Texts msgList;     // the oldest first, with message markup
    bool flag = false; // the box module has loaded the list

private:
    ItemList gained_;
};

// Opens a box. The items come in a message of their own.
struct OpenBoxSocketHandler : Handler<ProtocolType::SM_OPEN_BOX> {
    static void sendOpenBox(int type, int place = -1) { sendPacket(code, type, place); }
};

void addBoxHandlers(Registrar& add);
