#pragma once

#include "game/core/net/PackageIn.h"

// The attributes that players and partners have in common.
struct CombatValues {
    int str = 0;
    int magic = 0; // intellect
    int armor = 0;
    int pAtk = 0;
    int pDef = 0;
    int mAtk = 0;
    int mDef = 0;
    int totalHP = 0;
    int currentHP = 0;
    int cri = 0;
    int criValue = 0;
    int reCri = 0;
    int block = 0;
    int reBlock = 0;
    int atkSpeed = 0;
    int fight = 0; // fight power

    // The values are read in two parts, because some records have other fields between them.
    void readBaseValues(PackageIn& in)
    {
        str = in.readInt();
        magic = in.readInt();
        armor = in.readInt();
    }
    void readBattleValues(PackageIn& in)
    {
        pAtk = in.readInt();
        pDef = in.readInt();
        mAtk = in.readInt();
        mDef = in.readInt();
        totalHP = in.readInt();
        currentHP = in.readInt();
        cri = in.readInt();
        criValue = in.readInt();
        reCri = in.readInt();
        block = in.readInt();
        reBlock = in.readInt();
        atkSpeed = in.readInt();
    }
};
