#pragma once

class Visitor;

// The road's stations at the quest and the HUD. Each closes what the one before has left open.
namespace hudStations {

void returnToElder(Visitor& v);
void takeQuest(Visitor& v);
void followLink(Visitor& v);
void winTwice(Visitor& v);
void reportBack(Visitor& v);
void handIn(Visitor& v);
void foldActivities(Visitor& v);
void unfoldActivities(Visitor& v);
void pointAtSkill(Visitor& v);
void useSkill(Visitor& v);
void pointAtBuff(Visitor& v);
void openFriendRequest(Visitor& v);
void acceptFriend(Visitor& v);
void foldTimers(Visitor& v);
void fillInName(Visitor& v);
void proveAge(Visitor& v);
void walkOn(Visitor& v);

} // namespace hudStations
