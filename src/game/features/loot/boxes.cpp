/*
 * Loads the table of map boxes and passes on two kinds of news from the server: what the player's
 * own box gave, and what others have won. Both message handlers hand their data to
 * game().boxMsgInfo, which stores it first and then emits its events, so listeners find the new
 * state in place. The player's gain also goes out on the common bus with the data for a panel.
 */
#include "game/features/loot/boxes.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/module/openData.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/item/placeRecords.h"
#include "game/features/loot/BoxType.h"

#include <algorithm>

namespace {

PerGame<Table<int, Ref<BoxTemplateInfo>>> boxes;

// What the player's box gave.
struct GainItemInitHandler : Handler<ProtocolType::SM_GAIN_ITEM_INIT> {
    void handlePackage(PackageIn& in) override
    {
        constexpr int openTypesPerTier = 3;
        constexpr int gainPanel = 5;
        const auto* opener = ItemTemplateList::getTemplate(in.readInt());
        // Three open types in a row share a tier: 0 to 2 give 1, 3 to 5 give 2.
        const int tier = in.readInt() / openTypesPerTier + 1;
        // An unknown opener costs only the notice; the items are still read and stored.
        if (opener) notice("qorv.box.boxOpenByItem", opener->name(), BoxType::getBoxNameByType(tier));

        const ItemList items = readPlaceRecords(in, in.readInt(), PlaceForm::brief);
        game().boxMsgInfo->setGainItemList(items);
        bus::common().emit(CommonModuleEvent::GAIN_ITEM_UPDATE,
                           openData(ToBoxData{.type = gainPanel, .list = listOf(items)}));
    }
};

// Somebody on the server has won something.
struct BoxChatInfoAddHandler : Handler<ProtocolType::SM_BOX_MSG_ADD> {
    void handlePackage(PackageIn& in) override
    {
        // Each value is read in a statement of its own, because C++ leaves the order in which
        // arguments are evaluated open.
        const int serverId = in.readShort();
        const std::string nick = in.readString();
        const int tier = in.readInt();
        const int itemTemplateId = in.readInt();
        game().boxMsgInfo->addMessage(serverId, nick, tier, itemTemplateId);
    }
};

} // namespace

void BoxTemplateList::setup(ByteReader& in)
{
    // The old rows go before the first new one is read, so a table without rows leaves this one
    // empty.
    boxes->clear();
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto box = create<BoxTemplateInfo>();
        box->templateId = row.i32();
        box->boxName = row.text();
        box->content = row.text();
        box->needKeyType = row.i32();
        box->picPath = row.text();
        box->sceneId = row.i32();
        const int x = row.i32();
        const int y = row.i32();
        box->setScenePos(x, y);
        boxes->add(box->templateId, box);
    });
}

BoxTemplateInfo* BoxTemplateList::getTemplate(int id)
{
    return rowAt(boxes(), id);
}

void BoxMessageInfo::addMessage(int serverId, std::string_view nickName, int type, int itemTemplateId)
{
    // A name must not end its token, begin another one, or add parameters to it.
    std::string nick(nickName);
    std::erase_if(nick, [](char c) { return c == '{' || c == '}'; });
    // Server 3, the name Ann, type 2 and item 501 give {N[3]Ann}, {T2} and {I0-0-501-0}.
    const std::string text = LanguageManager::getWord(
        "qorv.common.taoBaoChatNotice", "{N[" + std::to_string(serverId) + "]" + escapeTokens(nick, true) + "}",
        "{T" + std::to_string(type) + "}", "{I0-0-" + std::to_string(itemTemplateId) + "-0}");

    historyLine(MessageType::SYSTEM, text);
    // The removal is announced before the addition, so a view that follows the events doesn't grow
    // past the limit. One text goes per call: a list loaded with 30 stays at 30.
    if (msgList.size() >= MAX_SIZE) {
        msgList.erase(msgList.begin());
        emit(BoxMessageEvent::BOX_MSG_REMOVE);
    }
    msgList.push_back(text);
    emit(BoxMessageEvent::BOX_MSG_ADD, text);
}

void BoxMessageInfo::initBoxMsgInfo(Texts texts)
{
    // Turned round, so that addMessage() can append at the end and drop from the front.
    std::ranges::reverse(texts);
    msgList = std::move(texts);
    flag = true;
    emit(BoxMessageEvent::BOX_MSG_LOADED);
}

void BoxMessageInfo::clearBoxMsgInfo()
{
    // No event goes out here.
    msgList.clear();
    flag = false;
}

void BoxMessageInfo::setGainItemList(ItemList items)
{
    gained_ = std::move(items);
    emit(BoxMessageEvent::GAIN_ITEM_LIST_UPDATE, listOf(gained_));
}

void addBoxHandlers(Registrar& add)
{
    add.handler<OpenBoxSocketHandler>();
    add.handler<GainItemInitHandler>();
    add.handler<BoxChatInfoAddHandler>();
}
