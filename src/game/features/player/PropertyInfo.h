#pragma once

// One entry of a property list: "id,value|id,value,percent".
struct PropertyInfo {
    int propertyId = 0;
    double propertyValue = 0;
    int propertyPercent = -1; // −1: the entry has none
};
