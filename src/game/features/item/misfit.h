#pragma once

class ItemTemplateInfo;
struct SheetOwner;

enum class Misfit { none, career, sex, level };

// Returns the first need of an item that `owner` doesn't meet.
Misfit misfit(const ItemTemplateInfo& item, const SheetOwner& owner);
// Tells the player which need isn't met.
void noticeMisfit(Misfit need);
