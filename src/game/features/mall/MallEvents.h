#pragma once

#include <string_view>

// Events of CheapInfo and of its items.
struct StoreEvent {
    static constexpr std::string_view DISCOUNT_UPDATE = "discountUpdate"; // the whole list has been replaced
    static constexpr std::string_view COUNT_CHANGE = "countChange";       // emitted by the CheapItem
    static constexpr std::string_view FEEDBACK_DISCOUNT_UPDATE = "feedbackDiscountUpdate";
    static constexpr std::string_view FEEDBACK_ITEM_UPDATE = "feedbackItemUpdate";
    // These are used by modules only.
    static constexpr std::string_view AUCTION_UPDATE = "auctionUpdate";
    static constexpr std::string_view APPEND_AUCTION_MESSAGE = "appendAuctionMessage";
};

// Events on bus::mall().
struct ShopModuleEvent {
    static constexpr std::string_view SEND_DISCOUNT_SOCKET = "SEND_DISCOUNT_SOCKET"; // the mall reloads the offers
    static constexpr std::string_view DISCOUNT_UPDATE = "discountUpdate";            // single offers have changed
};

// Events on bus::mysticShop().
struct MysticShopModuleEvent {
    static constexpr std::string_view UPDATE_INFO = "update_info";
};
