#pragma once

class NewTipsUtil;

// The tips of item templates and items.
void addItemTips(NewTipsUtil& tips);
