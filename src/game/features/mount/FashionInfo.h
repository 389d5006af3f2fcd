#pragma once

#include "game/features/mount/FashionTemplateList.h"

// A look that somebody owns.
struct FashionItem {
    int64_t itemId = 0;
    int64_t owner_id = 0;
    int templateId = 0;
    int createDate = 0;
    int state = 0;

    const FashionTemplateInfo* getTemplate() const { return FashionTemplateList::getInfoById(templateId); }
    // Returns the look's place in the wardrobe, or −1 when its template is unknown.
    int place() const
    {
        const auto* look = getTemplate();
        return look ? look->wardrobePos : -1;
    }
};

// A player's wardrobe.
class FashionInfo : public Object {
public:
    std::map<int, FashionItem> fashionDic; // by template id
    int wardrobeLevel = 0;
    int wardrobeExp = 0;
};
