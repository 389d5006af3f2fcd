/*
 * Hooks the friend and flower features into the game: the table of HoneyAttrTemplate, the friend
 * list and the message handlers. Each handler is named by its type alone, so a new one needs its
 * own line here to be registered along with the rest.
 */
#include "game/features/friend/register.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/Registrar.h"
#include "game/features/friend/FriendMessages.h"
#include "game/features/friend/HoneyAttrTemplate.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/friend/flowers.h"

void registerFriend(Registrar& add)
{
    add.table("HoneyAttrTemplateList.txt", 9, HoneyAttrTemplate::setup);
    // The lambda runs at the models moment, not during registration. Its result is dropped, so the
    // call matters only for what the access itself does; don't remove it as an unused value.
    add.at(Moment::models, [] { game().imPlayList.get(); });

    add.handler<FriendUpdateSocketHandler>();
    add.handler<FriendDeleteSocketHandler>();
    add.handler<FriendGetListSocketHandler>();
    add.handler<FriendGroupDeleteSocketHandler>();
    add.handler<FriendGroupMoveSocketHandler>();
    add.handler<FriendGroupUpdateSocketHandler>();
    add.handler<FriendResponseSocketHandler>();
    add.handler<FriendStateSocketHandler>();
    add.handler<FriendAcceptSocketHandler>();
    add.handler<QueryFriendInfoSocketHandler>();
    add.handler<FriendRecommendSocketHandler>();
    add.handler<FriendCanWishSocketHandler>();
    add.handler<FriendSendWishSocketHandler>();
    add.handler<FriendRecieveWishSocketHandler>();
    add.handler<FriendGetWishSocketHandler>();
    add.handler<FriendUpdateHoneyHandler>();
    add.handler<FriendUpdateMarryStateHandler>();

    add.handler<FlowerSendSocketHandler>();
    add.handler<FlowerReceiveSocketHandler>();
    add.handler<OtherReveiveFlowerSocketHandler>();
    add.handler<GiftSendSocketHandler>();
    add.handler<GiftRecvSocketHandler>();
}
