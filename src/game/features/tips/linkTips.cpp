/*
 * Shows a tip when a link to an item or an immortal weapon is clicked. One template, LinkTips,
 * handles both kinds, and ItemLink and WeaponLink supply the types, events and lookups in which
 * they differ. A click stores what was asked for and where, and the later answer is matched
 * against that.
 */
#include "game/features/tips/linkTips.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/item/ItemMessages.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/weapon/StweaponItem.h"
#include "game/features/weapon/StweaponMessages.h"

namespace {

struct ItemLink {
    using Item = ItemInfo;
    using Query = ItemReferSocketHandler;
    static constexpr auto clicked = CommonModuleEvent::SHOW_ITEMTIP;
    static constexpr auto answered = CommonModuleEvent::LOAD_ITEMINFO_COMPLETE;
    static constexpr std::string_view templateKey = "itemTempId";
    // A pointer to the member, since the two item classes name their id differently.
    static constexpr auto id = &ItemInfo::itemId;
    static constexpr auto getTemplate = ItemTemplateList::getTemplate;
};

struct WeaponLink {
    using Item = StweaponItem;
    using Query = StReferSocketHandler;
    static constexpr auto clicked = CommonModuleEvent::SHOW_ST_WEAPON_TIP;
    static constexpr auto answered = CommonModuleEvent::LOAD_ST_INFO_COMPLETE;
    static constexpr std::string_view templateKey = "templateId";
    static constexpr auto id = &StweaponItem::ItemId;
    static constexpr auto getTemplate = StweaponTemplateList::getTemplate;
};

// A link carries ids alone: the server is asked for the item, and where it has none the template stands in. Only the
// latest click counts.
template <class Link> class LinkTips : public Object {
public:
    void listen()
    {
        bus::common().on(Link::clicked, this, &LinkTips::clicked);
        bus::common().on(Link::answered, this, &LinkTips::answered);
    }

private:
    void clicked(DataEvent& event)
    {
        const Value& link = event.data;
        itemId_ = link["itemId"].toInt64();
        // Each click starts afresh, so its first refusal can show the template again.
        refused_ = false;
        templateId_ = link[Link::templateKey].toInt();
        at_ = {1.0 * link["posX"].toInt(), 1.0 * link["posY"].toInt(), 0, 0};
        // Without an item id there is nothing to ask for, so the template is shown at once.
        // answered() then ignores whatever still arrives.
        if (itemId_ > 0)
            Link::Query::send(link["userId"].toInt64(), itemId_, templateId_);
        else
            show(Link::getTemplate(templateId_));
    }

    void answered(DataEvent& event)
    {
        const auto item = event.data.as<typename Link::Item>();
        if (itemId_ <= 0) return;
        // itemId_ stays set after a refusal, so a matching item can still replace the template's
        // tip.
        if (!item) {
            // A refusal names no item: it may be that of an earlier click, and the item may still come.
            if (!std::exchange(refused_, true)) show(Link::getTemplate(templateId_));
        } else if (item.get()->*Link::id == itemId_) {
            // Ends the wait, so a repeated answer shows nothing. After clicks on 5 and then 9, an
            // answer for 5 fails the comparison and 9 is still awaited.
            itemId_ = 0;
            show(item);
        }
    }

    void show(const Value& record) const
    {
        // A template that isn't found shows no tip.
        if (!record.isNothing()) NewTipsUtil::getInstance().show(record, nullptr, at_);
    }

    int64_t itemId_ = 0; // above 0 until the item has come
    bool refused_ = false;
    int templateId_ = 0;
    Rect at_;
};

} // namespace

void listenToTipLinks()
{
    // The handlers keep the state of the latest click, so they must live on after this function
    // and be separate for each game.
    static PerGame<LinkTips<ItemLink>> items;
    static PerGame<LinkTips<WeaponLink>> weapons;
    items->listen();
    weapons->listen();
}
