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

// By id; a later row replaces, and each load begins anew.
namespace BoxTemplateList {

void setup(ByteReader& in);
BoxTemplateInfo* getTemplate(int id);
// The table has no types, so there are none of any.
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

    // Also a line in the chat. From MAX_SIZE texts on, the oldest makes room.
    void addMessage(int serverId, std::string_view nickName, int type, int itemTemplateId);
    // The newest first; all are kept.
    void initBoxMsgInfo(Texts texts);
    void clearBoxMsgInfo();

    const ItemList& gainItemList() const { return gained_; }
    void setGainItemList(ItemList items);

    Texts msgList;     // the oldest first, with message markup
    bool flag = false; // the box module has loaded the list

private:
    ItemList gained_;
};

// The items come in a message of their own.
struct OpenBoxSocketHandler : Handler<ProtocolType::SM_OPEN_BOX> {
    static void sendOpenBox(int type, int place = -1) { sendPacket(code, type, place); }
};

void addBoxHandlers(Registrar& add);
