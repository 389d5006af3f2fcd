/*
 * Reads places and their items from a message, field by field in the order they were written. The
 * form decides which fields are there, so a wrong one shifts everything read afterwards.
 */
#include "game/features/item/placeRecords.h"

#include "game/core/net/PackageIn.h"
#include "game/features/player/PackageUtil.h"

namespace {

void readHead(PlaceHead& head, PackageIn& in, bool withContainer)
{
    if (withContainer) {
        head.owner_id = in.readNumber();
        head.bagType = in.readInt();
    }
    head.place = in.readInt();
    head.isExist = in.readBoolean();
}

} // namespace

PlaceHead readPlaceHead(PackageIn& in)
{
    PlaceHead head;
    readHead(head, in, true);
    return head;
}

Ref<ItemInfo> readPlaceRecord(PackageIn& in, PlaceForm form)
{
    auto item = create<ItemInfo>();
    readHead(*item, in, form != PlaceForm::brief);
    // For an empty place nothing more is read unless the form is `always`; the item then keeps its
    // defaults.
    if (item->isExist || form == PlaceForm::always) PackageUtil::readItem(*item, in);
    return item;
}

ItemList readPlaceRecords(PackageIn& in, int count, PlaceForm form)
{
    ItemList records;
    for (; count > 0; --count) records.push_back(readPlaceRecord(in, form));
    // Some servers never set the flag where an item follows in any case.
    if (form == PlaceForm::always && std::ranges::none_of(records, &ItemInfo::isExist))
        for (const auto& item : records) item->isExist = item->templateId > 0;
    // Records stay in message order, empty places included.
    return records;
}
