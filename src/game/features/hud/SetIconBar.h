#pragma once

#include "game/features/hud/notices/noticeData.h"

class BaseIcon;
class IconBar;

// The bar of requests that wait for an answer, and the button of the recommended friends beside it. What comes before
// setup() waits for it. A request that repeats a waiting one is ignored.
namespace SetIconBar {

// Once, by the module that builds the HUD.
void setup();
// None before setup().
IconBar* iconBar();

void addClubIcon(const Ref<ClubData>& invitation);
void removeClubIcon(const Ref<ClubData>& invitation);

void addFriendIcon(const Ref<FriendData>& request);
void removeFriendIcon(const Ref<FriendData>& request);

// One icon for each inviter.
void addDoubleSitIcon(const Ref<DoubleSitData>& invitation);
void removeDoubleSitIcon(const Ref<DoubleSitData>& invitation);
void removeAllDoubleSit();

void addMarryIcon(const Ref<MarryIconData>& request);
void addMarryDivorceIcon(const Ref<MarryDivorceData>& request);
void addMarryDivorceAnswerIcon(const Ref<MarryDivorceAnswerData>& answer);
// With all its records.
void removeIcon(BaseIcon* icon);

// The button stays hidden while a story plays.
void showFriendsRecommendIcon(bool wanted);

} // namespace SetIconBar
