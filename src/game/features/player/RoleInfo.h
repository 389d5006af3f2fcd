#pragma once

#include "game/features/player/DetailPlayerInfo.h"
#include "game/features/player/cultivation/CultivationInfo.h"

#include <map>

class ItemInfo;
class PartnerList;
struct TitleTemplateInfo;

// The whole sheet of another player, as it was when the server was asked.
class RoleInfo : public Model {
public:
    using Items = std::vector<Ref<ItemInfo>>;

    RoleInfo();
    ~RoleInfo() override;

    Ref<DetailPlayerInfo> playerInfo = create<DetailPlayerInfo>();
    Items playerEquipList;
    Ref<PartnerList> partnerList;              // none without partners
    std::map<int64_t, Items> partnerEquipList; // by partner id
    int gemRefineLv = 0;
    Ref<CultivationFightInfo> culFightInfo = create<CultivationFightInfo>();
    int marryState = 0;
    std::string spouseNick;

    // These are filled by the role module, or by whoever has asked for the sheet.
    const TitleTemplateInfo* titleTemplateInfo = nullptr;
    int nameCurrentId = 0;
    int queryType = 0;
    std::string platformCode;

    // Returns what the player wears at that place, or nullptr.
    ItemInfo* getPlayerItem(int place) const;
    ItemInfo* getParnerItem(int64_t partnerId, int place) const;
};
