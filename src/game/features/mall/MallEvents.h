#pragma once

#include <string_view>

// On the discount model and its records.
struct StoreEvent {
    static constexpr std::string_view DISCOUNT_UPDATE = "discountUpdate"; // a whole new list
    static constexpr std::string_view COUNT_CHANGE = "countChange";       // on the record
    static constexpr std::string_view FEEDBACK_DISCOUNT_UPDATE = "feedbackDiscountUpdate";
    static constexpr std::string_view FEEDBACK_ITEM_UPDATE = "feedbackItemUpdate";
    // The modules' own.
    static constexpr std::string_view AUCTION_UPDATE = "auctionUpdate";
    static constexpr std::string_view APPEND_AUCTION_MESSAGE = "appendAuctionMessage";
};

// On bus::mall().
struct ShopModuleEvent {
    static constexpr std::string_view SEND_DISCOUNT_SOCKET = "SEND_DISCOUNT_SOCKET"; // the mall should ask again
    static constexpr std::string_view DISCOUNT_UPDATE = "discountUpdate";            // single records have changed
};

// On bus::mysticShop().
struct MysticShopModuleEvent {
    static constexpr std::string_view UPDATE_INFO = "update_info";
};
