#pragma once

class ItemTemplateInfo;
struct SheetOwner;

enum class Misfit { none, career, sex, level };

// The first need of an item that somebody doesn't meet.
Misfit misfit(const ItemTemplateInfo& item, const SheetOwner& owner);
// Tells the player which it is.
void noticeMisfit(Misfit need);
