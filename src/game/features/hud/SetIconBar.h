#pragma once

#include "game/features/hud/notices/noticeData.h"

class BaseIcon;
class IconBar;

// The bar of requests that wait for an answer, and the button of the recommended friends beside it. Requests that come
// before setup() are kept for it. A request that repeats a waiting one is ignored.
namespace SetIconBar {

// Builds the bar and the button. The module that builds the HUD calls this once.
void setup();
// Returns nullptr before setup().
IconBar* iconBar();

void addClubIcon(const Ref<ClubData>& invitation);
void removeClubIcon(const Ref<ClubData>& invitation);

void addFriendIcon(const Ref<FriendData>& request);
void removeFriendIcon(const Ref<FriendData>& request);

// Each inviter has an icon of their own.
void addDoubleSitIcon(const Ref<DoubleSitData>& invitation);
void removeDoubleSitIcon(const Ref<DoubleSitData>& invitation);
void removeAllDoubleSit();

void addMarryIcon(const Ref<MarryIconData>& request);
void addMarryDivorceIcon(const Ref<MarryDivorceData>& request);
void addMarryDivorceAnswerIcon(const Ref<MarryDivorceAnswerData>& answer);
// Removes an icon with all its records.
void removeIcon(BaseIcon* icon);

// Shows or hides the button of the recommended friends. While a story plays the button stays hidden.
void showFriendsRecommendIcon(bool wanted);

} // namespace SetIconBar
