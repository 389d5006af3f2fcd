#pragma once

#include "game/core/net/Handler.h"

#include <span>

class Registrar;

// Rewards that the server holds until the player fetches them. They show as icons of the activity bar, one for each
// type, and those icons are all that the client keeps of them.

class RewardListItem : public Object {
public:
    int64_t rewardID = 0;
    int rewardType = 0;
};

struct RewardContentItem {
    int templateID = 0; // of an item; the small ones are currencies
    int num = 0;

    bool operator==(const RewardContentItem&) const = default;
};

// What one fetched reward gave.
struct RewardContent {
    int64_t rewardID = 0;
    int rewardType = 0;
    std::string title;
    std::string content; // by the type: a rank, or a share in percent
    std::vector<RewardContentItem> rewardItems;
};

struct RewardInfoEvent {
    static constexpr std::string_view CHANGED_REWARD_LIST = "Changed_rewardListInfo";
};

// For modules that keep a list of their own.
class RewardInfo : public Model {
public:
    void changRewardList(std::vector<Ref<RewardListItem>> rewards) { rewardList = std::move(rewards); }

    std::vector<Ref<RewardListItem>> rewardList;
};

// Asks for all pending rewards. Each answer replaces the icons of the previous one.
struct GetAllRewardInfoHandler : Handler<ProtocolType::PP_AWARD_INFO> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct GetRewardHandler : Handler<ProtocolType::PP_AWARD_FETCH> {
    enum Flag { ONE = 1, ALL = 2 };

    static void send(std::span<const int64_t> rewardIDs, Flag flag);
    static void getAllRewards();

    void handlePackage(PackageIn& in) override;
};

void addPendingRewardHandlers(Registrar& add);
